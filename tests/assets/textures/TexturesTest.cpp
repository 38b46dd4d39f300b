/*
 * Checks operations on pictures by writing images as small tables of numbers and comparing the
 * results as tables. ImageOf turns a table into an image and RowsOf turns an image back, so a test
 * reads as input and expected output. Covered are resizing, reading a sprite's pixels, centring on
 * a square and packing pictures into one sheet.
 */
#include "assets/textures/CustomUtil.h"
#include "assets/textures/DynamicTexture.h"
#include "assets/textures/SpritePixels.h"
#include "assets/textures/TextureExtension.h"
#include "tests/platform/FreshStart.h"

using namespace game;
using namespace platform;

namespace
{
using TexturesTest = FreshStart;
using Rows = std::vector<std::vector<int>>; // from the top; all four parts of a pixel are alike

// A pixel takes four bytes, so i / 4 is its number, which the width splits into row and column. In
// a width of 3, byte 17 belongs to pixel 4, that is row 1, column 1. The first row sets the width
// for all, so the table must not be empty.
Image ImageOf(const Rows& rows)
{
    Image image(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
    for (size_t i = 0; i < image.pixels.size(); ++i)
        image.pixels[i] = static_cast<uint8_t>(rows[i / 4 / image.width][i / 4 % image.width]);
    return image;
}

// Reads the fourth part of each pixel alone, so a difference in the other three goes unnoticed.
Rows RowsOf(const Image& image)
{
    Rows rows(image.height);
    for (int y = 0; y < image.height; ++y)
    {
        for (int x = 0; x < image.width; ++x)
            rows[y].push_back(image.At(x, y)[3]);
    }
    return rows;
}

TEST_F(TexturesTest, ResizingSamplesAroundTheLowerLeftCorner)
{
    using enum ImageFilterMode;
    const Rows small{{40, 100}, {0, 20}};
    const Rows large{{9, 9, 9, 9}, {10, 20, 40, 9}, {30, 60, 80, 9}, {4, 50, 70, 9}};
    // Average takes the pixels around the lower left corner: in the first case the upper right
    // result is (40 + 100 + 0 + 20) / 4 = 40, and the lower right one, at the edge, (0 + 20) / 2 =
    // 10. Sizes round to the nearest whole number and halves to the even one: 2.5 becomes 2, 1.5
    // becomes 2, 3.5 becomes 4. A side that rounds to 0 gives an empty image.
    const struct
    {
        Rows source;
        ImageFilterMode mode;
        Vec2 size;
        Rows expected;
    } CASES[] = {
        {small, Average, {2, 2}, {{20, 40}, {0, 10}}},
        {large, Average, {2.5f, 1.5f}, {{20, 50}, {4, 60}}},
        {small, Average, {3.5f, 1.4f}, {{0, 0, 10, 20}}},
        {small, Average, {0.4f, 2}, {}},
        {small, Biliner, {4, 2}, {{40, 70, 100, 100}, {0, 10, 20, 20}}},
        {small, Nearest, {4, 2}, {{40, 40, 100, 100}, {0, 0, 20, 20}}},
    };
    for (const auto& [source, mode, size, expected] : CASES)
        EXPECT_EQ(RowsOf(Resized(ImageOf(source), mode, size.x, size.y)), expected);
}

TEST_F(TexturesTest, ASpriteOfAnAtlasGetsItsCutEdgesBack)
{
    SpriteData data = Sprite::Cut(Texture(ImageOf({{1, 2, 3}, {4, 5, 6}})), {1, 1, 2, 1}).Data();
    // The picture is 2 pixels on 1 unit, so the sprite of 1.5 units is 3 pixels wide and high. Its
    // offset of 0.5 and 1 leaves one empty column on the left and two empty rows below.
    data.size = {1.5f, 1.5f};
    data.picture = {0.5f, 1, 1, 0.5f};
    EXPECT_EQ(RowsOf(PixelsOf(Sprite(data))), (Rows{{0, 5, 6}, {0, 0, 0}, {0, 0, 0}}));
}

TEST_F(TexturesTest, APictureIsCentredOnASquare)
{
    const Texture square = TextureExtension::CenterOnSquare(Texture(ImageOf({{7}})), 3, Color());
    EXPECT_EQ(RowsOf(square.Read()), (Rows{{255, 255, 255}, {255, 7, 255}, {255, 255, 255}}));
}

TEST_F(TexturesTest, ASheetKeepsItsPicturesApartUntilItIsFull)
{
    const Rows pictures[] = {{{1, 1}, {1, 1}}, {{2}, {2}}, {{3, 3}}, {{4, 4}}};
    DynamicTexture sheet(5, 6);
    // Read back only after all have been added, so a later picture that overlaps an earlier one
    // would show. The value of its first pixel serves as each picture's name.
    for (const Rows& picture : pictures)
        EXPECT_TRUE(sheet.Add(std::to_string(picture[0][0]), Texture(ImageOf(picture)))) << picture[0][0];
    EXPECT_FALSE(sheet.Add("too much", Texture(Image(3, 3))));
    for (const Rows& picture : pictures)
        EXPECT_EQ(RowsOf(PixelsOf(sheet.GetSprite(std::to_string(picture[0][0])))), picture);
}
}
