/*
 * Carries the server's time forward between its answers and writes times as text.
 * SetServerTimeStamp and OnServerTmChanged belong together: the first stores the stamp, the second
 * notes both device clocks at that moment. GetUtcNow adds what has passed since to the stamp, all
 * through the one ServerClock that Told returns.
 */
#include "xpromo/helpers/TimeManager.h"

#include "platform/data/Format.h"
#include "platform/scene/Global.h"
#include "platform/time/Clock.h"
#include "platform/time/PhoneTime.h"

#include <algorithm>
#include <cmath>

using platform::DateTime;

namespace game::CrossPromotion::TimeManager
{
namespace
{
constexpr int MINUTE = 60;
constexpr int HOUR = 60 * MINUTE;
constexpr int DAY = 24 * HOUR;
constexpr int SERVER_OFFSET_HOURS = 9;

// The last answer that told the time, and when it came by the device's two clocks.
struct ServerClock
{
    double stm = 0;
    DateTime tm;
    double passed = 0;
};

ServerClock& Told()
{
    static platform::Global<ServerClock> clock;
    return *clock;
}
}

bool IsInCalendar(double milliseconds)
{
    // Both limits are excluded, so 0 is refused, and so is NaN, for which either comparison fails.
    return milliseconds > 0 && milliseconds < DateTime(9999, 1, 1).UnixMilliseconds();
}

void SetServerTimeStamp(double milliseconds)
{
    Told().stm = milliseconds;
}

void OnServerTmChanged()
{
    Told().tm = platform::PhoneTime::Now().Utc();
    Told().passed = platform::Clock::Current().Seconds();
}

DateTime GetUtcNow()
{
    const ServerClock& told = Told();
    const DateTime now = platform::PhoneTime::Now().Utc();
    // A stamp of 0 means that no answer has come.
    if (told.stm == 0)
        return now;
    // The smaller of the two spans counts. If the date is set an hour ahead while 10 seconds pass,
    // byDate is 3,610,000 and bySeconds 10,000, so 10,000 is added. A date set back gives 0, not a
    // negative span.
    const double byDate = std::max((now - told.tm).TotalMilliseconds(), 0.0);
    const double bySeconds = std::max((platform::Clock::Current().Seconds() - told.passed) * 1000, 0.0);
    return GetTimeFromUnixTimeStamp(told.stm + std::min(byDate, bySeconds));
}

DateTime GetServerLocalNow()
{
    return GetUtcNow() + platform::TimeSpan::FromHours(SERVER_OFFSET_HOURS);
}

DateTime GetTimeFromUnixTimeStamp(double milliseconds)
{
    return DateTime::FromUnixMilliseconds(milliseconds, DateTime::Kind::UTC);
}

double GetUnixTimeStampNow()
{
    return std::floor(GetUtcNow().UnixMilliseconds());
}

DateTime GetNow()
{
    return platform::PhoneTime::Now().Calendar();
}

std::string GetNowString()
{
    return GetNow().ToText();
}

std::string GetNowDateString()
{
    return GetNow().ToText("yyyy-MM-dd");
}

std::string GetTimeString(int totalSec)
{
    if (totalSec < 0)
        return "00:00:00";
    // Hours aren't cut at a day: 93,725 seconds are 26 hours, and the remaining 125 make 02:05.
    return platform::Format("{0:00}:{1:00}:{2:00}", totalSec / HOUR, totalSec % HOUR / MINUTE,
                            totalSec % MINUTE);
}

std::string GetTimeStringMmSs(int totalSec)
{
    if (totalSec < 0)
        return "00:00";
    return platform::Format("{0:00}:{1:00}", totalSec % HOUR / MINUTE, totalSec % MINUTE);
}

std::string GetTimeString2(int totalSec, int count)
{
    std::string text;
    const auto append = [&](int number, std::string_view marker)
    {
        // A part of zero is skipped without using up count, because the number is tested first.
        // For 86,405 seconds and a count of 2, the day and the 5 seconds are written.
        if (number > 0 && count-- > 0)
            text += platform::Format("{0}{1} ", number, marker);
    };
    append(totalSec / DAY, "TIME_DAY");
    append(totalSec % DAY / HOUR, "TIME_HOUR2");
    append(totalSec % HOUR / MINUTE, "TIME_MIN");
    append(totalSec % MINUTE, "TIME_SEC");
    return text;
}
}
