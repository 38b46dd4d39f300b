// What a player has won reaches him, whenever he plays.
#include "server/records/mail/EMessageType.h"
#include "standin/server/books/Calendar.h"
#include "tests/server/statics/OwnPackage.h"
#include "tests/standin/server/ServerTest.h"

#include <filesystem>
#include <set>

namespace
{
using standin::Moment;
using standin::Calendar::Event;

// These numbers stand in the event_id column of the tables. The league has a second event,
// LEAGUE_REWARD, under which its prizes can be claimed as well.
constexpr int LEAGUE = 1;
constexpr int LEAGUE_REWARD = 4;
constexpr int STAR_COLLECTOR = 101;
// The coins for first place. A letter brings them as "1:0:150" and a claim as goods in its answer,
// so Won can multiply by this amount whichever way a prize has come.
constexpr int64_t FIRST_STAR_PRIZE = 150;
constexpr int64_t FIRST_LEAGUE_PRIZE = 500;

class PrizesTest : public ServerTest
{
protected:
    int64_t Now() const { return static_cast<int64_t>(platform::PhoneTime::Now().Utc().UnixMilliseconds()); }
    // The text is read as if it were UTC, so the zone is taken off to get the true instant:
    // midnight in Seoul on 2 March is 15:00 UTC on 1 March. Moments are in milliseconds and Pass
    // takes seconds, hence the division. A date before the phone's present time would give a
    // negative step, so each test names its dates in rising order.
    void PassTo(const char* momentInSeoul)
    {
        const auto moment = platform::DateTime::Parse(momentInSeoul).value().UnixMilliseconds();
        Pass((moment - static_cast<double>(Moment::ZONE + Now())) / 1000);
    }
    std::optional<Event> Shown(int eventId) const
    {
        return standin::Calendar::Find(tables, {Now()}, eventId);
    }
    // An event that isn't shown counts as not played. Win relies on this when it reads the
    // league's season right after the check.
    bool IsPlayed(const std::optional<Event>& event) const
    {
        return event && standin::Calendar::IsPlayed(*event, {Now()});
    }

    // ---- What the game does for him

