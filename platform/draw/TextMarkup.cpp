/*
 * Splits UTF-8 text with tags into characters, each with its size, boldness, colour and byte
 * position. At a '<' the loop offers the tag to OpenTags, which opens or closes a look; anything
 * it refuses stays in the text as plain characters. Each character takes the innermost open look,
 * or the style's own.
 */
#include "platform/draw/TextMarkup.h"

#include "platform/data/Text.h"

#include <unicode/utf8.h>

#include <charconv>

namespace platform
{
namespace
{
struct Look
{
    float size;
    bool bold;
    Color color;
};

struct NamedColor
{
    std::string_view name;
    uint32_t rgba;
};

constexpr NamedColor COLORS[]{
    {"black", 0x000000FF}, {"blue", 0x0000FFFF},   {"brown", 0xA52A2AFF},  {"cyan", 0x00FFFFFF},
    {"green", 0x008000FF}, {"grey", 0x808080FF},   {"lime", 0x00FF00FF},   {"magenta", 0xFF00FFFF},
    {"navy", 0x000080FF},  {"orange", 0xFFA500FF}, {"purple", 0x800080FF}, {"red", 0xFF0000FF},
    {"white", 0xFFFFFFFF}, {"yellow", 0xFFFF00FF},
};

template <class T>
bool ReadNumber(std::string_view text, T& number, int base)
{
    const char* end = text.data() + text.size();
    std::from_chars_result result{};
    if constexpr (std::is_same_v<T, float>)
        result = std::from_chars(text.data(), end, number);
    else
        result = std::from_chars(text.data(), end, number, base);
    // The whole text must be a number: "12px" fails, though `number` may have been written by
    // then.
    return result.ec == std::errc() && result.ptr == end;
}

// #rrggbb, #rrggbbaa or a name.
bool ReadColor(std::string_view text, Color& color)
{
    uint32_t rgba = 0;
    if (text.starts_with('#'))
    {
        if ((text.size() != 7 && text.size() != 9) || !ReadNumber(text.substr(1), rgba, 16))
            return false;
        // Six digits get full alpha: #FF8000 becomes FF8000FF.
        if (text.size() == 7)
            rgba = rgba << 8 | 0xFF;
    }
    else
    {
        const auto* named =
            std::ranges::find_if(COLORS, [text](const NamedColor& c) { return EqualsNoCase(c.name, text); });
        if (named == std::end(COLORS))
            return false;
        rgba = named->rgba;
    }
    const auto part = [rgba](int shift) { return static_cast<int>(rgba >> shift & 0xFF); };
    color = Color::Of255(part(24), part(16), part(8), part(0));
    return true;
}

// The looks of the tags that are open, innermost last.
class OpenTags
{
public:
    explicit OpenTags(const TextStyle& style) : _outer{style.size, style.bold, style.color} {}

    const Look& Current() const { return _open.empty() ? _outer : _open.back().look; }

    // `tag` without its brackets; false if it is none of ours.
    bool Take(std::string_view tag)
    {
        if (tag.starts_with('/'))
            return Close(tag.substr(1));
        const size_t equals = tag.find('=');
        const std::string_view name = tag.substr(0, equals);
        std::string_view value = equals == tag.npos ? "" : tag.substr(equals + 1);
        if (value.size() > 1 && value.front() == '"' && value.back() == '"')
            value = value.substr(1, value.size() - 2);

        // Starts from the current look, so tags add up: a size inside <b> stays bold. Being a
        // copy, it leaves the open looks untouched when a value turns out unreadable.
        Look look = Current();
        if (name == "b" && equals == tag.npos)
            look.bold = true;
        else if (name == "size" && ReadNumber(value, look.size, 10) && look.size > 0)
            ;
        else if (name != "color" || !ReadColor(value, look.color))
            return false;
        // The name is a view into the caller's text, which must outlive the open tags.
        _open.push_back({name, look});
        return true;
    }

private:
    struct Tag
    {
        std::string_view name;
        Look look;
    };

    bool Close(std::string_view name)
    {
        // Only the innermost tag can be closed: in "<b><color=red>x</b>" the last tag is shown as
        // text and both looks stay open.
        if (_open.empty() || _open.back().name != name)
            return false;
        _open.pop_back();
        return true;
    }

    Look _outer;
    std::vector<Tag> _open;
};
}

std::vector<StyledCharacter> ReadMarkup(std::string_view text, const TextStyle& style)
{
    std::vector<StyledCharacter> result;
    result.reserve(text.size());
    OpenTags tags(style);
    for (size_t next = 0; next < text.size();)
    {
        if (text[next] == '<' && style.tags)
        {
            // If the tag is refused, only the '<' becomes a character and reading goes on right
            // behind it, so in "a < b <b>c" the real tag is still found.
            const size_t end = text.find('>', next);
            if (end != text.npos && tags.Take(text.substr(next + 1, end - next - 1)))
            {
                next = end + 1;
                continue;
            }
        }
        // Taken before the macro moves `next` on, so it is the character's first byte.
        const auto byte = static_cast<uint32_t>(next);
        UChar32 character = 0;
        // Malformed bytes come out as U+FFFD instead of ending the text.
        U8_NEXT_OR_FFFD(text.data(), next, text.size(), character);
        // Dropped characters still count in the byte positions: "a\r\nb" gives 0, 2 and 3.
        if (character == '\r')
            continue;
        const Look& look = tags.Current();
        result.push_back({static_cast<char32_t>(character), byte, look.size, look.bold, look.color});
    }
    return result;
}
}
