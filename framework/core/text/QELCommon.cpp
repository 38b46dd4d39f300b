/*
 * Works with dates, the device's identifier, tables of keys and values, and short texts.
 * PassedResetTime builds a date as text and has GetParseDate read it, which remembers each result.
 * Truncate and StringCut convert to UTF-16 to count and share FirstUnits for the cut. The device
 * identifier is shared state: SetDeviceUniqueIdentifier has to run before DeviceUniqueIdentifier
 * can give it.
 */
#include "framework/core/text/QELCommon.h"

#include "framework/core/log/SDebug.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Format.h"
#include "platform/data/Numbers.h"
#include "platform/data/Text.h"
#include "platform/scene/Global.h"

#include <regex>

namespace game
{
using platform::DateTime;
using platform::IsDigit;

namespace
{
constinit platform::Global<std::string> deviceId;

// The first so many UTF-16 units; a character of two units is not torn apart.
std::string FirstUnits(const std::u16string& text, int count)
{
    // A negative count is taken as 0 and one beyond the end as the whole text.
    size_t end = std::clamp<size_t>(std::max(count, 0), 0, text.size());
    // 0xDC00 to 0xDFFF are second halves of a pair. If the cut falls before one, the first half is
    // dropped too: of "a😀", three units, a count of 2 leaves "a".
    const bool splitsPair = end > 0 && end < text.size() && (text[end] & 0xFC00) == 0xDC00;
    return platform::ToUtf8(std::u16string_view(text).substr(0, end - splitsPair));
}
}

DateTime QELCommon::GetParseDate(const std::string& text)
{
    static std::map<std::string, DateTime> parseDate;
    if (const auto known = parseDate.find(text); known != parseDate.end())
        return known->second;
    const auto date = DateTime::Parse(text);
    // Throwing before the map is written keeps unreadable texts out of it.
    if (!date)
        throw std::invalid_argument("\"" + text + "\" is no date");
    return parseDate[text] = *date;
}

bool QELCommon::PassedResetTime(const DateTime& current, const DateTime& latest, std::string_view resetTime)
{
    DateTime reset = GetParseDate(
        platform::Format("{0}-{1}-{2} {3}", latest.Year(), latest.Month(), latest.Day(), resetTime));
    // The reset must lie after the latest time. With a reset at 05:00, a latest time of 06:00 on
    // the 1st, or 05:00 exactly, gives 05:00 on the 2nd; 04:00 on the 1st gives 05:00 the same
    // day.
    if (reset <= latest)
        reset = reset + platform::TimeSpan::FromDays(1);
    return current >= reset;
}

bool QELCommon::CheckEnableDate(const DateTime& current, const DateTime& start, const DateTime& end)
{
    // Both ends belong to the range.
    return start <= current && current <= end;
}

DateTime QELCommon::ConvertToLocalTime(const DateTime& utcTime)
{
    return utcTime + platform::TimeSpan::FromHours(timeZone);
}

DateTime QELCommon::ConvertToUTCTime(const DateTime& localTime)
{
    return localTime - platform::TimeSpan::FromHours(timeZone);
}

const std::string& QELCommon::DeviceUniqueIdentifier()
{
    return *deviceId;
}

void QELCommon::SetDeviceUniqueIdentifier(std::string id)
{
    *deviceId = std::move(id);
    SDebug::Log("[Morvelant] DEVICE_ID: " + *deviceId);
}

HashtablePtr QELCommon::HashOf(std::vector<std::any> keysAndValues)
{
    if (keysAndValues.size() % 2 != 0)
    {
        platform::Log::Error("Hash requires an even number of arguments!");
        return nullptr;
    }
    auto table = std::make_shared<Hashtable>();
    // Keys stand at the even places and must be std::string, or any_cast throws std::bad_any_cast.
    // The value behind each is moved out, which is why the vector is taken by value.
    for (size_t i = 0; i < keysAndValues.size(); i += 2)
        table->Set(std::any_cast<const std::string&>(keysAndValues[i]), std::move(keysAndValues[i + 1]));
    return table;
}

std::string QELCommon::ListToString(const std::vector<std::string>& texts)
{
    return QelExtensionMethod::Join(texts, ",");
}

std::string QELCommon::Truncate(std::string_view text, int start, int length)
{
    const std::u16string units = platform::ToUtf16(text);
    const bool fits = start + length >= std::ssize(units);
    // The two dots come on top of the units kept: "abcdef" with start 0 and length 4 becomes
    // "abc..".
    return fits ? std::string(text) : FirstUnits(units, length - 1) + "..";
}

std::string QELCommon::StringCut(std::string_view text, int limit, std::string_view replacement)
{
    const std::u16string units = platform::ToUtf16(text);
    return std::ssize(units) < limit ? std::string(text) : FirstUnits(units, limit) += replacement;
}

bool QELCommon::ExtractItemID(std::string_view text, int32_t& type, int32_t& item, int64_t& count)
{
    static const std::regex ITEM("([0-9]+):([0-9]+):([0-9]+)");
    std::cmatch match;
    const bool found = std::regex_search(text.data(), text.data() + text.size(), match, ITEM);
    // Group 0 would be the whole match, so the numbers start at 1: "x12:345:6" gives type 12, item
    // 345 and count 6.
    type = found ? QelExtensionMethod::ToInt(match.str(1)) : 0;
    item = found ? QelExtensionMethod::ToInt(match.str(2)) : 0;
    count = found ? QelExtensionMethod::ToLong(match.str(3)) : 0;
    return found;
}

void QELCommon::SeperatePriceString(std::string_view price, std::string& symbol, std::string& number,
                                    bool& symbolFirst)
{
    symbol.clear();
    number.clear();
    // Judged by the first byte alone, so a price that starts with a blank also counts as symbol
    // first.
    symbolFirst = price.empty() || !IsDigit(price.front());
    for (const char c : price)
    {
        if (IsDigit(c) || c == ',' || c == '.')
            number += c;
        else if (c != ' ')
            symbol += c;
    }
}
}
