/*
 * Turns marked-up text into characters with positions in a box. The constructor reads the
 * characters, breaks them into lines, shrinks them if the style allows and they don't fit, and
 * sets the pens last, because each earlier step can change advances and lines. Lines refer to
 * characters by index, so whatever changes the advances or the number of places must be followed
 * by SetLines.
 */
#include "platform/draw/text/TextLayout.h"

#include "platform/draw/text/Fonts.h"

namespace platform
{
namespace
{
constexpr float NO_LIMIT = 1e9f;

bool IsBlank(char32_t c)
{
    return c == ' ' || c == '\t' || c == '\n' || c == 0x3000;
}

// Characters of scripts that may be broken between any two: Hangul, kana, Chinese.
bool IsSyllable(char32_t c)
{
    return (c >= 0x1100 && c <= 0x11FF) || (c >= 0x2E80 && c <= 0xD7FF && !(c >= 0x3000 && c <= 0x303F)) ||
           (c >= 0xF900 && c <= 0xFAFF) || (c >= 0x20000 && c <= 0x3FFFF);
}

float AdvanceOf(const StyledCharacter& look, const TextStyle& style)
{
    if (look.character == '\n')
        return 0;
    // A sprite's advance doesn't depend on look.size, unlike that of a letter.
    if (style.sprites)
        return style.sprites->Advance(look.character);
    return Fonts::Advance(look.character, look.bold) * look.size;
}

// Fills lines one by one.
class Breaker
{
public:
    Breaker(TextLayout& layout, float width) : _layout(layout), _places(layout.places), _width(width) {}

    void Run()
    {
        const int count = static_cast<int>(_places.size());
        for (int next = 0; next < count;)
        {
            const int end = FindEnd(next);
            AddLine(next, end);
            next = end;
        }
        if (count > 0 && _places.back().look.character == '\n')
            AddLine(count, count);
    }

private:
    // The first character of the next line.
    int FindEnd(int first) const
    {
        // 0 can stand for "none", as a break found here lies at least one character after the
        // first.
        int blank = 0; // The best places to break so far.
        int syllable = 0;
        float blankWidth = 0;
        float width = 0;
        for (int i = first; i < static_cast<int>(_places.size()); ++i)
        {
            const char32_t c = _places[i].look.character;
            if (c == '\n')
                return i + 1;
            // A break before `c` needs a syllable on either side of it. A closing mark stays with
            // the syllable before it.
            if (i > first && (IsSyllable(c) || IsSyllable(_places[i - 1].look.character)) && !IsBlank(c) &&
                (IsSyllable(c) || !IsClosing(c)))
                syllable = i;
            const float before = width;
            width += _places[i].advance;
            if (IsBlank(c))
            {
                blank = i + 1;
                // The width without this blank, which may hang over the edge and so never causes
                // an overflow itself.
                blankWidth = before;
            }
            else if (width > _width + ROUNDING && i > first)
                return Choose(WithoutDots(first, i), blank, blankWidth, syllable);
        }
        return static_cast<int>(_places.size());
    }

    // Where a word is too long for any line, its last letter goes with the dots behind it.
    int WithoutDots(int first, int overflow) const
    {
        int end = overflow;
        // If the dot of "abcd." overflows at 4, the line ends at 3 and "d." moves down. If only
        // closing marks are left back to the start, the break stays at the overflow.
        while (end > first && IsClosing(_places[end].look.character))
            --end;
        return end > first ? end : overflow;
    }

    // Words stay whole unless that leaves the line half empty.
    int Choose(int overflow, int blank, float blankWidth, int syllable) const
    {
        // With a width of 100, a blank at 60 is taken. One at 40 gives way to a later syllable
        // break, but is still taken if there is none.
        if (blank && (blankWidth >= _width / 2 || syllable <= blank))
            return blank;
        return syllable ? syllable : overflow;
    }

    static bool IsClosing(char32_t c)
    {
        constexpr std::u32string_view CLOSING = U".,!?:;)]}%~\u00A0\u2026\u3001\u3002\u201D\u2019";
        return CLOSING.find(c) != CLOSING.npos;
    }

    void AddLine(int first, int end)
    {
        TextLayout::Line line{first, end, 0, 0, 0};
        float width = 0;
        for (int i = first; i < end; ++i)
        {
            width += _places[i].advance;
            // Blanks at the end don't count, so they don't shift a line that is centred or set
            // right.
            if (!IsBlank(_places[i].look.character))
                line.width = width;
            line.ascent = std::max(line.ascent, _places[i].look.size);
        }
        if (first == end)
            line.ascent = _places.back().look.size;
        // Up to here `ascent` holds the largest letter size of the line, so the descent must be
        // taken from it first.
        line.descent = line.ascent * Fonts::DESCENT;
        line.ascent *= Fonts::ASCENT;
        _layout.lines.push_back(line);
    }

