/*
 * Tests decoding and encoding of pictures, copying between them, and finding sprites in atlases.
 * The helpers build PNG and JPEG files in memory, so that sizes, chunks and scans can be chosen
 * freely. Much of it is about limits: a small file must not cost much memory or time, and whatever
 * is refused comes back as an empty picture.
 */
#include "platform/draw/pictures/Image.h"
#include "platform/data/Paths.h"
#include "platform/draw/pictures/Atlas.h"
#include "tests/platform/FreshStart.h"
#include "tests/platform/MemoryFor.h"

#include <gmock/gmock.h>

#include <cstdio>

#include <jpeglib.h>
#include <zlib.h>

using namespace platform;

namespace
{
Image Checkered()
{
    Image image(16, 8);
    // The 512 bytes run through all 256 values twice, alpha included, so lost or swapped channels
    // would show.
    for (size_t i = 0; i < image.pixels.size(); ++i)
        image.pixels[i] = static_cast<uint8_t>(i * 37);
    return image;
}

std::vector<uint8_t> GrayJpeg(int side, bool isProgressive = false)
{
    jpeg_compress_struct writer{};
    jpeg_error_mgr errors{};
    writer.err = jpeg_std_error(&errors);
    jpeg_create_compress(&writer);
    uint8_t* file = nullptr;
    unsigned long size = 0;
    // The library allocates the buffer and may move it while it grows, so file and size hold good
    // only after finishing. The bytes are then copied and the buffer is released with free.
    jpeg_mem_dest(&writer, &file, &size);
    writer.image_width = writer.image_height = static_cast<JDIMENSION>(side);
    writer.input_components = 1;
    writer.in_color_space = JCS_GRAYSCALE;
    jpeg_set_defaults(&writer);
    if (isProgressive)
        jpeg_simple_progression(&writer);
    jpeg_start_compress(&writer, TRUE);
    std::vector<uint8_t> row(static_cast<size_t>(side), 128);
    JSAMPROW rows = row.data();
    while (writer.next_scanline < writer.image_height)
        jpeg_write_scanlines(&writer, &rows, 1);
    jpeg_finish_compress(&writer);
    jpeg_destroy_compress(&writer);
    std::vector<uint8_t> result(file, file + size);
    std::free(file);
    return result;
}

std::string Packed(const std::string& bytes)
{
    // Starts with the largest size the result can have; compress then sets size to the real one,
    // and the rest is cut off.
    uLongf size = compressBound(bytes.size());
    std::string packed(size, '\0');
    compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()),
             bytes.size());
    packed.resize(size);
    return packed;
}

// Builds a PNG chunk: length, name, data and checksum, with the high byte of each number first.
// The length counts the data alone, while the checksum covers the name too.
std::string Chunk(const std::string& name, const std::string& data)
{
    const auto number = [](uint32_t value)
    {
        std::string bytes;
        for (int shift = 24; shift >= 0; shift -= 8)
            bytes += static_cast<char>(value >> shift);
        return bytes;
    };
    const std::string body = name + data;
    const auto* first = reinterpret_cast<const Bytef*>(body.data());
    return number(static_cast<uint32_t>(data.size())) + body +
           number(static_cast<uint32_t>(crc32(0, first, static_cast<uInt>(body.size()))));
}

TEST(ImageTest, PngKeepsEveryPixel)
{
    const Image image = Checkered();
    const Image copy = Image::Decode(image.EncodePng());
    EXPECT_EQ(copy.width, 16);
    EXPECT_EQ(copy.height, 8);
    EXPECT_EQ(copy.pixels, image.pixels);
}

TEST(ImageTest, JpegIsReadInColour)
{
    const Image image = Image::Decode(GrayJpeg(20));
    ASSERT_EQ(image.width, 20);
    // The three colours repeat the one gray channel and alpha is full; JPEG is lossy, hence the
    // tolerance.
    for (int part = 0; part < 4; ++part)
        EXPECT_NEAR(image.At(10, 10)[part], part == 3 ? 255 : 128, 2);
}

// Pictures come from the web: no damage may do more than give no picture.
TEST(ImageTest, DamagedFilesGiveNone)
{
    EXPECT_TRUE(Image::Decode(std::string_view()).IsEmpty());
    EXPECT_TRUE(Image::Decode("<html>not found</html>").IsEmpty());
    for (std::vector<uint8_t> file : {Checkered().EncodePng(), GrayJpeg(400)})
    {
        // The larger size comes first because the same file is cut twice.
        for (const size_t size : {file.size() / 2, size_t(30)})
        {
            file.resize(size);
            EXPECT_TRUE(Image::Decode(file).IsEmpty()) << size;
        }
    }
}

TEST(ImageTest, AHugePictureIsNotUnpacked)
{
    EXPECT_EQ(Image::Decode(GrayJpeg(4096)).width, 4096);
    EXPECT_TRUE(Image::Decode(GrayJpeg(4097)).IsEmpty());
}

TEST(ImageTest, OfTheWebALargePhotoIsScaledDownAndAnyOtherLargePictureRefused)
{
    // 1400 squared is 1.96 million pixels and fits. 1500 squared is 2.25 million, so the side is
    // halved to 750; a side of 4096 needs a quarter, as half would still be 4.2 million. A
    // progressive JPEG or a PNG of too many pixels gives an empty picture, so its width is 0.
    const auto widthOf = [](const std::vector<uint8_t>& file)
    { return Image::Decode(file, Image::WEB_PIXELS).width; };
    EXPECT_EQ(widthOf(GrayJpeg(1400)), 1400);
    EXPECT_EQ(widthOf(GrayJpeg(1500)), 750);
    EXPECT_EQ(widthOf(GrayJpeg(4096)), 1024);
    EXPECT_EQ(widthOf(GrayJpeg(1500, true)), 0);
    EXPECT_EQ(widthOf(Image(2048, 1024).EncodePng()), 2048);
    EXPECT_EQ(widthOf(Image(2048, 1025).EncodePng()), 0);
}