    JsonNode Stars(Caller& caller, const std::string& call)
    {
        return caller.Call("starcollector/" + call, {{"season", "0"}, {"group_id", "1"}, {"rank", "1"}});
    }
    // The call is joined on without a slash: "" visits the league itself, "/group" and "/reward"
    // lead to its parts.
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
    // "1:0:150" gives 150, the number after the four characters that mark coins. Goods that begin
    // otherwise, such as "3:3001:1", count as 0, and of a list just the first number is read.
    static int64_t CoinsIn(const std::string& goods)
    {
        return goods.starts_with("1:0:") ? std::stoll(goods.substr(4)) : 0;
    }
    // Gives the goods of the prize letters in the order of the books and leaves other mail out. It
    // asks nothing of the server, so a test first makes a call on which the due letters are
    // written.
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
    // Becomes the last part of the test's name in googletest, so it has to be unique and made of
    // letters, digits or underscores.
    const char* name;
    std::vector<int> hours;       // In Seoul, so that they stand for the evenings of other places, too.
    // Starts with Monday, as the test's first day does. Whatever isn't a dash is a visit, so the
    // letters merely help the reader.
    std::string days = "MTWTFSS"; // A dash is a day without a visit.
    // With 2 he comes in weeks 0 and 2, counted from the start. It is a divisor, so it can't be 0.
    int everyWeeks = 1;
};

// googletest finds this function through the type of its argument, and then shows the habit's name
// in its messages in place of raw bytes.
void PrintTo(const Habit& habit, std::ostream* out)
{
    *out << habit.name;
}

// Keeps two accounts that must agree in the end: the races and seasons in which he was made the
// leader, and the coins that reached him by claim or by letter. A visit runs Arrive, TakePrizes
// and Win in this order, because Win overwrites the season which TakePrizes still has to claim.
class WinnerWhoPlays : public PrizesTest, public testing::WithParamInterface<Habit>
{
protected:
    void Arrive()
    {
        phone.Call("init", {{"platform_id", phone.pid}});
        for (const std::string& goods : Letters())
            _coins += CoinsIn(goods);
        // Otherwise the next visit would count the same letters again.
        Change([](Player& player) { player.mail.clear(); });
    }
    void TakePrizes()
    {
        if (Shown(STAR_COLLECTOR))
        {
            Stars(phone, "get");
            // Read after the call above, so that it is what the server holds for him now. He asks
            // for the prize if he has joined and isn't paid yet, and if the event is still shown
            // though its play is over. What he misses here is left to the letters.
            const Player::StarRace race = Books().starRace;
            if (race.joined != 0 && race.rewarded == 0 && !IsPlayed(Shown(STAR_COLLECTOR)))
                _coins += CoinsFrom(Stars(phone, "reward"));
        }
        const auto league = Shown(LEAGUE);
        const auto reward = Shown(LEAGUE_REWARD);
        // His last season can be claimed in two spans: while the league is still shown after play,
        // and while the reward event carries the same season number. Comparing the number keeps
        // him from asking for a season that he hasn't played.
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
            // Written into the books after the call that enters him, so that he leads without
            // playing any stages.
            Change([](Player& player) { player.starRace.stars = 500; });
            // He may come several times during one race. The set holds its start date once,
            // however often he visits.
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
    // Eight races and four seasons, for example, make 8 * 150 + 4 * 500 = 3200 coins.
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
        // OnceInTwoWeeks shows both conditions: day 4 is the Friday of week 0 and is kept, day 11
        // falls in week 1 and is skipped since 1 % 2 isn't 0, and day 18 is kept again.
        if (habit.days[day % 7] == '-' || day / 7 % habit.everyWeeks != 0)
            continue;
        for (const int hour : habit.hours)
        {
            // Reckoned from the first Monday and not from the last visit, so that small delays
            // can't add up: day 1 at hour 9 is 33 hours after it. The hours of a habit have to
            // rise, or the step would be negative.
            Pass(static_cast<double>(monday + day * Moment::DAY + hour * Moment::HOUR - Now()) / 1000);
            Arrive();
            TakePrizes();
            Win();
        }
    }
    // He claims nothing when he comes back after these two weeks, so what he hasn't fetched by now
    // can reach him by letter alone.
    Pass(14 * DAY);
    Arrive();
    // Without this a habit that never meets an event would pass, with 0 coins won and 0 coins got.
    EXPECT_GE(Won(), 2 * FIRST_LEAGUE_PRIZE);
    EXPECT_EQ(Got(), Won());
}

// The lambda at the end puts the habit into the test's name, which then ends in "/EachNight", for
// example.
INSTANTIATE_TEST_SUITE_P(
    Habits, WinnerWhoPlays,
    testing::Values(Habit{"EachNight", {0}}, Habit{"EachMorning", {6}}, Habit{"EachForenoon", {10}},
                    Habit{"EachNoon", {12}}, Habit{"EachAfternoon", {15}}, Habit{"EachEvening", {21}},
                    Habit{"OnWeekdays", {8, 20}, "MTWTF--"}, Habit{"AtWeekends", {14}, "-----SS"},
                    Habit{"OnTuesdays", {9}, "-T-----"}, Habit{"OnWednesdays", {11}, "--W----"},
                    Habit{"OnceInTwoWeeks", {19}, "----F--", 2}),
    [](const auto& info) { return std::string(info.param.name); });

// ---- Whoever plays a little

// He plays on the two evenings of each race, and comes for the letter with his prize.
TEST_F(PrizesTest, TwoStagesAnEveningWinAPrizeNowAndThenAndFourMostly)
{
    // Fourteen races three days apart take 42 days, or six whole weeks, so the second round starts
    // on a Monday evening like the first.
    constexpr int RACES = 14;
    constexpr double DAYS_TO_NEXT = 3;
    PassTo("2026-03-02 20:00");
    // Stars an evening, then the fewest and the most prizes allowed. Two stages with three stars
    // each make 6, four make 12.
    for (const auto& [starsAnEvening, least, most] : {std::tuple{6, 3, 9}, {12, 10, RACES}})
    {
        int64_t prizes = 0;
        for (int race = 0; race < RACES; ++race)
        {
            Stars(phone, "get");
            // Both evenings are entered at once, so a race is played with 12 stars in the first
            // round and with 24 in the second.
            Change([stars = 2 * starsAnEvening](Player& player) { player.starRace.stars = stars; });
            Pass(DAYS_TO_NEXT * DAY);
            phone.Call("message/stat");
            prizes += std::ssize(Letters());
            Change([](Player& player) { player.mail.clear(); });
        }
        EXPECT_GE(prizes, least) << starsAnEvening;
        EXPECT_LE(prizes, most) << starsAnEvening;
    }
}

// ---- By mail

// Meanwhile those who were far behind him have cleared all stages.
TEST_F(PrizesTest, ALetterBringsWhatHisPlaceHasPromisedWeeksAgo)
{
    constexpr int64_t FIRST_BEHIND = 13;
    constexpr int64_t LAST_BEHIND = 30;
    // Takes the goods from the event_reward table, so that the test needn't name amounts. The
    // first row that fits counts, and a place without a row gives an empty text.
    const auto goodsOf = [&](int eventId, const std::string& place)
    {
        for (const JsonNode& row : tables.All()["event_reward"]["data"].Items())
            if (row["event_id"].Int() == eventId && row["grade"].Text() == place)
                return row["reward_items1"].Text();
        return std::string();
    };
    PassTo("2026-03-03 12:00");
    Change([](Player& player) { player.SkipTo(61); });
    Stars(phone, "get");
    League("", 1);
    Change(
        [](Player& player)
        {
            // Far less than the 500 that put him first in other tests, so his place depends on how
            // the others do.
            player.starRace.stars = 44;
            player.topLeague.trophies = 22;
        });
    // This is 25 hours after he joined, the same span as UNTIL_RACES_ARE_OVER further down, so the
    // places are final.
    PassTo("2026-03-04 13:00");
    const JsonNode racers = Stars(phone, "group")["group_star_collector_info_set"];
    const JsonNode leaguers = League("/group", 1)["top_league_rank_info_list"];
    const auto me = std::ranges::find(leaguers.Items(), phone.userId,
                                      [](const JsonNode& one) { return one["user_id"].Text(); });
    // The star race tells his rank, while the league gives a list in order of place: at index 2 he
    // is third and "3" is looked up. Both are noted before the books of the others change.
    const std::vector<std::string> promised{
        goodsOf(STAR_COLLECTOR, racers[phone.userId]["rank"].Text()),
        goodsOf(LEAGUE, std::to_string(me - leaguers.Items().begin() + 1))};

    PassTo("2026-03-20 13:00");
    // No letter has been asked for yet. Were his place worked out from the books as they are after
    // this loop, these people could push him down and the goods would differ from those promised.
    for (int64_t person = FIRST_BEHIND; person <= LAST_BEHIND; ++person)
        server.ChangeBooks(person,
                           [this](Player& player)
                           {
                               player.SkipTo(61);
                               player.stageReached = Now();
                           });
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), testing::UnorderedElementsAreArray(promised));
}

