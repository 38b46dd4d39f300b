// What a player has won reaches him, whenever he plays.
#include "server/records/mail/EMessageType.h"
#include "standin/server/books/Calendar.h"
#include "tests/standin/server/ServerTest.h"

#include <set>

namespace
{
using standin::Moment;
using standin::Calendar::Event;

constexpr int LEAGUE = 1;
constexpr int LEAGUE_REWARD = 4;
constexpr int STAR_COLLECTOR = 101;
constexpr int64_t FIRST_STAR_PRIZE = 150;
constexpr int64_t FIRST_LEAGUE_PRIZE = 500;

class PrizesTest : public ServerTest
{
protected:
    int64_t Now() const { return static_cast<int64_t>(platform::PhoneTime::Now().Utc().UnixMilliseconds()); }
    void PassTo(const char* momentInSeoul)
    {
        const auto moment = platform::DateTime::Parse(momentInSeoul).value().UnixMilliseconds();
        Pass((moment - static_cast<double>(Moment::ZONE + Now())) / 1000);
    }
    std::optional<Event> Shown(int eventId) const
    {
        return standin::Calendar::Find(tables, {Now()}, eventId);
    }
    bool IsPlayed(const std::optional<Event>& event) const
    {
        return event && standin::Calendar::IsPlayed(*event, {Now()});
    }

    // ---- What the game does for him

    JsonNode Stars(Caller& caller, const std::string& call)
    {
        return caller.Call("starcollector/" + call, {{"season", "0"}, {"group_id", "1"}, {"rank", "1"}});
    }
    JsonNode League(const std::string& call, int64_t season)
    {
        return phone.Call("topleague" + call, {{"season", std::to_string(season)}, {"rank", "1"}});
    }
    int64_t CoinsFrom(const JsonNode& answer) const
    {
        int64_t coins = 0;
        for (const JsonNode& reward : answer["reward_list"].Items())
            coins += CoinsIn(reward["item_ids"].Text());
        return coins;
    }
    static int64_t CoinsIn(const std::string& goods)
    {
        return goods.starts_with("1:0:") ? std::stoll(goods.substr(4)) : 0;
    }
    std::vector<std::string> Letters() const
    {
        std::vector<std::string> letters;
        for (const Player::Mail& mail : Books().mail)
            if (mail.kind == game::EEventMessageType::PRIZES)
                letters.push_back(mail.goods);
        return letters;
    }
};

// ---- Whoever comes now and then, and always leads

struct Habit
{
    const char* name;
    std::vector<int> hours;       // In Seoul, so that they stand for the evenings of other places, too.
    std::string days = "MTWTFSS"; // A dash is a day without a visit.
    int everyWeeks = 1;
};

void PrintTo(const Habit& habit, std::ostream* out)
{
    *out << habit.name;
}

class WinnerWhoPlays : public PrizesTest, public testing::WithParamInterface<Habit>
{
protected:
    void Arrive()
    {
        phone.Call("init", {{"platform_id", phone.pid}});
        for (const std::string& goods : Letters())
            _coins += CoinsIn(goods);
        Change([](Player& player) { player.mail.clear(); });
    }
    void TakePrizes()
    {
        if (Shown(STAR_COLLECTOR))
        {
            Stars(phone, "get");
            const Player::StarRace race = Books().starRace;
            if (race.joined != 0 && race.rewarded == 0 && !IsPlayed(Shown(STAR_COLLECTOR)))
                _coins += CoinsFrom(Stars(phone, "reward"));
        }
        const auto league = Shown(LEAGUE);
        const auto reward = Shown(LEAGUE_REWARD);
        const bool isShown = (league && !IsPlayed(league) && league->event_val1 == _season) ||
                             (reward && reward->event_val1 == _season);
        if (isShown && Books().topLeague.rewarded == 0)
            _coins += CoinsFrom(League("/reward", _season));
    }
    void Win()
    {
        if (IsPlayed(Shown(STAR_COLLECTOR)))
        {
            Stars(phone, "get");
            Change([](Player& player) { player.starRace.stars = 500; });
            _races.insert(Shown(STAR_COLLECTOR)->start);
        }
        if (const auto league = Shown(LEAGUE); IsPlayed(league))
        {
            _season = league->event_val1;
            League("", _season);
            Change([](Player& player) { player.topLeague.trophies = 500; });
            _seasons.insert(_season);
        }
    }
    int64_t Won() const
    {
        return std::ssize(_races) * FIRST_STAR_PRIZE + std::ssize(_seasons) * FIRST_LEAGUE_PRIZE;
    }
    int64_t Got() const { return _coins; }

private:
    int64_t _season = 0;
    int64_t _coins = 0;
    std::set<std::string> _races;
    std::set<int64_t> _seasons;
};

TEST_P(WinnerWhoPlays, GetsAllThatHeHasWonAndEachOnce)
{
    constexpr int WEEKS = 4;
    const Habit& habit = GetParam();
    PassTo("2026-03-02 00:00");
    Change([](Player& player) { player.SkipTo(61); });
    const int64_t monday = Now();
    for (int day = 0; day < WEEKS * 7; ++day)
    {
        if (habit.days[day % 7] == '-' || day / 7 % habit.everyWeeks != 0)
            continue;
        for (const int hour : habit.hours)
        {
            Pass(static_cast<double>(monday + day * Moment::DAY + hour * Moment::HOUR - Now()) / 1000);
            Arrive();
            TakePrizes();
            Win();
        }
    }
    Pass(14 * DAY);
    Arrive();
    EXPECT_GE(Won(), 2 * FIRST_LEAGUE_PRIZE);
    EXPECT_EQ(Got(), Won());
}

INSTANTIATE_TEST_SUITE_P(
    Habits, WinnerWhoPlays,
    testing::Values(Habit{"EachNight", {0}}, Habit{"EachMorning", {6}}, Habit{"EachForenoon", {10}},
                    Habit{"EachNoon", {12}}, Habit{"EachAfternoon", {15}}, Habit{"EachEvening", {21}},
                    Habit{"OnWeekdays", {8, 20}, "MTWTF--"}, Habit{"AtWeekends", {14}, "-----SS"},
                    Habit{"OnTuesdays", {9}, "-T-----"}, Habit{"OnWednesdays", {11}, "--W----"},
                    Habit{"OnceInTwoWeeks", {19}, "----F--", 2}),
    [](const auto& info) { return std::string(info.param.name); });

// ---- By mail

TEST_F(PrizesTest, OfTwoWhoRaceOnlyOneIsPaidAsFirstThoughHeRacesAnewMeanwhile)
{
    Caller other{server.Url(), "other phone"};
    other.SignIn("QEL_GUEST", "other");
    PassTo("2026-03-02 12:00");
    for (Caller* caller : {&phone, &other})
    {
        server.ChangeBooks(std::stoll(caller->userId), [](Player& player) { player.SkipTo(30); });
        Stars(*caller, "get");
    }
    Change([](Player& player) { player.starRace.stars = 400; });
    server.ChangeBooks(std::stoll(other.userId), [](Player& player) { player.starRace.stars = 500; });
    PassTo("2026-03-04 20:00");
    EXPECT_EQ(CoinsFrom(Stars(other, "reward")), FIRST_STAR_PRIZE);
    PassTo("2026-03-05 11:00");
    Stars(other, "get");

    PassTo("2026-03-12 11:00");
    EXPECT_EQ(ErrorOf(Stars(phone, "reward")), Refusal::ALREADY_RECEIVED) << "it is too late";
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), testing::ElementsAre("1:0:100"));
    phone.Call("message/stat");
    EXPECT_EQ(Letters().size(), 1);
}

