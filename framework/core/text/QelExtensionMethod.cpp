/*
 * Turns loosely written text into values and trims or joins it for use elsewhere. The number
 * readers share NumberOrZero, so text that can't be parsed becomes zero instead of an error. The
 * market and country checks share HoldsOrAll, and IsNullOrEmpty decides what counts as no text,
 * here and in the Korean and version code.
 */
#include "framework/core/text/QelExtensionMethod.h"

#include "platform/data/Numbers.h"
#include "platform/data/Text.h"

#include <regex>

namespace game
{
namespace
{
template <class T>
T NumberOrZero(std::string_view text)
{
    return platform::ParseNumber<T>(text).value_or(T{});
}

bool HoldsOrAll(const std::set<std::string>& names, const std::string& name)
{
    return names.contains("all") || names.contains("ALL") || names.contains(name);
}
}

bool QelExtensionMethod::IsNullOrEmpty(std::string_view text)
{
    return text.empty() || platform::EqualsNoCase(text, "null") || platform::EqualsNoCase(text, "none");
}

int32_t QelExtensionMethod::ToInt(std::string_view text)
{
    return NumberOrZero<int32_t>(text);
}

int64_t QelExtensionMethod::ToLong(std::string_view text)
{
    return NumberOrZero<int64_t>(text);
}

float QelExtensionMethod::ToFloat(std::string_view text)
{
    return NumberOrZero<float>(text);
}

double QelExtensionMethod::ToDouble(std::string_view text)
{
    return NumberOrZero<double>(text);
}

uint8_t QelExtensionMethod::ToByte(std::string_view text)
{
    return NumberOrZero<uint8_t>(text);
}

bool QelExtensionMethod::ToBool(std::string_view text)
{
    return platform::ParseBool(text).value_or(false);
}

std::string QelExtensionMethod::Join(const std::vector<std::string>& texts, std::string_view delimiter)
{
    std::string joined;
    for (const std::string& text : texts)
    {
        // Compares addresses, not contents, so a later text equal to the first still gets its
        // delimiter.
        if (&text != &texts.front())
            joined += delimiter;
        joined += text;
    }
    return joined;
}

// Walks the UTF-8 text one character at a time and adds up widths. With limit 4, "가나다" reaches 2,
// 4, then 6, so it is cut after "가나". The ellipsis comes on top of the limit.
std::string QelExtensionMethod::ToShortStr(std::string_view text, int limit, std::string_view ellipsis)
{
    if (IsNullOrEmpty(text))
        return {};
    int width = 0;
    for (size_t place = 0; place < text.size();)
    {
        const size_t start = place;
        // Bytes of the form 10xxxxxx continue a character, so the cut never falls before one of
        // them. Stepping first guarantees progress on each round.
        do
            ++place;
        while (place < text.size() && (text[place] & 0xC0) == 0x80);

        const size_t size = place - start;
        width += size == 1 ? 1 : size == 4 ? 4 : 2; // Characters of four bytes are two UTF-16 units.
        if (width > limit)
            return std::string(text.substr(0, start)) += ellipsis;
    }
    return std::string(text);
}

std::string QelExtensionMethod::ParseOSVersion(std::string_view description)
{
    // For "iOS 17.2" the last other character is the blank at 3, so the version starts at 4. If
    // there is no other character, npos + 1 wraps to 0 and the whole text is taken.
    const size_t end = description.find_last_not_of("0123456789.") + 1;
    if (end < description.size())
        return std::string(description.substr(end));

    // Reached when the text is empty or ends in something other than a digit or dot. Being static,
    // the pattern is compiled just once.
    static const std::regex THREE_NUMBERS("[0-9]+\\.[0-9]+\\.[0-9]+");
    std::cmatch match;
    const bool found = std::regex_search(description.begin(), description.end(), match, THREE_NUMBERS);
    return found ? match.str() : "";
}

bool QelExtensionMethod::CheckMarket(const std::set<std::string>& markets, const std::string& market)
{
    return HoldsOrAll(markets, market);
}

bool QelExtensionMethod::CheckCountry(const std::set<std::string>& countries, const std::string& country)
{
    return HoldsOrAll(countries, country);
}
}