TEST_F(PrizesTest, OlderBooksWhichDontKnowTheDatesOfHisRacesPayHim)
{
    PassTo("2026-03-03 12:00");
    Change([](Player& player) { player.SkipTo(61); });
    Stars(phone, "get");
    League("", 1);
    Change(
        [](Player& player)
        {
            player.starRace.stars = player.topLeague.trophies = 500;
            // Emptied after he has joined, so that the books hold his results but not when he got
            // them.
            player.starRace.period = player.topLeague.period = {};
        });
    PassTo("2026-03-20 12:00");
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), testing::UnorderedElementsAre("1:0:150", "1:0:500"));
}

TEST_F(PrizesTest, OfTwoWhoRaceOnlyOneIsPaidAsFirstThoughHeRacesAnewMeanwhile)
{
    Caller other{server.Url(), "other phone"};
    other.SignIn("QEL_GUEST", "other");
    PassTo("2026-03-02 12:00");
    for (Caller* caller : {&phone, &other})
    {
        // Change edits the books of the first phone's player alone, so the other player's are
        // reached by his id.
        server.ChangeBooks(std::stoll(caller->userId), [](Player& player) { player.SkipTo(30); });
        Stars(*caller, "get");
    }
    Change([](Player& player) { player.starRace.stars = 400; });
    server.ChangeBooks(std::stoll(other.userId), [](Player& player) { player.starRace.stars = 500; });
    PassTo("2026-03-04 20:00");
    EXPECT_EQ(CoinsFrom(Stars(other, "reward")), FIRST_STAR_PRIZE);
    PassTo("2026-03-05 11:00");
    // The winner is in the next race before the second is paid. The second's place must still be
    // measured against the 500 stars of the race that is over.
    Stars(other, "get");

    PassTo("2026-03-12 11:00");
    EXPECT_EQ(ErrorOf(Stars(phone, "reward")), Refusal::ALREADY_RECEIVED) << "it is too late";
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), testing::ElementsAre("1:0:100"));
    // Asking again must not write the letter a second time.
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
            // Level 20 is marked as taken already. So the letter below lacks the "1:0:20" which a
            // count of 20 brings in WhatHeHasWonStaysHis.
            player.eventClaims["10001"] = {.turn = "2026-03-03 10:00:00", .level = 20};
            player.eventClaims["10003"] = {.turn = "2026-03-02 10:00:00"};
            player.items["20002"].count = 60;
        });
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), testing::IsEmpty()) << "he can still claim it";
    PassTo("2026-03-12 12:00");
    phone.Call("message/stat");
    // One letter with the goods of two events. The last three goods are also what event 10003
    // sends in the test about gifts further down, so the first belongs to 10001.
    const auto both = testing::ElementsAre("3:8001:90,3:3001:1,3:3002:1,3:3003:1");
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
    // Filled after the first call and before the day changes. No message/stat follows in this
    // test: the calls about the chest must bring the letter by themselves.
    Change([](Player& player) { player.leagueChests["silver"].matches = 3; });
    Pass(DAY);
    EXPECT_EQ(ErrorOf(phone.Call("royal/reward/chest", {{"type", "silver"}})), Refusal::ALREADY_RECEIVED);
    EXPECT_EQ(phone.Call("royal/chest")["royal_chest_set"]["silver"]["count"].Int(), 0);
    EXPECT_THAT(Letters(), testing::ElementsAre("1:0:30"));
}

