/*
 * Checks text from measuring to pixels: line breaks, tags, shrinking, carets, the letters that
 * fonts can draw and the pages on which drawn letters are kept. The tests named TextTest ask
 * TextBlock, Fonts or GlyphPages directly and capture no picture. Those of TextPicture put a Label
 * on the stage, call Look and measure the coloured pixels with Ink. The glyph pages are shared by
 * the whole process, so tests that depend on their state begin them anew or fill them first.
 */
#include "platform/device/Heap.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/text/Fonts.h"
#include "platform/draw/text/GlyphPages.h"
#include "platform/ui/Label.h"
#include "tests/platform/draw/Stage.h"

#include <ctime>

using namespace platform;

namespace
{
TextStyle Sized(float size)
{
    TextStyle style;
    style.size = size;
    return style;
}

int LinesOf(std::string text, float width)
{
    TextBlock block(std::move(text), Sized(20));
    // The height of 0 plays no part in counting lines; the width alone decides.
    block.SetBox({width, 0});
    return block.LineCount();
}

TEST(TextTest, IsMeasuredWithoutBeingDrawn)
{
    const TextBlock text("점수 1,250", Sized(20));
    const float width = text.PreferredWidth();
    EXPECT_NEAR(TextBlock("점수 1,250", Sized(40)).PreferredWidth(), 2 * width, 0.01f);
    // A width of 0 stands for no limit, so the text keeps to one line there.
    EXPECT_FLOAT_EQ(text.PreferredHeight(width), text.PreferredHeight(0))
        << "fits exactly into its own width";
    // One unit less than it needs, and the text breaks at its blank.
    EXPECT_FLOAT_EQ(text.PreferredHeight(width - 1), 2 * text.PreferredHeight(width));
    EXPECT_EQ(TextBlock("", Sized(20)).PreferredHeight(100), 0);
    // The last line break opens a third line, though it is empty.
    EXPECT_FLOAT_EQ(TextBlock("a\nb\n", Sized(20)).PreferredHeight(0), 3 * text.PreferredHeight(0));
    TextStyle loose = Sized(20);
    loose.lineSpacing = 1.5f;
    // The spacing counts between lines and not before the first: 1 + 1.5 = 2.5.
    EXPECT_FLOAT_EQ(TextBlock("a\nb", loose).PreferredHeight(0), 2.5f * text.PreferredHeight(0));
}

TEST(TextTest, ALetterThatIsTooLargeToDrawIsNone)
{
    for (const float outline : {0.f, 5.f})
    {
        // An ordinary size works with both outlines, so an empty image below is owed to the size.
        EXPECT_FALSE(Fonts::Draw('W', true, 100, outline).image.IsEmpty());
        for (const float size : {40'000.f, 4'000'000.f})
            EXPECT_TRUE(Fonts::Draw('W', true, size, outline).image.IsEmpty()) << size;
    }
}

TEST(TextTest, BreaksBetweenWordsAndOnlyIfNeedBeWithin)
{
    const float word = TextBlock("Hello", Sized(20)).PreferredWidth();
    EXPECT_EQ(LinesOf("Hello Hello", word * 1.5f), 2);
    EXPECT_EQ(LinesOf("Hello ", word), 1) << "blanks hang over the edge";
    // Without a blank the word is broken within: 1.2 words fit on the first line and the rest goes
    // to the second.
    EXPECT_EQ(LinesOf("HelloHello", word * 1.2f), 2);
    EXPECT_EQ(LinesOf("Hello", 1), 5) << "one letter is the least";

    const float syllable = TextBlock("가", Sized(20)).PreferredWidth();
    EXPECT_EQ(LinesOf("가나다라마바사아", syllable * 4), 2);
    EXPECT_EQ(LinesOf("가나다 라마바", syllable * 4), 2)
        << "a word stays whole where the line is well filled";
    EXPECT_EQ(LinesOf("가 나다라마바사아", syllable * 4), 3) << "but doesn't leave it nearly empty";
    EXPECT_EQ(LinesOf("가나다라.", syllable * 4), 2);
    TextBlock text("가나다라.", Sized(20));
    text.SetBox({syllable * 4, 0});
    // Each syllable takes 3 bytes, so 9 stands before the fourth syllable and 12 before the full
    // stop. The line has room for four syllables, but the fourth goes down with the stop.
    EXPECT_EQ(text.Caret(9).y, text.Caret(12).y) << "a full stop takes its syllable along";

    TextBlock amount("가나다라\u00A0x2", Sized(20));
    amount.SetBox({syllable * 4, 0});
    // The blank begins at byte 12 and takes two, so 14 is the x. Syllable, blank and x share a
    // line.
    EXPECT_EQ(amount.Caret(9).y, amount.Caret(14).y)
        << "no line begins with a blank that holds words together";

    TextBlock name("Hello...", Sized(20));
    name.SetBox({word * 1.2f, 0});
    EXPECT_EQ(name.Caret(4).y, name.Caret(7).y) << "dots stay together, and take a letter along";
    // y grows upwards, so the first line has the greater one.
    EXPECT_GT(name.Caret(0).y, name.Caret(7).y);
}

// Players' names may hold any syllable; the typeface draws only the common ones.
TEST(TextTest, EverySyllableIsDrawn)
{
    // The number is printed because streams of char take no char32_t in C++20.
    for (const char32_t character : std::u32string_view(U"가힣뷁갂A…♥"))
        EXPECT_FALSE(Fonts::Draw(character, true, 20, 0).image.IsEmpty()) << uint32_t(character);
    for (const char32_t blank : std::u32string_view(U" \n\t\u00A0\u2003"))
        EXPECT_TRUE(Fonts::Draw(blank, false, 20, 0).image.IsEmpty()) << uint32_t(blank);
}

// What others write may hold any letter.
TEST(TextTest, ALetterThatTheTypefaceLacksIsDrawnWithoutItsMarks)
{
    for (const auto& [marked, plain] : {std::pair(U'Ä', U'A'), {U'å', U'a'}, {U'Ế', U'E'}})
        EXPECT_EQ(Fonts::Draw(marked, true, 20, 0).image.pixels,
                  Fonts::Draw(plain, true, 20, 0).image.pixels);
}

// No face has the character that the others are compared with, so that is drawn as the box.
TEST(TextTest, SignsAndForeignLettersAreNoBoxes)
{
    const auto draw = [](char32_t character) { return Fonts::Draw(character, true, 20, 0).image.pixels; };
    for (const char32_t character : std::u32string_view(U"❤☀☺✨⭐✌😀龙สمЖहა"))
        EXPECT_NE(draw(character), draw(U'\U0010FFFD')) << uint32_t(character);
}

TEST(TextTest, SelectorsAndJoinersAreNeverSeen)
{
    // A variation selector, a zero-width joiner and space, a Hangul filler and a word joiner: none
    // may add to the width, not even as a box.
    for (const auto& [written, seen] :
         {std::pair("❤\uFE0F!", "❤!"), {"a\u200D\u200Bb", "ab"}, {"\u3164\u2060", ""}})
        EXPECT_FLOAT_EQ(TextBlock(written, Sized(20)).PreferredWidth(),
                        TextBlock(seen, Sized(20)).PreferredWidth())
            << seen;
}

struct TagCase
{
    const char* tagged;
    const char* plain;
    // The plain text is measured with this size and weight, and the tagged one at 20 and not bold,
    // so that the tags have to make up the difference.
    float size;
    bool bold;
};

TEST(TextTest, TagsAreNoLetters)
{
    const TagCase cases[]{
        {"<color=#ff0000>score</color>", "score", 20, false},
        {"<color=red>score</color>", "score", 20, false},
        {"<size=40>score</size>", "score", 40, false},
        {"<b>score</b>", "score", 20, true},
        {"<b><size=40>score</size></b>", "score", 40, true},
    };
    for (const TagCase& c : cases)
    {
        TextStyle plain = Sized(c.size);
        plain.bold = c.bold;
        EXPECT_FLOAT_EQ(TextBlock(c.tagged, Sized(20)).PreferredWidth(),
                        TextBlock(c.plain, plain).PreferredWidth())
            << c.tagged;
    }
    // With tags switched off, each character counts as written. A broken, unknown or unopened tag
    // must measure the same with them switched on.
    TextStyle raw = Sized(20);
    raw.tags = false;
    for (const char* text :
         {"1 < 2", "<3", "<color=>", "</b>", "<size=-4>", "<size=x>", "<color=#12>", "<i>"})
        EXPECT_FLOAT_EQ(TextBlock(text, Sized(20)).PreferredWidth(), TextBlock(text, raw).PreferredWidth())
            << text;
}

TEST(TextTest, ShrinksToItsBoxButNotBelowTheLeastSize)
{
    TextStyle style = Sized(60);
    style.leastSize = 10;
    TextBlock text("Best fit shrinks it", style);
    text.SetBox({200, 60});
    EXPECT_LT(text.FittedSize(), 60);
    EXPECT_GT(text.FittedSize(), 20);
    // A box with room to spare doesn't enlarge the text beyond the size of its style.
    text.SetBox({2000, 600});
    EXPECT_EQ(text.FittedSize(), 60);
    text.SetBox({20, 20});
    // Even size 10 doesn't fit here, and the text stays at that least size.
    EXPECT_EQ(text.FittedSize(), 10);

    style.wraps = false;
    text.SetStyle(style);
    for (const float width : {5.f, 20.f, 60.f})
    {
        text.SetBox({width, 20});
        // The caret after the last byte shows where the cut text ends. In a box of 5 it may stick
        // out up to 10, since something is still shown; otherwise it ends within the last 10 units
        // of the box.
        EXPECT_LE(text.Caret(text.Text().size()).x, std::max(width, 10.f)) << "it ends with an ellipsis";
        EXPECT_GT(text.Caret(text.Text().size()).x, width - 10);
    }

    // With both sizes equal there is no room to shrink.
    style.leastSize = style.size;
    text.SetStyle(style);
    text.SetBox({200, 60});
    EXPECT_EQ(text.FittedSize(), 60);
    EXPECT_LE(text.Caret(text.Text().size()).x, 200) << "it may only be cut";
}

// Carets stand before characters, and a touch finds the nearest.
TEST(TextTest, CaretsAndTouchesAgree)
{
    const std::string content = "한글 ab\ncd";
    for (const AlignX align : {AlignX::LEFT, AlignX::CENTER, AlignX::RIGHT})
    {
        TextStyle style = Sized(20);
        style.alignX = align;
        TextBlock text(content, style);
        text.SetBox({300, 100});
        // These are the places between characters: the two syllables take 3 bytes each, the others
        // one, and 12 is the end.
        for (const size_t byte : {0u, 3u, 6u, 7u, 8u, 9u, 10u, 11u, 12u})
        {
            const Rect caret = text.Caret(byte);
            // One unit to the right of the caret is still nearer to it than to the next.
            EXPECT_EQ(text.ByteAt({caret.x + 1, caret.Center().y}), byte) << static_cast<int>(align);
        }
        // Byte 9 is before the line break and 10 after it, on the lower line.
        EXPECT_LT(text.Caret(10).y, text.Caret(9).y);
    }
    TextBlock empty("", Sized(20));
    empty.SetBox({300, 100});
    // Half of 300, as a style centres its text unless told otherwise. An empty text still has a
    // caret of about a line's height.
    EXPECT_EQ(empty.Caret(0).x, 150);
    EXPECT_GT(empty.Caret(0).height, 15);
}

TEST(TextTest, SpriteFontsTakeTheirSpritesByName)
{
    std::vector<Sprite> sprites;
    // Two names fit: the prefix and one character. m_3 has another prefix, and n_12 has two
    // characters after it.
    for (const char* name : {"n_1", "n_2", "m_3", "n_12"})
    {
        SpriteData data;
        data.name = name;
        data.size = {10, 12};
        sprites.emplace_back(data);
    }
    TextStyle style;
    style.sprites = std::make_shared<SpriteFont>(SpriteFont::Make(sprites, "n_"));
    // Each character comes to 11 here, and in the next line the 3 takes as much as if it had a
    // sprite.
    EXPECT_EQ(TextBlock("12", style).PreferredWidth(), 22);
    EXPECT_EQ(TextBlock("132", style).PreferredWidth(), 33) << "a character without sprite is a blank";
}

class TextPicture : public Stage
{
protected:
    // A text in the middle of the screen.
    static Label& Write(std::string text, const TextStyle& style)
    {
        Label& label = Object::Create("text").Add<Label>();
        label.GetObject().SetPosition({360, 640});
        label.text = std::move(text);
        label.style = style;
        return label;
    }

    // The part of the picture that isn't black, in pixels.
    Rect Ink(const std::function<bool(const uint8_t*)>& isInk) const
    {
        // Low starts beyond any pixel, so the first one found sets it.
        Vec2 low{1e9f, 1e9f};
        Vec2 high;
        for (int y = 0; y < picture.height; ++y)
        {
            for (int x = 0; x < picture.width; ++x)
            {
                if (!isInk(picture.At(x, y)))
                    continue;
                // Rows of the image run downwards but y runs upwards: row 0 of 1280 becomes y =
                // 1279.
                const Vec2 at{static_cast<float>(x), static_cast<float>(picture.height - 1 - y)};
                low = {std::min(low.x, at.x), std::min(low.y, at.y)};
                // A pixel is one unit wide, so a single one at x = 5 gives a width of 6 - 5 = 1.
                high = {std::max(high.x, at.x + 1), std::max(high.y, at.y + 1)};
            }
        }
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }
};

TEST_F(TextPicture, LettersOutlineAndShadowLieWhereTheyWereMeasured)
{
    TextStyle style = Sized(60);
    style.color = RED;
    style.outline = GREEN;
    style.outlineWidth = 4;
    style.shadow = BLUE;
    style.shadowOffset = {0, -20};
    const Label& text = Write("한글", style);
    Look();
    const Rect red = Ink([](const uint8_t* p) { return p[0] > 128; });
    const Rect green = Ink([](const uint8_t* p) { return p[1] > 128; });
    const Rect blue = Ink([](const uint8_t* p) { return p[2] > 128; });
    EXPECT_NEAR(red.Center().x, 360, 3);
    EXPECT_NEAR(red.Center().y, 640, 6);
    EXPECT_NEAR(red.width, text.PreferredWidth(), 10);
    // The outline adds 4 on either side.
    EXPECT_NEAR(green.width, red.width + 8, 2);
    // The shadow falls from the outlined letter, so the lower edges of blue and green are
    // compared.
    EXPECT_NEAR(blue.y, green.y - 20, 2);

    // Twice as many pixels: the letters are drawn anew, not blown up.
    window->Resize(1440, 2560);
    Look();
    // Counts the pixels of the middle row that are neither fully red nor without red. Letters
    // blown up from the smaller size would have broader, softer edges and many more of these.
    int between = 0;
    for (int x = 0; x < picture.width; ++x)
    {
        const uint8_t* p = picture.At(x, picture.height / 2);
        between += p[0] > 40 && p[0] < 215;
    }
    EXPECT_LT(between, 30) << "edges are a pixel wide";
    EXPECT_NEAR(Ink([](const uint8_t* p) { return p[0] > 128; }).width, 2 * red.width, 3);
}

// Letters are kept on pages; when there are too many, they begin anew.
TEST_F(TextPicture, LettersOutliveTheirPages)
{
    Write("한글", Sized(60));
    Look();
    const Image before = std::move(picture);
    const uint32_t number = GlyphPages::Current().Number();
    // Twenty letters of size 900 are more than the pages hold, which makes them begin anew and
    // changes their number.
    for (char32_t syllable = U'가'; syllable < U'가' + 20; ++syllable)
        GlyphPages::Current().Get(syllable, false, 900, 0);
    Look();
    EXPECT_NE(GlyphPages::Current().Number(), number);
    EXPECT_EQ(picture.pixels, before.pixels);
}

TEST_F(TextPicture, NothingOfEarlierLettersShowsOnAPageThatIsUsedAgain)
{
    // Turned, so that the pixels beside a letter count.
    Write("letters", Sized(60)).GetObject().SetRotation(10);
    Look();
    const Image before = std::move(picture);

    GlyphPages& pages = GlyphPages::Current();
    pages.BeginAnew();
    // Large outlined letters fill the pages until one lands on page 7, so the earlier pages are
    // full of old ink before they begin anew.
    for (char32_t syllable = U'뷁'; pages.Get(syllable, true, 100, 20).page < 7;)
        ++syllable;
    pages.BeginAnew();
    Look();
    // Page 0 is in use again, so the picture above was drawn from a page with a past.
    EXPECT_EQ(pages.Get(U'.', false, 61, 0).page, 0);
    EXPECT_TRUE(picture.pixels == before.pixels);
}

TEST_F(TextPicture, ManyNewLettersComeOverSeveralFrames)
{
    GlyphPages& pages = GlyphPages::Current();
    pages.BeginAnew();
    Device::SetAwaitsPictures(false);
    // One call plays a frame: it tidies up, asks for 200 syllables and counts those that are put
    // off.
    const auto countLate = [&]
    {
        pages.Tidy();
        int late = 0;
        for (char32_t syllable = U'가'; syllable < U'가' + 200; ++syllable)
            late += pages.Get(syllable, false, 20, 0).page == GlyphPages::Glyph::LATE;
        return late;
    };
    const int first = countLate();
    EXPECT_GT(first, 0);
    EXPECT_LT(first, 200);
    // What the first call drew is kept, so fewer are left for the second.
    EXPECT_LT(countLate(), first);
    // Forgets the syllables drawn so far; otherwise there would be little left to put off while
    // loading.
    pages.BeginAnew();
    Heap::BeginLoading();
    EXPECT_EQ(countLate(), 0) << "a loading screen has its words from the start";
    // Loading and waiting are states of the whole process, so they are set back for the tests that
    // follow.
    Heap::EndLoading();
    Device::SetAwaitsPictures(true);
    EXPECT_EQ(countLate(), 0) << "photographs have them all";
}

TEST_F(TextPicture, AZoomDoesNotDrawLettersAnewInEachFrame)
{
    Write("zoom", Sized(60));
    const auto pageAt = [&](float cameraSize)
    {
        camera->size = cameraSize;
        Look();
        return GlyphPages::Current().Page(0).Read().pixels;
    };
    const auto first = pageAt(630);
    // The letters are a little larger on the screen at 600 than at 630, but page 0 must not change
    // by a single pixel: the ones already there are scaled.
    EXPECT_TRUE(pageAt(600) == first);
}

TEST_F(TextPicture, AGradientRunsFromTheTopDown)
{
    TextStyle style = Sized(100);
    style.gradient.keys = {{0, RED}, {1, BLUE}};
    // One upright stroke, so the column through its centre has ink from top to bottom.
    Write("ㅣ", style);
    Look();
    // The sum of red and blue, because halfway down each is at about 128 and neither would pass
    // alone.
    const Rect ink = Ink([](const uint8_t* p) { return p[0] + p[2] > 200; });
    const float x = ink.Center().x;
    // Four pixels in from the end, clear of the soft edge.
    EXPECT_GT(At(picture, {x, ink.Top() - 4}).r, 0.8f);
    EXPECT_GT(At(picture, {x, ink.y + 4}).b, 0.8f);
}

TEST(TextTest, SizesAreBounded)
{
    // The tag asks for 30000, but the width shows that the size is held to a far smaller one.
    EXPECT_LE(TextBlock("<size=30000>한", Sized(20)).PreferredWidth(), 200);
    const std::clock_t start = std::clock(); // of this process, however busy the machine is
    // A letter of this size gets no page at all, and the refusal must take less than a second of
    // computing.
    EXPECT_EQ(GlyphPages::Current().Get(U'한', false, 30000, 0).page, -1);
    EXPECT_LT(std::clock() - start, CLOCKS_PER_SEC);
}
}