TEST(ImageTest, WhatAPngHoldsBesideItsPictureIsNotUnpacked)
{
    const std::vector<uint8_t> bytes = Checkered().EncodePng();
    const std::string plain(bytes.begin(), bytes.end());
    // The length 5 keeps both zero bytes: one ends the key, the other names the compression
    // method. Thirty such chunks would unpack to 237 MB.
    const std::string text = Chunk("zTXt", std::string("key\0\0", 5) + Packed(std::string(7'900'000, ' ')));
    std::string wordy = plain;
    // A chunk starts with its four-byte length, so the new one goes four bytes before the name.
    for (int i = 0; i < 30; ++i)
        wordy.insert(wordy.find("IDAT") - 4, text);
    EXPECT_LT(MemoryFor([&] { EXPECT_EQ(Image::Decode(wordy).pixels, Checkered().pixels); }), 50);

    const std::string head = plain.substr(0, plain.find("IDAT") - 4);
    const auto withPixels = [&](size_t size)
    { return head + Chunk("IDAT", Packed(std::string(size, '\0'))) + Chunk("IEND", ""); };
    // Each of the 8 rows has one filter byte and 16 pixels of 4 bytes, 520 in all. The header
    // stays the same below, while the data unpacks to 10 million bytes.
    constexpr size_t ROWS = 8 * (1 + 16 * 4);
    EXPECT_FALSE(Image::Decode(withPixels(ROWS)).IsEmpty());
    EXPECT_TRUE(Image::Decode(withPixels(10'000'000)).IsEmpty());
}

// Each scan takes as long as a picture.
TEST(ImageTest, AJpegWithoutAnEndIsRefused)
{
    const std::vector<uint8_t> photo = GrayJpeg(100, true);
    constexpr std::array<uint8_t, 2> SCAN{0xFF, 0xDA};
    // The marker FF DA starts a scan. The last one is copied up to the two-byte end marker, and
    // the copies are put before that marker, so the file stays well formed but takes longer with
    // each scan.
    const auto last = std::ranges::find_end(photo, SCAN).begin();
    const std::vector<uint8_t> scan(last, photo.end() - 2);
    const auto withScans = [&](int count)
    {
        std::vector<uint8_t> file = photo;
        for (; count > 0; --count)
            file.insert(file.end() - 2, scan.begin(), scan.end());
        return file;
    };
    EXPECT_FALSE(Image::Decode(withScans(20)).IsEmpty());
    EXPECT_TRUE(Image::Decode(withScans(100)).IsEmpty());
}

TEST(ImageTest, TakesOfAnotherWhatLiesWithin)
{
    const Image other = Checkered();
    // Gives the expected first channel, or 0 where the other picture does not reach. With left at
    // -3, column 0 of the canvas shows column 3 of the other. The 64 bits are needed because
    // subtracting INT_MIN would overflow an int.
    const auto colorAt = [&](int64_t x, int64_t y)
    {
        return x >= 0 && x < 16 && y >= 0 && y < 8 ? other.At(static_cast<int>(x), static_cast<int>(y))[0]
                                                   : 0;
    };
    for (const int left : {INT_MIN, -16, -3, 0, 5, 16, INT_MAX})
    {
        for (const int top : {INT_MIN, -8, -7, 0, 3, 8, INT_MAX})
        {
            Image canvas(16, 8);
            canvas.Put(left, top, other);
            for (int i = 0; i < 16 * 8; ++i)
                ASSERT_EQ(canvas.pixels[4 * i], colorAt(int64_t{i % 16} - left, int64_t{i / 16} - top))
                    << left << ' ' << top;
        }
    }
}

TEST(AtlasTest, SpritesAreFoundByPathWhateverTheLetterCase)
{
    const Atlas* atlas = Atlas::Load("SpriteAtlas/IGObjectSpriteAtlas");
    ASSERT_TRUE(atlas);
    // The same pointer must come back, so another spelling does not load the atlas a second time.
    EXPECT_EQ(Atlas::Load("spriteatlas/igobjectspriteatlas"), atlas);
    const Sprite sprite = atlas->Find("block_01");
    EXPECT_EQ(sprite.Name(), "block_01");
    EXPECT_EQ(Sprite::Load("SpriteAtlas/igobjectspriteatlas/Block_01"), sprite);
    EXPECT_FALSE(atlas->Find("no such block"));
    EXPECT_FALSE(Sprite::Load("SpriteAtlas/IGObjectSpriteAtlas/no such block"));

    // The middle of the sprite must be opaque on its page, which would fail if the area pointed to
    // an empty place.
    const Image page = sprite.Texture().Read();
    const Vec2 middle = sprite.Data().area.Center();
    EXPECT_EQ(page.At(static_cast<int>(middle.x), static_cast<int>(middle.y))[3], 255);
}

using MissingAtlas = FreshStart;

TEST_F(MissingAtlas, IsToldOfAndHoldsUpNobodyWhoWaitsForItsPreload)
{
    // A preload that can never succeed must still count as done, or whoever waits for it would
    // wait forever. The failure is reported once.
    EXPECT_TRUE(Atlas::Preload("No/Such").IsDone());
    EXPECT_THAT(errors, testing::ElementsAre("There is no atlas No/Such"));
}
}
