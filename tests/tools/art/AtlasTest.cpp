/*
 * Draws small SVG sheets into sprites, arranges the sprites on pages and writes the pages with
 * their index, checking sizes, positions and pixels at each stage. Read is the way in for most
 * tests: it wraps a few shapes into a drawing on disk and returns its sprites, which then go to
 * Arrange, WriteAtlas or CutOutOpaque. The expected numbers rest on drawings being rendered at
 * twice their size unless they say otherwise, and on two pixels of padding around a picture on its
 * page.
 */
#include "tools/art/Atlas.h"
#include "tools/art/Layout.h"
#include "tools/art/Tiles.h"

#include <fstream>
#include <gtest/gtest.h>
#include <sstream>
#include <zstd.h>

namespace
{
class AtlasTest : public testing::Test
{
protected:
    AtlasTest() { std::filesystem::create_directories(_folder); }
    ~AtlasTest() override { std::filesystem::remove_all(_folder); }

    std::vector<art::Sprite> Read(const std::string& content)
    {
        const std::filesystem::path file = _folder / "sheet.svg";
        // The stream is a temporary, so the file is written and closed at the end of this
        // statement, before ReadDrawing opens it.
        std::ofstream(file)
            << "<svg xmlns='http://www.w3.org/2000/svg' xmlns:xlink='http://www.w3.org/1999/xlink'>"
            << content << "</svg>";
        return art::ReadDrawing(file);
    }

    // Returns the message of the exception, or an empty text if the drawing was read without one.
    std::string Error(const std::string& content)
    {
        try
        {
            Read(content);
        }
        catch (const std::exception& error)
        {
            return error.what();
        }
        return "";
    }

    static std::string Load(const std::filesystem::path& file)
    {
        std::ostringstream text;
        // Pages are binary, so nothing may be translated on the way. A file that can't be opened
        // gives an empty text, which the searches in it then report.
        text << std::ifstream(file, std::ios::binary).rdbuf();
        return text.str();
    }

