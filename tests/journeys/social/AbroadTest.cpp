// The same days on phones that lie elsewhere on Earth, or whose clock is wrong.
#include "tests/journeys/social/FounderJourney.h"

namespace
{
constexpr double MINUTE = 60;
constexpr double DAY = 86'400;

struct Place
{
    const char* name;
    const char* zone;
    const char* utc;
    // Seconds by which the phone's clock is off, negative when it is slow: -300 for five minutes.
    double wrongBy = 0;

    // GoogleTest finds this by the argument's type and prints the name instead of the raw bytes.
    friend void PrintTo(const Place& place, std::ostream* out) { *out << place.name; }
};
// The names become parts of test names, so they must be unique and made of letters, digits or
// underscores. The times are UTC: 01:30 on the 8th is 20:30 on the 7th in New York.
constexpr Place PLACES[]{
    {"NewYorkInTheEvening", player::NEW_YORK, "2026-01-08 01:30"},
    {"Honolulu", player::HONOLULU, "2026-01-08 06:00"},
    {"LondonInSummer", player::LONDON, "2026-07-08 19:00"},
    {"FiveMinutesSlow", player::SEOUL, "2026-01-08 12:00", -5 * MINUTE},
    {"FiveMinutesFast", player::SEOUL, "2026-01-08 12:00", 5 * MINUTE},
    {"ADayBehind", player::SEOUL, "2026-01-08 12:00", -DAY},
    {"ADayAhead", player::SEOUL, "2026-01-08 12:00", DAY},
};

// A player who has just founded his guild.
class Abroad : public FounderJourney, public testing::WithParamInterface<Place>
{
protected:
    Abroad()
    {
        // Zone, date and error are set before the guild is founded, so that the founding already
        // happens under them.
        clock->SetZone(GetParam().zone);
        clock->SetDate(GetParam().utc);
        clock->wrongBy = GetParam().wrongBy;
        FoundGuild();
    }

    void Attend()
    {
        player.Tap("FamButtom").Wait(2).Tap("MyTeamTab/Off").Tap("BTN_Attend");
        player.WaitForPopup("PopupFamilyAttendConfirm").Tap("BTN_Confirm").WaitForPopup("");
    }
};

TEST_P(Abroad, EachDayOfTheServerBringsWhatItOwesHim)
{
    for (int day = 1; day <= 2; ++day)
    {
        // A day passes before the first attendance too, because nobody can attend on the day he
        // founds his guild.
        player.LetHoursPass(24).FindWayHome();
        Attend();
        // Contribution adds up, 10 after the first pass and 20 after the second, while the coins
        // are noted afresh in each.
        EXPECT_EQ(Books().contribution, 10 * day);
        const int64_t coins = Books().coins;
        player.TakeFreeCoins();
        EXPECT_EQ(Books().coins, coins + 10);
    }
}

TEST_P(Abroad, HisWordsStandInTheChatInTheirOrder)
{
    player.Type("INPUT_inputField", "Hello, nuts!").WaitFor("Hello, nuts!");
    player.Tap("BTN_HeartRequest").WaitFor("0/5").Wait(2);
    player.Type("INPUT_inputField", "Please!").WaitFor("Please!").Tap("HomeButton").Wait(1);
    player.Tap("FamButtom");
    AwaitChat();
    // Waits first, because front() on an empty result is undefined. Height grows upwards, so the
    // earlier line has the greater value.
    const auto heightOf = [&](const char* words)
    {
        player.WaitFor(words);
        return player::Sight::Find(words).front()->WorldPosition().y;
    };
    EXPECT_GT(heightOf("Hello, nuts!"), heightOf("0/5"));
    EXPECT_GT(heightOf("0/5"), heightOf("Please!"));
}

INSTANTIATE_TEST_SUITE_P(Places, Abroad, testing::ValuesIn(PLACES),
                         [](const auto& place) { return std::string(place.param.name); });
}