// ---- Whatever becomes of the calendar

// The server starts again with other rows of `events` while he is away.
class EditedCalendarTest : public PrizesTest
{
protected:
    using Edit = std::function<std::vector<JsonNode>(JsonNode row)>; // Gives what takes the row's place.

    EditedCalendarTest()
    {
        namespace fs = std::filesystem;
        // The tests of this class use the same folder, so what an earlier one has left is removed
        // first. This deletes the links in it and not the files they lead to.
        fs::remove_all(_folder);
        fs::create_directories(_folder);
        // Everything but the statics is linked, and RestartWith writes those anew. The links need
        // absolute targets, since a relative one would be resolved from the new folder.
        for (const auto& entry : fs::directory_iterator(platform::Paths::Resources()))
            if (entry.path().filename() != "statics.json")
                fs::create_symlink(fs::absolute(entry.path()),
                                   _folder + "/" + entry.path().filename().string());
    }
    // Starts from the unedited tables each time, so edits don't add up and RestartWith(Keep)
    // brings the first calendar back. An edit may return no row, which drops it, or more than one.
    void RestartWith(const Edit& edit)
    {
        JsonNode rows = JsonNode::Array();
        for (const JsonNode& row : tables.All()["events"]["data"].Items())
            for (JsonNode& edited : edit(row))
                rows.Add(std::move(edited));
        JsonNode all = tables.All();
        all.Find("events")->Set("data", std::move(rows));
        const game::OwnPackage package(_folder);
        package.Put("statics.json", game::OwnPackage::Locked(all.ToText()));
        // Each server gets the same folder under home, so the old one is destroyed before the next
        // opens it.
        _edited.reset();
        _edited.emplace(home + "/server");
        phone.url = _edited->Url();
        // No time passes here, but the new server's clock is set to the phone's.
        GoTo(0);
    }
    // Pass doesn't know the edited server, so that one's clock is set here. Once RestartWith has
    // been called, a test has to move time with this method and not with Pass or PassTo.
    void GoTo(double later)
    {
        Pass(later);
        if (_edited)
            _edited->SetTime(platform::PhoneTime::Now().Utc());
    }
    static std::vector<JsonNode> Keep(JsonNode row) { return {std::move(row)}; }
    // Moves the three dates by the same number of days, so the event keeps its length.
    static JsonNode Later(JsonNode row, double days)
    {
        for (const char* column : {"start", "end", "ui_out"})
            row.Set(column,
                    (standin::Calendar::DateOf(row[column].Text()) + platform::TimeSpan::FromDays(days))
                        .ToText());
        return row;
    }

private:
    const std::string _folder = testing::TempDir() + "edited-calendar";
    // Empty until the first RestartWith. Till then the phone talks to the fixture's own server,
    // and GoTo does no more than Pass.
    std::optional<standin::GameServer> _edited;
};

