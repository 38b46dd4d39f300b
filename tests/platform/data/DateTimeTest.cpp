/*
 * Checks dates and spans of time: their arithmetic, their limits, and their way to text and back.
 * Building or computing an impossible date throws, whereas parsing one gives none, so text from
 * outside needs no exception handling. Exact parsing follows a pattern to the letter, and lenient
 * parsing takes several common forms.
 */
#include "platform/data/DateTime.h"
#include "platform/time/Clock.h"

using namespace platform;

TEST(DateTime, PartsAndArithmetic)
{
    const DateTime date(2024, 2, 28, 23, 59, 59, 999);
    // 36 hours on, across the leap day: the 28th becomes the 29th at the same time, and twelve
    // hours more lead to March 1, a Friday, with Sunday as 0.
    const DateTime later = date + TimeSpan::FromDays(1.5);
    EXPECT_EQ(later.ToText("yyyy-M-d H:m:s.fff"), "2024-3-1 11:59:59.999");
    EXPECT_EQ(later.DayOfWeek(), 5);
    EXPECT_EQ(later.Date(), DateTime(2024, 3, 1));
    EXPECT_EQ((later - date).TotalHours(), 36);
    // The parts of a negative span are cut towards zero and both keep the sign: -36 hours are -1
    // day and -12 hours, not -2 days and 12.
    EXPECT_EQ((date - later).Days(), -1);
    EXPECT_EQ((date - later).Hours(), -12);
    EXPECT_EQ(DateTime(1, 1, 1), DateTime::MIN);
    EXPECT_EQ(DateTime(9999, 12, 31) + TimeSpan{TimeSpan::TICKS_PER_DAY - 1}, DateTime::MAX);
}

TEST(DateTime, RefusesWhatIsNoDate)
{
    EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
    EXPECT_THROW(DateTime(2023, 1, 1, 24), std::out_of_range);
    EXPECT_THROW(DateTime::MAX + TimeSpan{1}, std::out_of_range);
    EXPECT_THROW(DateTime::MIN - TimeSpan::MAX, std::out_of_range);
    EXPECT_THROW(DateTime::FromUnixMilliseconds(1e300), std::out_of_range);
    // Negating the least span gives the greatest one instead of overflowing.
    EXPECT_EQ(-TimeSpan::MIN, TimeSpan::MAX);
}

TEST(DateTime, UnixTimes)
{
    const DateTime date = DateTime::FromUnixMilliseconds(1600000000123);
    EXPECT_EQ(date, DateTime(2020, 9, 13, 12, 26, 40, 123));
    EXPECT_EQ(date.UnixMilliseconds(), 1600000000123);
    EXPECT_EQ(DateTime::FromUnixSeconds(-1), DateTime(1969, 12, 31, 23, 59, 59));
}

TEST(DateTime, ExactPatterns)
{
    // With 120 milliseconds even the pattern with two places of a second loses nothing, so the
    // comparison can be exact.
    const DateTime date(2021, 3, 5, 14, 7, 9, 120);
    for (const char* pattern : {"yyyyMMddHHmmssfff", "yyyy.MM.dd  HH:mm:ss.ff", "yy-M-d H:m:s.fff",
                                "'on' yyyy-MM-dd HH':'mm':'ss,fffffff"})
        EXPECT_EQ(DateTime::ParseExact(date.ToText(pattern), pattern), date) << pattern;
    EXPECT_EQ(date.ToText("'day' yyyyMMdd"), "day 20210305");
    // MM wants two digits, and neither a space too many nor a missing day is forgiven.
    for (const char* text : {"2021-3-05", "2021-13-05", "2021-03-05 ", "2021-03", ""})
        EXPECT_EQ(DateTime::ParseExact(text, "yyyy-MM-dd"), std::nullopt) << text;
}

TEST(DateTime, LenientParsing)
{
    const DateTime morning(2021, 3, 5, 10);
    // The separators may be of three kinds but not mixed, and a time needs its minutes. Places
    // beyond the seventh are dropped, as a tick is a ten-millionth of a second. An offset is taken
    // off to reach UTC: 10:00 at +09:00 is 01:00. The last two would leave the years 1 to 9999 by
    // that, which gives none and doesn't throw.
    const std::vector<std::pair<const char*, std::optional<DateTime>>> cases{
        {"2021-3-5 10:00:00", morning},
        {" 2021-03-05 10:00 ", morning},
        {"2021/03/05  10:0:0.0", morning},
        {"2021.3.5", DateTime(2021, 3, 5)},
        {"2021-03-05T10:00:00.1234567890Z", morning + TimeSpan{1234567}},
        {"2021-03-05T10:00:00+09:00", DateTime(2021, 3, 5, 1)},
        {"2021-03-05 10:00:00-0130", DateTime(2021, 3, 5, 11, 30)},
        {"2021-02-30", std::nullopt},
        {"2021-03/05", std::nullopt},
        {"2021-03-05 25:00:00", std::nullopt},
        {"2021-03-05 10", std::nullopt},
        {"2021-03-05 10:00:00 x", std::nullopt},
        {"null", std::nullopt},
        {"", std::nullopt},
        {"0001-01-01T00:00+09", std::nullopt},
        {"9999-12-31T23:59-01", std::nullopt},
    };
    for (const auto& [text, date] : cases)
        EXPECT_EQ(DateTime::Parse(text), date) << text;
    EXPECT_EQ(DateTime::Parse("2021-03-05 10:00Z")->GetKind(), DateTime::Kind::UTC);
}
