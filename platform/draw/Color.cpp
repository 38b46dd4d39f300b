/*
 * Reads a colour from hex digits or from a table of names, by way of one 32-bit number with red in
 * the highest byte and alpha in the lowest. The result is written only on success, so a failed
 * read leaves the caller's colour as it was.
 */
#include "platform/draw/Color.h"

#include "platform/data/Text.h"

#include <algorithm>
#include <charconv>

namespace platform
{
namespace
{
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

bool ReadHex(std::string_view digits, uint32_t& number)
{
    const char* end = digits.data() + digits.size();
    const auto [last, error] = std::from_chars(digits.data(), end, number, 16);
    // Reading stops at the first character that is no hex digit, so the end is compared too;
    // otherwise "12zz" would pass as 12.
    return error == std::errc() && last == end;
}
}

bool FromText(std::string_view text, Color& color)
{
    uint32_t rgba = 0;
    if (text.starts_with('#'))
    {
        if ((text.size() != 7 && text.size() != 9) || !ReadHex(text.substr(1), rgba))
            return false;
        // Six digits carry no alpha, so they move up a byte and become opaque: FFCC44 turns into
        // FFCC44FF.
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
}