TEST_F(PrizesTest, WhatAnEventHasPromisedComesAfterItsEnd)
{
    PassTo("2026-03-03 12:00");
    Change(
        [](Player& player)
        {
            player.SkipTo(30);
            player.eventClaims["10001"] = {.turn = "2026-03-03 10:00:00", .level = 20};
            player.eventClaims["10003"] = {.turn = "2026-03-02 10:00:00", .level = 15};
            player.items["20002"].count = 60;
        });
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), testing::IsEmpty()) << "he can still claim it";
    PassTo("2026-03-12 12:00");
    phone.Call("message/stat");
    const auto both = testing::ElementsAre("3:8001:30,3:3001:1,3:3002:1,3:3003:1");
    EXPECT_THAT(Letters(), both);
    Change([](Player& player) { player.SkipTo(40); });
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), both) << "what he clears later is for the next turn";
    EXPECT_EQ(ErrorOf(phone.Call("aopen/reward", {{"event_id", "10001"}, {"reward_level", "50"}})),
              Refusal::BAD_REQUEST)
        << "the next contest";
}

TEST_F(PrizesTest, AFullLeagueChestOutlivesItsDay)
{
    phone.Call("royal/chest");
    Change([](Player& player) { player.leagueChests["silver"].matches = 3; });
    Pass(DAY);
    EXPECT_EQ(ErrorOf(phone.Call("royal/reward/chest", {{"type", "silver"}})), Refusal::ALREADY_RECEIVED);
    EXPECT_EQ(phone.Call("royal/chest")["royal_chest_set"]["silver"]["count"].Int(), 0);
    EXPECT_THAT(Letters(), testing::ElementsAre("1:0:30"));
}
}