TEST_F(EditedCalendarTest, WhatHeHasWonStaysHis)
{
    constexpr double UNTIL_RACES_ARE_OVER = 25 * 3600;
    constexpr double UNTIL_CONTEST_IS_OVER = 5 * DAY;
    // Fills each round up to 21 days: 504 - 25 - 120 = 359 hours. So every case starts on a
    // Tuesday at noon.
    constexpr double UNTIL_ALL_RUN_AGAIN = 21 * DAY - UNTIL_RACES_ARE_OVER - UNTIL_CONTEST_IS_OVER;
    const struct
    {
        const char* name;
        Edit edit;
    } CASES[] = {
        {"switched off", [](JsonNode row) { return Keep(row.Set("enabled", 0)); }},
        {"made to run once", [](JsonNode row) { return Keep(row.Set("event_time", 0)); }},
        {"given later first dates", [](JsonNode row) { return Keep(Later(std::move(row), 100)); }},
        {"dropped", [](const JsonNode&) { return std::vector<JsonNode>(); }},
    };
    PassTo("2026-03-03 12:00");
    Change([](Player& player) { player.SkipTo(61); });
    // By now a star race that is made to run once is long over, as the next test shows, so that
    // case really takes the running race out of the calendar.
    GoTo(21 * DAY);
    for (const auto& [name, edit] : CASES)
    {
        RestartWith(Keep);
        Stars(phone, "get");
        League("", Shown(LEAGUE)->event_val1);
        phone.Call("aopen", {{"event_id", "10001"}});
        Change(
            [](Player& player)
            {
                player.starRace.stars = player.topLeague.trophies = 500;
                player.items["20002"].count = 20;
                // Each round counts its own letters. Those of the round before would spoil the
                // comparisons below.
                player.mail.clear();
            });
        GoTo(UNTIL_RACES_ARE_OVER);
        // The rows change when the races have ended but aren't paid yet, so his prizes can't
        // depend on finding them in the new calendar.
        RestartWith(edit);
        phone.Call("message/stat");
        EXPECT_THAT(Letters(), testing::UnorderedElementsAre("1:0:150", "1:0:500")) << name;
        GoTo(UNTIL_CONTEST_IS_OVER);
        // The contest was still running when its row changed, so its 20 coins are due now and not
        // with the two prizes above.
        phone.Call("message/stat");
        EXPECT_THAT(Letters(), testing::UnorderedElementsAre("1:0:150", "1:0:500", "1:0:20")) << name;
        RestartWith(Keep);
        phone.Call("message/stat");
        EXPECT_EQ(Letters().size(), 3) << name << ": paid twice";
        GoTo(UNTIL_ALL_RUN_AGAIN);
    }
}

