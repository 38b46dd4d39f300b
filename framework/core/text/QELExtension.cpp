/*
 * Measures, shortens and filters texts that players type, and reads loosely typed values from a
 * Hashtable. Lengths are UTF-16 units times a weight that WeightOf sets for the whole text;
 * CheckLength and QelShortStr share it with Exceeds, so they agree on what fits. OneLine tidies a
 * text before it has QelShortStr cut it.
 */
#include "framework/core/text/QELExtension.h"

#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Text.h"

namespace game
{
namespace
{
float WeightOf(std::u16string_view text)
{
    // One Korean character is enough to make the Latin letters of the same text weigh 1.5 as well.
    return std::ranges::any_of(text, QELCommon::IsKorean) ? QELExtension::KOR_STRING_LENGTH : 1;
}

bool Exceeds(float length, int limit)
{
    // Rounding to even decides the halves: three Korean characters are 4.5, become 4 and fit a
    // limit of 4, while five are 7.5, become 8 and exceed 7.
    return std::nearbyint(length) > limit;
}

bool BreaksLine(char16_t c)
{
    const std::string_view kind = platform::UnicodeCategory(c);
    return kind == "Cc" || kind == "Zl" || kind == "Zp";
}

bool IsSpecial(char16_t c)
{
    const bool plain = (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9');
    // A single Korean letter is special here, though it counts as Korean in WeightOf.
    return !plain && !QELCommon::IsHangulSyllable(c);
}
}

bool QELExtension::CheckLength(std::string_view text, int limit)
{
    const std::u16string units = platform::ToUtf16(text);
    return units.empty() || !Exceeds(static_cast<float>(units.size()) * WeightOf(units), limit);
}

std::string QELExtension::QelShortStr(std::string_view text, int limit, std::string_view ellipsis)
{
    const std::u16string units = platform::ToUtf16(text);
    const float weight = WeightOf(units);
    size_t kept = 0;
    // The weight stays that of the full text. "가나다라" with limit 4 keeps three characters, since
    // four would be 6; the ellipsis is not counted.
    while (kept < units.size() && !Exceeds(static_cast<float>(kept + 1) * weight, limit))
        ++kept;
    if (kept == units.size())
        return std::string(text);

    // The return above ensures that kept is a valid index here. A cut between the halves of a pair
    // drops the first half as well.
    const bool splitsPair = kept > 0 && (units[kept] & 0xFC00) == 0xDC00;
    return platform::ToUtf8(std::u16string_view(units).substr(0, kept - splitsPair)) += ellipsis;
}

std::string QELExtension::OneLine(std::string_view text, int limit)
{
    std::u16string units = platform::ToUtf16(text);
    std::ranges::replace_if(units, BreaksLine, u' ');
    // Trimming after the replacement also removes line breaks at the ends, and before the cut, so
    // that they use up none of the limit.
    return QelShortStr(platform::Trim(platform::ToUtf8(units)), limit, "...");
}

bool QELExtension::CheckingSpecialText(std::string_view text)
{
    return std::ranges::any_of(platform::ToUtf16(text), IsSpecial);
}

std::string QELExtension::RemoveSpecialText(std::string_view text, std::string_view fallback)
{
    if (text.empty())
        return {};
    std::u16string units = platform::ToUtf16(text);
    std::erase_if(units, IsSpecial);
    std::string plain = platform::ToUtf8(units);
    return QelExtensionMethod::IsNullOrEmpty(plain) ? std::string(fallback) : plain;
}

bool QELExtension::CheckAsBoolean(const Hashtable& table, std::string_view key)
{
    // A real bool wins; otherwise a text is read, and a missing key or another kind of value is
    // false.
    if (const auto* value = table.Find<bool>(key))
        return *value;
    const auto* text = table.Find<std::string>(key);
    return text && QelExtensionMethod::ToBool(*text);
}

int32_t QELExtension::CheckAsInt(const Hashtable& table, std::string_view key)
{
    if (const auto* value = table.Find<int32_t>(key))
        return *value;
    const auto* text = table.Find<std::string>(key);
    return text ? QelExtensionMethod::ToInt(*text) : -1;
}
}
