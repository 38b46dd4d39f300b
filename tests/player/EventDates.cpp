/*
 * Works out how many seconds the phone's clock has to go to dates of the server's calendar. Now
 * turns the clock's ticks into the server's moment, and SecondsTo measures from there.
 */
#include "tests/player/EventDates.h"

#include "standin/server/books/Calendar.h"

#include <cstdlib>
#include <random>
#include <set>

namespace player
{
using platform::DateTime;
using standin::Moment;

namespace
{
Moment Now(const platform::ManualClock& clock)
{
    return {static_cast<int64_t>(DateTime::FromTicks(clock.utcTicks).UnixMilliseconds())};
}

// The dates are written in local time, so now is made local before the two are subtracted. A date
// that has passed gives a negative number.
double SecondsTo(const std::string& date, const platform::ManualClock& clock)
{
    const Moment now = Now(clock);
    return (DateTime::Parse(date).value() - now.Local(now.time)).TotalSeconds();
}
}

double EventDates::UntilGone(int eventId, const platform::ManualClock& clock)
{
    return SecondsTo(standin::Calendar::Get(standin::Tables(), Now(clock), eventId).ui_out, clock);
}

double EventDates::UntilNearOne(const platform::ManualClock& clock, uint64_t seed)
{
    constexpr double NEAR = 60;
    if (const char* others = std::getenv("DATES"))
        seed += std::strtoull(others, nullptr, 10);
    std::set<double> dates;
    const platform::JsonNode table = standin::Calendar::Table(standin::Tables(), Now(clock));
    for (const platform::JsonNode& row : table["data"].Items())
    {
        for (const char* column : {"start", "end", "ui_out"})
            dates.insert(SecondsTo(row[column].Text(), clock));
    }
    dates.erase(dates.begin(), dates.lower_bound(NEAR));
    // Dates less than a minute away are gone by now, so the result can't be negative: 90 seconds
    // become something between 30 and 90. Among five dates, seed 7 takes the third.
    const double date = *std::next(dates.begin(), static_cast<int64_t>(seed % dates.size()));
    std::mt19937_64 dice(seed);
    return date - std::uniform_real_distribution(0.0, NEAR)(dice);
}
}