TEST_F(EditedCalendarTest, AnEventRunsByWhicheverOfItsRowsIsOn)
{
    PassTo("2026-03-02 12:00");
    RestartWith(
        [](JsonNode row)
        {
            row.Set("event_time", 0);
            // The copy gets an id of its own, as row 7 would be joined by 50007, but keeps its
            // event_id. So the server has two rows to choose from for one event.
            return std::vector{row, Later(row, 10).Set("id", row["id"].Int() + 50'000)};
        });
    EXPECT_EQ(ErrorOf(Stars(phone, "get")), 0);
    GoTo(5 * DAY);
    EXPECT_EQ(ErrorOf(Stars(phone, "get")), Refusal::BAD_REQUEST) << "between the two";
    GoTo(5 * DAY);
    EXPECT_NE(Stars(phone, "get")["user_star_collector_info"]["created"].Text(), "");
    EXPECT_EQ(ErrorOf(Stars(phone, "set")), Refusal::BAD_REQUEST) << "without stars";
    EXPECT_EQ(ErrorOf(phone.Call("starcollector/set", {{"star", "3"}})), 0);
}

TEST_F(EditedCalendarTest, ASeasonWhoseNumberComesAgainIsAnotherOne)
{
    PassTo("2026-03-03 12:00");
    Change([](Player& player) { player.SkipTo(61); });
    League("", 1);
    Change([](Player& player) { player.topLeague.trophies = 500; });
    // With all dates a week later, season 1 comes round once more. The 500 trophies belong to the
    // earlier one: they must be paid by letter and not be carried over.
    RestartWith([](JsonNode row) { return Keep(Later(std::move(row), 7)); });
    GoTo(3 * DAY);
    EXPECT_EQ(League("", 1)["top_league_user_info"]["trophy"].Int(), 0);
    EXPECT_THAT(Letters(), testing::ElementsAre("1:0:500"));
}

TEST_F(EditedCalendarTest, ARaceWhoseStartIsMovedWhileItRunsPaysThePlaceThatItShows)
{
    PassTo("2026-03-02 12:00");
    Stars(phone, "get");
    Change([](Player& player) { player.starRace.stars = 55; });
    RestartWith(
        [](JsonNode row)
        {
            const bool isRace = row["event_id"].Int() == STAR_COLLECTOR;
            return Keep(isRace ? row.Set("start", "2026-03-02 11:00:00") : row);
        });
    Stars(phone, "get");
    GoTo(2 * DAY);
    // Checked first, because the prize below proves something only if the board shows him in first
    // place.
    ASSERT_EQ(Stars(phone, "group")["group_star_collector_info_set"][phone.userId]["rank"].Int(), 1);
    EXPECT_EQ(CoinsFrom(Stars(phone, "reward")), FIRST_STAR_PRIZE);
}

// He looks in while they are off, and has no stars yet. Older books may have fixed his place then.
TEST_F(EditedCalendarTest, ARaceThatWasOffForAWhilePaysThePlaceAtItsEnd)
{
    PassTo("2026-03-02 12:00");
    Change([](Player& player) { player.SkipTo(61); });
    Stars(phone, "get");
    League("", 1);
    RestartWith([](JsonNode row) { return Keep(row.Set("enabled", 0)); });
    // The league is off but not over, so a claim is refused and no letter may fix his place yet.
    EXPECT_EQ(ErrorOf(League("/reward", 1)), Refusal::BAD_REQUEST);
    EXPECT_THAT(Letters(), testing::IsEmpty());
    // Stands for a place noted too early. If the 9 were kept, he wouldn't get the prizes for first
    // place below.
    Change([](Player& player) { player.starRace.place = player.topLeague.place = 9; });
    RestartWith(Keep);
    Stars(phone, "get");
    League("", 1);
    Change([](Player& player) { player.starRace.stars = player.topLeague.trophies = 500; });
    GoTo(10 * DAY);
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), testing::UnorderedElementsAre("1:0:150", "1:0:500"));
}

