/*
 * Decodes, encodes, cuts and pastes pictures. Decode tells JPEG by its first two bytes and leaves
 * the rest to the PNG reader; both judge the size that the header claims before they allocate
 * pixels, and give an empty image for damaged data. The JPEG library reports errors by a jump, so
 * its reader is in two halves: DecodeJpeg owns the objects and cleans up, and ReadJpeg may be left
 * at any step.
 */
#include "platform/draw/pictures/Image.h"

#include "platform/draw/pictures/PngChunks.h"

#include <cstdio>

#include <csetjmp>
#include <jpeglib.h>
#include <png.h>

#include <jerror.h> // Must follow jpeglib.h.

namespace platform
{
namespace
{
// A pixel has up to eight bytes, and each row a few more.
size_t MostBytesOf(const png_image& png)
{
    return 8 * (size_t{png.width} + 1) * png.height;
}

Image DecodePng(std::span<const uint8_t> file, int64_t mostPixels)
{
    const std::vector<uint8_t> picture = PngChunks::OfPicture(file);
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    Image image;
    // The order counts: the first call reads just the header, then the sizes are compared, and the
    // trial unpacking runs before the pixels get memory.
    if (png_image_begin_read_from_memory(&png, picture.data(), picture.size()) &&
        Image::IsSound(png.width, png.height) && int64_t{png.width} * png.height <= mostPixels &&
        PngChunks::UnpackWithin(picture, MostBytesOf(png)))
    {
        png.format = PNG_FORMAT_RGBA;
        image = Image(static_cast<int>(png.width), static_cast<int>(png.height));
        if (!png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr))
            image = {};
    }
    png_image_free(&png);
    return image;
}

// The library's callbacks get a pointer to the base, and from it reach `failed`.
struct JpegReader : jpeg_decompress_struct
{
    jpeg_error_mgr errors;
    jpeg_progress_mgr progressOfReading;
    std::jmp_buf failed;
};

[[noreturn]] void LeaveJpeg(j_common_ptr reader)
{
    std::longjmp(static_cast<JpegReader*>(reinterpret_cast<jpeg_decompress_struct*>(reader))->failed, 1);
}

// For data that ends early the library only warns, and makes up gray for the rest.
void HearJpeg(j_common_ptr reader, int level)
{
    if (reader->err->msg_code == JWRN_JPEG_EOF || reader->err->msg_code == JWRN_HIT_MARKER)
        LeaveJpeg(reader);
}

// Each scan goes over the whole picture. A photo has about ten, and a small file room for a hundred thousand.
void CountScans(j_common_ptr reader)
{
    constexpr int MOST_SCANS = 64;
    if (reinterpret_cast<jpeg_decompress_struct*>(reader)->input_scan_number > MOST_SCANS)
        LeaveJpeg(reader);
}

// A jump out of here skips destructors, so that everything lies with the caller.
bool ReadJpeg(JpegReader& reader, std::span<const uint8_t> file, int64_t mostPixels, Image& image)
{
    // A jump from a callback comes back here with 1. The image may be half filled by then, and
    // DecodeJpeg drops it.
    if (setjmp(reader.failed))
        return false;
    jpeg_create_decompress(&reader);
    reader.progress = &reader.progressOfReading;
    jpeg_mem_src(&reader, file.data(), file.size());
    jpeg_read_header(&reader, TRUE);
    if (!Image::IsSound(reader.image_width, reader.image_height))
        return false;
    const int64_t pixels = int64_t{reader.image_width} * reader.image_height;
    // To scale one with several scans, the library would hold all of it.
    if (pixels > mostPixels && jpeg_has_multiple_scans(&reader))
        return false;
    // Doubling the divisor quarters the picture. With a limit of 2097152, 4000 by 3000 pixels get
    // a divisor of 4 and come out as 1000 by 750. This must be settled before decompression
    // starts.
    while (pixels > mostPixels * reader.scale_denom * reader.scale_denom)
        reader.scale_denom *= 2;
    reader.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&reader);
    image = Image(static_cast<int>(reader.output_width), static_cast<int>(reader.output_height));
    while (reader.output_scanline < reader.output_height)
    {
        JSAMPROW row = image.At(0, static_cast<int>(reader.output_scanline));
        jpeg_read_scanlines(&reader, &row, 1);
    }
    // Reads on to the end marker, so a file cut off after its last row can still fail here.
    jpeg_finish_decompress(&reader);
    return true;
}

