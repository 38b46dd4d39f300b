// How templates write what is drawn.
#include "platform/scene/template/FromText.h"

#include "platform/data/Text.h"
#include "platform/draw/SortingLayers.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/draw/text/TextStyle.h"

namespace platform
{
namespace
{
// Takes the first part off a text.
std::string_view Next(std::string_view& rest, char separator)
{
    // Without a separator the whole rest is the part, and the rest becomes empty. "2,black" at a
    // comma gives "2" and leaves "black".
    const size_t end = std::min(rest.find(separator), rest.size());
    const std::string_view part = rest.substr(0, end);
    rest.remove_prefix(std::min(end + 1, rest.size()));
    return part;
}

// ---- Words of a text style

struct PlainWord
{
    // A word that stands alone and needs no value, so applying it cannot fail.
    std::string_view name;
    void (*apply)(TextStyle& style);
};
constexpr PlainWord PLAIN_WORDS[]{
    {"bold", [](TextStyle& style) { style.bold = true; }},
    {"left", [](TextStyle& style) { style.alignX = AlignX::LEFT; }},
    {"center", [](TextStyle& style) { style.alignX = AlignX::CENTER; }},
    {"right", [](TextStyle& style) { style.alignX = AlignX::RIGHT; }},
    {"top", [](TextStyle& style) { style.alignY = AlignY::TOP; }},
    {"middle", [](TextStyle& style) { style.alignY = AlignY::MIDDLE; }},
    {"bottom", [](TextStyle& style) { style.alignY = AlignY::BOTTOM; }},
    {"nowrap", [](TextStyle& style) { style.wraps = false; }},
    {"notags", [](TextStyle& style) { style.tags = false; }},
};

bool ReadOutline(std::string_view text, TextStyle& style)
{
    // "2,black" is a width and a colour. Next has already taken the width off when `text` is
    // tested, so "2" alone leaves the style's outline colour as it was.
    return FromText(Next(text, ','), style.outlineWidth) && (text.empty() || FromText(text, style.outline));
}

bool ReadShadow(std::string_view text, TextStyle& style)
{
    // Both offsets are required and the colour may be left out: "1,-2" or "1,-2,black".
    return FromText(Next(text, ','), style.shadowOffset.x) &&
           FromText(Next(text, ','), style.shadowOffset.y) && (text.empty() || FromText(text, style.shadow));
}

// The sprites of an atlas whose names begin alike: "Font/score_".
bool ReadFont(std::string_view text, TextStyle& style)
{
    // Kept for the rest of the run under the full text, so styles that name the same font share
    // one SpriteFont.
    static std::map<std::string, std::shared_ptr<const SpriteFont>, std::less<>> fonts;
    // The last slash divides the atlas from the start of the sprite names: "Font/score_" is atlas
    // "Font" and "score_".
    const size_t slash = std::min(text.rfind('/'), text.size());
    const Atlas* atlas = Atlas::Load(text.substr(0, slash));
    if (!atlas)
        return false;
    std::shared_ptr<const SpriteFont>& font = fonts[std::string(text)];
    if (!font)
        font = std::make_shared<SpriteFont>(SpriteFont::Make(atlas->Sprites(), text.substr(slash + 1)));
    style.sprites = font;
    // A font without sprites stays in the map as well, so it fails again at the next use without
    // being made anew.
    return !font->sprites.empty();
}

struct ValueWord
{
    std::string_view name;
    bool (*read)(std::string_view text, TextStyle& style);
};
constexpr ValueWord VALUE_WORDS[]{
    {"outline", ReadOutline},
    {"shadow", ReadShadow},
    {"gradient", [](std::string_view text, TextStyle& style) { return FromText(text, style.gradient); }},
    {"least", [](std::string_view text, TextStyle& style) { return FromText(text, style.leastSize); }},
    {"font", ReadFont},
    {"line", [](std::string_view text, TextStyle& style) { return FromText(text, style.lineSpacing); }},
};

bool ReadWord(std::string_view word, TextStyle& style)
{
    // Words are tried in a fixed order: plain words, then names with a value, then a bare size or
    // colour.
    if (const auto* plain = std::ranges::find(PLAIN_WORDS, word, &PlainWord::name);
        plain != std::end(PLAIN_WORDS))
    {
        plain->apply(style);
        return true;
    }
    // After this `word` holds just the value: "outline=2,black" leaves "2,black" for ReadOutline.
    const std::string_view name = Next(word, '=');
    if (const auto* value = std::ranges::find(VALUE_WORDS, name, &ValueWord::name);
        value != std::end(VALUE_WORDS))
        return value->read(word, style);
    // "24" is read as a size and "white" as a colour. A value left over here belongs to an unknown
    // name, so the word is refused.
    return word.empty() && (FromText(name, style.size) || FromText(name, style.color));
}
}

bool FromText(std::string_view text, Gradient& gradient)
{
    // The old keys go first, so after a failure the gradient holds the colours read up to the bad
    // one.
    gradient.keys.clear();
    while (!text.empty())
    {
        Color color;
        if (!FromText(Next(text, ','), color))
            return false;
        gradient.keys.push_back({0, color});
    }
    const size_t count = gradient.keys.size();
    // Three colours land at 0, 0.5 and 1. A single one stays at 0, and the loop does not run,
    // which avoids dividing by 0.
    for (size_t i = 1; i < count; ++i)
        gradient.keys[i].at = static_cast<float>(i) / static_cast<float>(count - 1);
    return count > 0;
}

bool FromText(std::string_view text, Border& border)
{
    std::array<float, 4> n;
    // One number fills all four sides, and two alternate: 4 and 8 give 4, 8, 4, 8. Other counts,
    // such as three, are refused and leave the border unchanged.
    switch (NumbersFromText(text, n))
    {
    case 1:
        border = {n[0], n[0], n[0], n[0]};
        return true;
    case 2:
        border = {n[0], n[1], n[0], n[1]};
        return true;
    case 4:
        border = {n[0], n[1], n[2], n[3]};
        return true;
    default:
        return false;
    }
}

bool FromText(std::string_view text, Sprite& sprite)
{
    // An empty text is a valid way to ask for no sprite; a name that loads nothing is a failure.
    sprite = text.empty() ? Sprite() : Sprite::Load(text);
    return sprite || text.empty();
}

bool FromText(std::string_view text, Sorting& sorting)
{
    const size_t space = text.rfind(' ');
    // Without a space, `space + 1` wraps round to 0, so the last word is the whole text.
    const std::string_view last = text.substr(space + 1);
    int order = 0;
    const bool hasOrder = FromText(last, order);
    // "Front 5" is layer "Front" with order 5. "5" alone leaves the name empty and keeps the
    // layer, and if the last word is no number, the whole text is the name, spaces included.
    const std::string_view layer = !hasOrder ? text : text.substr(0, space == text.npos ? 0 : space);
    sorting.order = order;
    const std::optional<int> number = layer.empty() ? sorting.layer : SortingLayers::FindDefined(layer);
    // An unknown layer keeps the old one and returns false, though the order has been set by then.
    sorting.layer = number.value_or(sorting.layer);
    return number && !text.empty();
}

bool FromText(std::string_view text, TextStyle& style)
{
    while (!text.empty())
    {
        const std::string_view word = Next(text, ' ');
        // Several spaces in a row give empty words, which are skipped. Words before a bad one stay
        // applied.
        if (!word.empty() && !ReadWord(word, style))
            return false;
    }
    return true;
}
}