    // The folder bears the name of the running test, so that the tests of this fixture don't meet
    // in one place when they run side by side.
    const std::filesystem::path _folder = std::filesystem::path(testing::TempDir()) /
                                          testing::UnitTest::GetInstance()->current_test_info()->name();
};

TEST_F(AtlasTest, ATrimmedSpriteKeepsItsPlaceInTheFrame)
{
    // Moved on the sheet by a group, which must not matter.
    const auto sprites = Read("<g transform='translate(300 7)'><rect id='box' data-frame='-20 -20 40 40' "
                              "data-pivot='0 20' x='-10' y='0' width='10' height='16'/></g>");
    ASSERT_EQ(sprites.size(), 1u);
    const art::Sprite& box = sprites[0];
    EXPECT_EQ(box.width, 40);
    // The shape is 10 by 16, which makes 20 by 32 pixels and, with the border, 22 by 34.
    EXPECT_EQ(box.picture.width, 22); // twice the size, and one pixel around
    EXPECT_EQ(box.picture.height, 34);
    // The shape begins 10 units right of the frame's left edge and ends 4 above its bottom edge.
    // The border pixel is half a unit wide, which leaves 9.5 and 3.5; the offset is thus counted
    // from the bottom left corner.
    EXPECT_EQ(box.offsetX, 9.5);
    EXPECT_EQ(box.offsetY, 3.5);
    // The pivot lies 20 units into a frame 40 wide, hence 0.5. Its y of 20 is the frame's lower
    // edge, and as heights count from the bottom, that is 0.
    EXPECT_EQ(box.pivotX, 0.5);
    EXPECT_EQ(box.pivotY, 0);
    EXPECT_EQ(box.at->y, -20);
}

TEST_F(AtlasTest, ANineSliceSpriteIsNotTrimmed)
{
    const auto sprites = Read("<rect id='panel' data-frame='0 0 40 30' data-border='1 2 3 4' x='10' y='10' "
                              "width='9' height='9'/>");
    // The whole frame of 40 units gives 80 pixels, though the shape in it is 9 wide. The border
    // stays in units, and its fourth number is the top.
    EXPECT_EQ(sprites[0].picture.width, 80);
    EXPECT_EQ(sprites[0].border->top, 4);
}

TEST_F(AtlasTest, FaultsNameFileAndSprite)
{
    // This shape has no width or height and so draws nothing; the next has a frame of three
    // numbers instead of four. The last isn't even well-formed XML, so any message will do.
    EXPECT_NE(Error("<rect id='gone' data-frame='0 0 9 9'/>").find("sheet.svg: gone is empty"),
              std::string::npos);
    EXPECT_NE(Error("<rect id='bad' data-frame='0 0 9' width='9' height='9'/>").find("bad: data-frame"),
              std::string::npos);
    EXPECT_NE(Error("<rect"), "");
}

TEST_F(AtlasTest, SpritesNeverShareAPixel)
{
    std::vector<art::Sprite> sprites(300);
    // The factors scatter the sizes without chance, so a failure can be repeated: widths run from
    // 40 to 339, heights stay between 30 and 429. Sprite 1, for example, is 77 by 83. The pictures
    // have no pixels, as the sizes are enough for arranging.
    for (size_t i = 0; i < sprites.size(); ++i)
        sprites[i].picture = {int(40 + i * 37 % 300), int(30 + i * 53 % 400), {}};
    const auto places = art::Arrange(sprites);
    for (size_t a = 0; a < sprites.size(); ++a)
    {
        const auto& first = sprites[a].picture;
        // The 2 is the padding, which has to fit on the page too.
        EXPECT_LE(places[a].x + first.width + 2, 2048);
        EXPECT_LE(places[a].y + first.height + 2, 2048);
        for (size_t b = 0; b < a; ++b)
        {
            const auto& second = sprites[b].picture;
            // Two neighbours need 4 pixels between them, 2 of padding for each. A picture 77 wide
            // at x 2 ends at 79, so the next one beside it can't start before 83. One free side is
            // enough, and pictures on different pages can't touch.
            const bool apart = places[a].page != places[b].page ||
                               places[a].x + first.width + 4 <= places[b].x ||
                               places[b].x + second.width + 4 <= places[a].x ||
                               places[a].y + first.height + 4 <= places[b].y ||
                               places[b].y + second.height + 4 <= places[a].y;
            ASSERT_TRUE(apart) << a << " and " << b;
        }
    }
}

TEST_F(AtlasTest, AGroupHasPagesOfItsOwn)
{
    const auto places =
        art::Arrange(Read("<rect id='a' data-frame='0 0 9 9' width='9' height='9' data-page='few'/>"
                          "<rect id='b' data-frame='0 0 9 9' width='9' height='9'/>"
                          "<rect id='c' data-frame='0 0 9 9' width='9' height='9' data-page='few'/>"));
    // The first and the third name the same group and share a page, although the one between them
    // belongs to no group.
    EXPECT_NE(places[0].page, places[1].page);
    EXPECT_EQ(places[0].page, places[2].page);
}

TEST_F(AtlasTest, ALargePictureHasAPageToItself)
{
    // The first two have the same frame. At double size the first is 600 pixels wide, while the
    // second has a scale of its own that leaves it small enough to join the third.
    const auto places =
        art::Arrange(Read("<rect id='a' data-frame='0 0 300 300' width='300' height='300'/>"
                          "<rect id='b' data-frame='0 0 300 300' width='300' height='300' data-scale='.5'/>"
                          "<rect id='c' data-frame='0 0 20 20' width='20' height='20'/>"));
    EXPECT_NE(places[0].page, places[1].page);
    EXPECT_EQ(places[1].page, places[2].page) << "at its own scale it is small";
}

TEST_F(AtlasTest, ThePageHoldsWhatTheIndexSays)
{
    auto sprites =
        Read("<rect id='red' data-frame='0 0 8 8' width='8' height='8' fill='#ff0000'/>"
             "<rect id='half' data-frame='0 0 4 4' width='4' height='4' fill='#0000ff' fill-opacity='.5'/>");
    art::WriteAtlas(sprites, _folder / "atlas", false);
    const std::string index = Load(_folder / "atlas.json"), packed = Load(_folder / "atlas-0.page");
    // Red takes 16 pixels from x 2 to 18, and 4 pixels of padding put the other at 22. That one is
    // 8 wide, and 2 more pixels make the page 32 wide; 2 + 16 + 2 make it 20 high.
    EXPECT_NE(index.find(R"({"file": "atlas-0.page", "width": 32, "height": 20})"), std::string::npos)
        << index;
    EXPECT_NE(index.find(R"("name": "half", "page": 0, "rect": [22, 2, 8, 8])"), std::string::npos) << index;

    std::string page(32 * 20 * 4, 0);
    // The unpacked page is four bytes for each pixel, row by row. If unpacking fails, zstd returns
    // an error code, which differs from the size.
    ASSERT_EQ(ZSTD_decompress(page.data(), page.size(), packed.data(), packed.size()), page.size());
    const auto pixel = [&](int x, int y) { return page.substr(size_t(4) * (y * 32 + x), 4); };
    // The length is given because the bytes contain zeros, at which a plain literal would end.
    EXPECT_EQ(pixel(2, 2), std::string("\xff\0\0\xff", 4));
    EXPECT_EQ(pixel(1, 1), pixel(2, 2)); // the padding goes on with the edge
    // The colour keeps its full 255 and isn't multiplied by the alpha, which is 128 for one half.
    EXPECT_EQ(pixel(24, 4), std::string("\0\0\xff\x80", 4));
}

TEST_F(AtlasTest, APageSaysWhetherItIsOpaque)
{
    const char* const OPAQUE = R"("opaque": true)";
    for (const bool isOpaque : {true, false})
    {
        // A radius of 4 leaves the corners of the page's only picture transparent. The second
        // round overwrites the files of the first.
        const std::string corner = isOpaque ? "0" : "4";
        art::WriteAtlas(
            Read("<rect id='red' data-frame='0 0 8 8' width='8' height='8' rx='" + corner + "'/>"),
            _folder / "atlas", false);
        EXPECT_EQ(Load(_folder / "atlas.json").find(OPAQUE) != std::string::npos, isOpaque);
    }
}

// Each pixel of the page is drawn once, and lies in the tile that draws it.
TEST_F(AtlasTest, ALargePictureWithAnOpaqueInsideIsCutAroundIt)
{
    const auto sprites = Read("<rect id='card' data-frame='0 0 240 200' width='240' height='200' rx='30'/>");
    const art::Picture& page = sprites[0].picture;
    const std::vector<art::Tile> tiles = art::CutOutOpaque(page);
    // One tile for the opaque inside, which comes first, and four for the rest around it.
    ASSERT_EQ(tiles.size(), 5u);
    EXPECT_TRUE(art::IsOpaque(art::Part(page, tiles[0].held)));
    // The picture is 480 by 400 pixels, so the inside has to cover more than 128000 of its 192000.
    EXPECT_GT(tiles[0].drawn.width * tiles[0].drawn.height, page.width * page.height * 2 / 3);
    std::vector<int> draws(size_t(page.width) * page.height);
    for (const auto& [drawn, held] : tiles)
    {
        // A tile may hold more than it draws, but never less.
        EXPECT_TRUE(held.x <= drawn.x && held.y <= drawn.y && held.Right() >= drawn.Right() &&
                    held.Bottom() >= drawn.Bottom());
        for (int y = drawn.y; y < drawn.Bottom(); ++y)
        {
            for (int x = drawn.x; x < drawn.Right(); ++x)
                ++draws[size_t(y) * page.width + x];
        }
    }
    // A count of 0 would be a hole and a count of 2 an overlap; both would make fewer ones than
    // there are pixels.
    EXPECT_EQ(std::ranges::count(draws, 1), std::ssize(draws));

    // An empty list means that the picture isn't cut.
    EXPECT_TRUE(art::CutOutOpaque(
                    Read("<rect id='a' data-frame='0 0 99 99' width='99' height='99' rx='9'/>")[0].picture)
                    .empty())
        << "a small one isn't worth it";
}

TEST_F(AtlasTest, NamesThatDifferOnlyInCaseAreRefused)
{
    auto sprites = Read("<rect id='box' data-frame='0 0 8 8' width='8' height='8'/>");
    // The copy differs from the first sprite in its name alone, so nothing else about it is new to
    // WriteAtlas.
    sprites.push_back(sprites[0]);
    sprites[1].name = "Box";
    EXPECT_THROW(art::WriteAtlas(sprites, _folder / "atlas", false), std::runtime_error);
}
}