    static constexpr float ROUNDING = 0.01f;

    TextLayout& _layout;
    std::vector<TextLayout::Place>& _places;
    float _width;
};

void SetLines(TextLayout& layout, const TextStyle& style, float width)
{
    layout.lines.clear();
    Breaker(layout, style.wraps && width > 0 ? width : NO_LIMIT).Run();
    layout.size = {};
    for (const TextLayout::Line& line : layout.lines)
    {
        const float height = line.ascent + line.descent;
        layout.size.x = std::max(layout.size.x, line.width);
        // Spacing applies from the second line on: three lines of height 20 at a spacing of 1.5
        // make 20 + 30 + 30 = 80.
        layout.size.y += layout.size.y > 0 ? height * style.lineSpacing : height;
    }
}

void Resize(TextLayout& layout, const TextStyle& style, float scale)
{
    for (TextLayout::Place& place : layout.places)
    {
        // The sizes already carry the layout's present scale, so only the ratio to the new one is
        // applied. Sizes set by tags shrink in proportion.
        place.look.size *= scale / layout.scale;
        place.advance = AdvanceOf(place.look, style);
    }
    layout.scale = scale;
}

bool Fits(const TextLayout& layout, Vec2 box)
{
    constexpr float ROUNDING = 0.01f;
    return (box.x <= 0 || layout.size.x <= box.x + ROUNDING) &&
           (box.y <= 0 || layout.size.y <= box.y + ROUNDING);
}

// The largest size in steps of half a unit at which the text fits its box.
void Shrink(TextLayout& layout, const TextStyle& style, Vec2 box)
{
    // Counts in half units. For sizes from 20 to 30 the bounds are 40 and 60, and the first
    // attempt is 50, a size of 25. The lower bound is taken without a test, as there is nothing
    // smaller to fall back on.
    int fits = static_cast<int>(style.leastSize * 2);
    int tooLarge = static_cast<int>(std::ceil(style.size * 2));
    const auto attempt = [&](int size)
    {
        Resize(layout, style, static_cast<float>(size) / 2 / style.size);
        SetLines(layout, style, box.x);
    };
    while (tooLarge - fits > 1)
    {
        const int middle = (fits + tooLarge) / 2;
        attempt(middle);
        (Fits(layout, box) ? fits : tooLarge) = middle;
    }
    // The last attempt may have been one that was too large, so the chosen size is laid out again.
    attempt(fits);
}

// A line that is still too wide ends where its box does.
void CutOff(TextLayout& layout, const TextStyle& style, float width)
{
    // The copy gives the ellipsis the look and the byte of the last character.
    TextLayout::Place ellipsis = layout.places.back();
    ellipsis.look.character = U'\u2026';
    ellipsis.advance = AdvanceOf(ellipsis.look, style);
    auto end = layout.places.begin();
    // The loop doesn't look for the end of the places: it relies on a line wider than `width`,
    // which the constructor checks before the call.
    for (float taken = ellipsis.advance; taken + end->advance <= width; ++end)
        taken += end->advance;
    layout.places.erase(end, layout.places.end());
    layout.places.push_back(ellipsis);
    SetLines(layout, style, width);
}

// From the top line down; each line on its own to the left, the middle or the right.
void PlaceLines(TextLayout& layout, const TextStyle& style, Vec2 box)
{
    const float right = static_cast<float>(style.alignX) / 2;
    const float down = static_cast<float>(style.alignY) / 2;
    // In a box 100 high, a text 40 high starts at 100 for top, 70 for middle and 60 less than the
    // box, 40, for bottom.
    float top = box.y - (box.y - layout.size.y) * down;
    for (TextLayout::Line& line : layout.lines)
    {
        const float height = line.ascent + line.descent;
        const bool isFirst = &line == &layout.lines.front();
        // The extra spacing goes above each line but the first, which keeps the sum equal to the
        // height from SetLines.
        line.y = top - (isFirst ? line.ascent : line.ascent + height * (style.lineSpacing - 1));
        top = line.y - line.descent;
        float x = (box.x - line.width) * right;
        for (int i = line.first; i < line.end; ++i)
        {
            layout.places[i].pen = {x, line.y};
            x += layout.places[i].advance;
        }
    }
}
}

TextLayout::TextLayout(std::string_view text, const TextStyle& style, Vec2 box)
{
    for (const StyledCharacter& look : ReadMarkup(text, style))
        places.push_back({look, {}, AdvanceOf(look, style)});
    SetLines(*this, style, box.x);
    if (style.leastSize > 0 && style.leastSize <= style.size && !Fits(*this, box))
    {
        Shrink(*this, style, box);
        // Only the width counts here: a text that is merely too high keeps all its characters.
        if (!style.wraps && lines.size() == 1 && !Fits(*this, {box.x, 0}))
            CutOff(*this, style, box.x);
    }
    PlaceLines(*this, style, box);
}
}