Image DecodeJpeg(std::span<const uint8_t> file, int64_t mostPixels)
{
    // Zeroed, so that the destroy call below works even if creating failed.
    JpegReader reader{};
    // Fills in the stock handlers, so ours must be set after it.
    reader.err = jpeg_std_error(&reader.errors);
    reader.errors.error_exit = LeaveJpeg;
    reader.errors.emit_message = HearJpeg;
    reader.progressOfReading.progress_monitor = CountScans;
    Image image;
    const bool isWhole = ReadJpeg(reader, file, mostPixels, image);
    jpeg_destroy_decompress(&reader);
    return isWhole ? std::move(image) : Image();
}
}

Image::Image(int w, int h) : width(w), height(h), pixels(static_cast<size_t>(w) * h * 4) {}

Image Image::Decode(std::span<const uint8_t> file, int64_t mostPixels)
{
    constexpr std::array<uint8_t, 2> JPEG_START{0xFF, 0xD8};
    if (file.size() > 2 && std::equal(JPEG_START.begin(), JPEG_START.end(), file.begin()))
        return DecodeJpeg(file, mostPixels);
    return DecodePng(file, mostPixels);
}

Image Image::Decode(std::string_view file, int64_t mostPixels)
{
    return Decode(std::span(reinterpret_cast<const uint8_t*>(file.data()), file.size()), mostPixels);
}

bool Image::IsSound(int64_t width, int64_t height)
{
    // Dividing avoids the overflow that a product could have. For 5000 by 4000 pixels, 16777216 /
    // 4000 is 4194, less than 5000, so they are refused. The height is known to be above zero by
    // then.
    return width > 0 && height > 0 && width <= MOST_PIXELS / height;
}

std::vector<uint8_t> Image::EncodePng() const
{
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = static_cast<uint32_t>(width);
    png.height = static_cast<uint32_t>(height);
    png.format = PNG_FORMAT_RGBA;
    // An upper bound. Writing sets `size` to the real length, and the buffer is cut to that.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    std::vector<uint8_t> file(size);
    const bool written =
        !IsEmpty() && png_image_write_to_memory(&png, file.data(), &size, 0, pixels.data(), 0, nullptr);
    file.resize(written ? size : 0);
    return file;
}

// The library refuses no whole image within the format's size.
std::vector<uint8_t> Image::EncodeJpeg(int quality) const
{
    // The stock error handler ends the program, so what the format can't hold is turned away
    // first.
    if (IsEmpty() || std::max(width, height) > JPEG_MAX_DIMENSION)
        return {};
    jpeg_error_mgr errors{};
    jpeg_compress_struct writer{};
    writer.err = jpeg_std_error(&errors);
    jpeg_create_compress(&writer);
    // Given a null buffer, the library allocates one with malloc and leaves it to us to free.
    // Pointer and size are final only after jpeg_finish_compress.
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    jpeg_mem_dest(&writer, &bytes, &size);
    writer.image_width = static_cast<JDIMENSION>(width);
    writer.image_height = static_cast<JDIMENSION>(height);
    writer.input_components = 4;
    writer.in_color_space = JCS_EXT_RGBX;
    // The defaults depend on the input colour space, and the quality replaces tables that they set
    // up, so this order must stay.
    jpeg_set_defaults(&writer);
    jpeg_set_quality(&writer, quality, TRUE);
    jpeg_start_compress(&writer, TRUE);
    for (int y = 0; y < height; ++y)
    {
        JSAMPROW row = const_cast<uint8_t*>(At(0, y));
        jpeg_write_scanlines(&writer, &row, 1);
    }
    jpeg_finish_compress(&writer);
    jpeg_destroy_compress(&writer);
    std::vector<uint8_t> file(bytes, bytes + size);
    std::free(bytes);
    return file;
}

Image Image::Part(int left, int top, int partWidth, int partHeight) const
{
    // The far edges are worked out before the corner is clamped: 30 columns from -10 end at 20, so
    // 20 remain, not 30.
    const int right = std::min(left + partWidth, width);
    const int bottom = std::min(top + partHeight, height);
    left = std::max(left, 0);
    top = std::max(top, 0);
    if (right <= left || bottom <= top)
        return {};
    Image part(right - left, bottom - top);
    for (int y = top; y < bottom; ++y)
        std::copy(At(left, y), At(right, y), part.At(0, y - top));
    return part;
}

void Image::Put(int left, int top, const Image& picture)
{
    // Without an overlap the ranges below could run backwards.
    if (left <= -picture.width || left >= width || top <= -picture.height || top >= height)
        return;
    // With a picture 10 wide put at -3 into one 5 wide, columns 3 to 7 go to 0 to 4. Alpha is
    // copied along, not blended.
    const int first = std::max(-left, 0);
    const int end = std::min(picture.width, width - left);
    for (int y = std::max(-top, 0); y < std::min(picture.height, height - top); ++y)
        std::copy(picture.At(first, y), picture.At(end, y), At(left + first, top + y));
}
}