// The next season is for who has cleared the new stages, too. This one goes on among the same people.
TEST_F(EditedCalendarTest, ASeasonKeepsItsRivalsWhenNewStagesOpen)
{
    constexpr int FIRST_RIVALS = 3;
    const auto rivals = [this] { return League("/group", 1)["top_league_rank_info_list"].Size(); };
    PassTo("2026-03-03 12:00");
    Change([](Player& player) { player.SkipTo(61); });
    League("", 1);
    const size_t before = rivals();
    ASSERT_GT(before, FIRST_RIVALS);
    RestartWith([](JsonNode row)
                { return Keep(row["min_stage"].Int() == 61 ? row.Set("min_stage", 73) : row); });
    EXPECT_EQ(rivals(), before);
    // Three people pass the old limit while the season runs. They must neither join his group nor
    // drop out of it, so its size stays the same.
    for (int person = 1; person <= FIRST_RIVALS; ++person)
        server.ChangeBooks(person,
                           [this](Player& player)
                           {
                               player.SkipTo(62);
                               player.stageReached = Now();
                           });
    EXPECT_EQ(rivals(), before);
    GoTo(10 * DAY);
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), testing::IsEmpty()) << "he has won nothing, and is last";
}

TEST_F(EditedCalendarTest, GiftsWaitForTheEndOfTheirEventAndArentThereAgainOnceTheyHaveComeByMail)
{
    constexpr double UNTIL_ITS_LAST_NIGHT = 7.5 * DAY; // when its gifts can still be taken
    const auto claim = [this](const char* level)
    { return phone.Call("aopen/reward", {{"event_id", "10003"}, {"reward_level", level}}); };
    PassTo("2026-03-03 12:00");
    Change([](Player& player) { player.SkipTo(30); });
    EXPECT_EQ(ErrorOf(claim("15")), 0);
    RestartWith([](JsonNode row) { return Keep(row.Set("enabled", 0)); });
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), testing::IsEmpty());
    GoTo(UNTIL_ITS_LAST_NIGHT);
    phone.Call("message/stat");
    EXPECT_THAT(Letters(), testing::ElementsAre("3:3001:1,3:3002:1,3:3003:1"));
    RestartWith(Keep);
    // No time has passed since the letter, so this is still the same turn. He never claimed level
    // 25 himself: its refusal shows that a gift sent by mail counts as taken.
    EXPECT_EQ(ErrorOf(claim("15")), Refusal::ALREADY_RECEIVED);
    EXPECT_EQ(ErrorOf(claim("25")), Refusal::ALREADY_RECEIVED);
    GoTo(10 * DAY);
    EXPECT_EQ(ErrorOf(claim("15")), 0) << "the next turn";
    EXPECT_EQ(Letters().size(), 1);
}

TEST_F(EditedCalendarTest, WhoIsOnABoardOfTheLeagueMayFinishItThoughThatIsSwitchedOff)
{
    PassTo("2026-03-03 12:00");
    Change([](Player& player) { player.SkipTo(61); });
    League("", 1);
    // Fetched while the league is still on, because clearing a stage requires its id.
    const std::string stage =
        phone
            .Call("topleague/map",
                  {{"season", "1"}, {"map_number", "1"}})["top_league_map_list"][0]["stage_id"]
            .Text();
    RestartWith([](JsonNode row) { return Keep(row.Set("enabled", 0)); });
    const int64_t coins = Books().coins;
    // The position sent is the one he moves on to, so clearing the first stage sends 2. The
    // attributes are JSON text inside a single parameter.
    EXPECT_EQ(ErrorOf(phone.Call("topleague/stage/clear",
                                 {{"season", "1"},
                                  {"stage", "2"},
                                  {"stage_attr_set", R"({"star_cnt":"3","stage_id":)" + stage + "}"}})),
              0);
    EXPECT_GT(Books().coins, coins);
}
}
