/*
 * Trims, compares and converts texts: letter case by its own two byte maps, Unicode through ICU.
 * The maps leave every byte but the ASCII letters alone, so UTF-8 sequences stay whole and the
 * user's locale has no influence.
 */
#include "platform/data/Text.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

namespace platform
{
namespace
{
char LowerAscii(char c)
{
    return c >= 'A' && c <= 'Z' ? static_cast<char>(c + ('a' - 'A')) : c;
}

char UpperAscii(char c)
{
    return c >= 'a' && c <= 'z' ? static_cast<char>(c - ('a' - 'A')) : c;
}

std::string Mapped(std::string_view text, char (*map)(char))
{
    std::string mapped(text);
    std::ranges::transform(mapped, mapped.begin(), map);
    return mapped;
}
}

std::string_view Trim(std::string_view text)
{
    constexpr std::string_view BLANKS = " \t\r\n\v\f";
    const size_t first = text.find_first_not_of(BLANKS);
    if (first == std::string_view::npos)
        return {};
    // At least one character isn't blank here, so the second search finds a place too. For " ab "
    // the first is 1 and the last 2, which gives a length of 2.
    return text.substr(first, text.find_last_not_of(BLANKS) - first + 1);
}

std::string ToLower(std::string_view text)
{
    return Mapped(text, LowerAscii);
}

std::string ToUpper(std::string_view text)
{
    return Mapped(text, UpperAscii);
}

bool EqualsNoCase(std::string_view a, std::string_view b)
{
    return std::ranges::equal(a, b, {}, LowerAscii, LowerAscii);
}

std::u16string ToUtf16(std::string_view text)
{
    const auto units =
        icu::UnicodeString::fromUTF8(icu::StringPiece(text.data(), static_cast<int>(text.size())));
    // Copied, because the buffer belongs to `units` and ends with it.
    return std::u16string(units.getBuffer(), static_cast<size_t>(units.length()));
}

std::string ToUtf8(std::u16string_view text)
{
    std::string result;
    // The `false` says that no zero need follow the text. ICU reads the caller's characters in
    // place here, which holds because the temporary ends before the function returns.
    icu::UnicodeString(false, text.data(), static_cast<int>(text.size())).toUTF8String(result);
    return result;
}

size_t Utf16Length(std::string_view text)
{
    // A character beyond U+FFFF counts as two: an emoji of four bytes gives 2.
    return ToUtf16(text).size();
}

std::string_view UnicodeCategory(char32_t character)
{
    // In the order of ICU's category numbers.
    static constexpr std::array<std::string_view, U_CHAR_CATEGORY_COUNT> NAMES{
        "Cn", "Lu", "Ll", "Lt", "Lm", "Lo", "Mn", "Me", "Mc", "Nd", "Nl", "No", "Zs", "Zl", "Zp",
        "Cc", "Cf", "Co", "Cs", "Pd", "Ps", "Pe", "Pc", "Po", "Sm", "Sc", "Sk", "So", "Pi", "Pf"};
    // ICU's number is the index: 'A' has category 1, which gives "Lu".
    return NAMES[static_cast<size_t>(u_charType(static_cast<UChar32>(character)))];
}
}
