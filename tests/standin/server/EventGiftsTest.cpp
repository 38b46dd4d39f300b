/*
 * Plays through the gifts of several events on a server: boxes opened each day, seven days of
 * attendance, a contest for points and rewards for stages reached. The helpers OpenBox, Claim and
 * Clear each make one call, and the tests compare the answers with the player's books. Pass moves
 * the time on, so the number of days passed decides which turn of an event a call meets.
 */
#include "framework/ui/rewards/RewardData.h"
#include "server/statics/events/EventReward.h"
#include "tests/standin/server/ServerTest.h"

namespace
{
// It begins on the fourth of March, when all of these events run.
class EventGiftsTest : public ServerTest
{
protected:
    EventGiftsTest()
    {
        Pass(62 * DAY);
        Change([](Player& player) { player.SkipTo(30); });
    }

    // The caller names the reward itself. The default is worth 10 coins, which the test of the
    // boxes counts on.
    JsonNode OpenBox(const std::string& reward = "1:0:10")
    {
        return phone.Call("attendance/reward", {{"item_ids", reward}});
    }
    // The level means something else in each event: the day for 10002, the points for 10001, the
    // stage for 10003.
    JsonNode Claim(int event, int level)
    {
        return phone.Call("aopen/reward",
                          {{"event_id", std::to_string(event)}, {"reward_level", std::to_string(level)}});
    }
    JsonNode Clear(int stage)
    {
        const JsonNode result = JsonNode::Object().Set("star_cnt", 1).Set("score", 100);
        return phone.Call("stage/attr/set",
                          {{"stage", std::to_string(stage)}, {"attr_set", result.ToText()}});
    }
};

TEST_F(EventGiftsTest, ThreeBoxesOpenEachDayAndThreeMoreForEachOfTwoAds)
{
    for (const int ads : {0, 1, 2})
    {
        // The first round needs no ad. Each later one begins with a refusal, which shows that it
        // is the ad that opens three more boxes.
        if (ads > 0)
        {
            EXPECT_EQ(ErrorOf(OpenBox()), Refusal::ALREADY_RECEIVED);
            phone.Call("ads/watch/reward/ad", {{"ad_id", "5"}});
        }
        const int64_t coins = Books().coins;
        // The number counts the boxes opened in this round and returns to 0 with the third. Three
        // boxes of 10 make the 30 coins checked below.
        for (const char* opened : {"1", "2", "0"})
            EXPECT_EQ(OpenBox()["attend_info"]["reward"].Text(), opened);
        EXPECT_EQ(Books().coins, coins + 30);
    }
    EXPECT_EQ(ErrorOf(OpenBox()), Refusal::ALREADY_RECEIVED);
    EXPECT_NE(phone.Call("init", {{"platform_id", phone.pid}})["attend_info"]["completed"].Text(), "");

    Pass(DAY);
    const JsonNode today = phone.Call("aitem")["attend_info"];
    // Three checks in one text: level "1", reward "0" and an empty "completed" join to "10".
    EXPECT_EQ(today["level"].Text() + today["reward"].Text() + today["completed"].Text(), "10");
    // The news of the day is given once, so the call above had to keep it.
    EXPECT_TRUE(phone.Call("aitem")["attend_info"].IsNone());
}

TEST_F(EventGiftsTest, NoBoxHoldsWhatIsOnNoCard)
{
    EXPECT_EQ(ErrorOf(OpenBox("1:0:9999")), Refusal::BAD_REQUEST);
}

TEST_F(EventGiftsTest, EachOfTheSevenDaysPaysOnceAndInItsTurn)
{
    EXPECT_EQ(ErrorOf(Claim(10002, 2)), Refusal::BAD_REQUEST);
    for (int day = 1; day <= 7; ++day)
    {
        EXPECT_EQ(Claim(10002, day)["o_seven_attend"]["last_reward_level"].Int(), day);
        // A day already paid and a day not yet due are refused with different codes.
        EXPECT_EQ(ErrorOf(Claim(10002, day)), Refusal::ALREADY_RECEIVED);
        EXPECT_EQ(ErrorOf(Claim(10002, day + 1)), Refusal::BAD_REQUEST) << "on the same day";
        Pass(DAY);
    }
    // With the seven days of the loop, 14 have passed since the start.
    Pass(7 * DAY);
    EXPECT_EQ(phone.Call("aopen", {{"event_id", "10002"}})["o_seven_attend"]["last_reward_level"].Text(), "")
        << "another turn begins";
}

TEST_F(EventGiftsTest, WhoComesLateForTheSevenDaysGoesOnInTheNextTurn)
{
    Pass(9 * DAY);
    Claim(10002, 1);
    Pass(DAY);
    Claim(10002, 2);
    // The claims fall on days 9, 10 and 13. A count that began anew would refuse level 3, as it
    // refuses level 2 before level 1 in the test above.
    Pass(3 * DAY);
    EXPECT_EQ(Claim(10002, 3)["o_seven_attend"]["last_reward_level"].Int(), 3);
}

TEST_F(EventGiftsTest, ClearsEarnPointsWhichBringRewardsInTheirOrder)
{
    const auto points = [this] { return Books().items["20002"].count; };
    Clear(1);
    EXPECT_EQ(points(), 10);
    EXPECT_EQ(Clear(2)["o_stage_clear"]["today_cleared"].Int(), 2);
    Clear(3);
    // Three clears bring 20 points and not 30, so a clear is not worth a fixed 10.
    EXPECT_EQ(points(), 20);
    EXPECT_EQ(ErrorOf(Claim(10001, 50)), Refusal::BAD_REQUEST);
    EXPECT_EQ(Claim(10001, 20)["o_stage_clear"]["last_reward_level"].Int(), 20);
    EXPECT_EQ(points(), 20) << "they are not spent";

    Pass(7 * DAY);
    const JsonNode event = phone.Call("aopen", {{"event_id", "10001"}});
    // Read only after the event has been opened in its next turn.
    EXPECT_EQ(points(), 0);
    EXPECT_GT(event["o_stage_clear_rank_set"].Size(), 4);
}

TEST_F(EventGiftsTest, TheContestsRankingStandsStillOnceItIsOver)
{
    constexpr double UNTIL_ITS_LAST_NIGHT = 4.25 * DAY;
    const auto ranking = [this]
    { return phone.Call("aopen", {{"event_id", "10001"}})["o_stage_clear_rank_set"].ToText(); };
    const std::string before = ranking();
    Pass(UNTIL_ITS_LAST_NIGHT);
    const std::string atEnd = ranking();
    // A longer text stands for a fuller ranking. It shows that the ranking did move before, so
    // that standing still means something.
    EXPECT_GT(atEnd.size(), before.size());
    // Not quite five hours, so that the event can still be opened while its ranking no longer
    // changes.
    Pass(0.2 * DAY);
    EXPECT_EQ(ranking(), atEnd);
}

TEST_F(EventGiftsTest, SixClearsOnEachEveningOfTheContestEarnAllThatPointsBring)
{
    constexpr int EVENINGS = 5;
    constexpr int CLEARS = 6;
    Change([](Player& player) { player.SkipTo(60); });
    Pass(6 * DAY); // until the evening on which the next one begins
    for (int evening = 0; evening < EVENINGS; ++evening)
    {
        // No stage is cleared twice: the first evening takes 1 to 6, the last 25 to 30.
        for (int clear = 1; clear <= CLEARS; ++clear)
            Clear(evening * CLEARS + clear);
        Pass(DAY);
    }
    // Rewards are claimed in the order of the table's rows, since a level out of its turn may be
    // refused.
    for (const auto& row : tables.Rows<game::ServerStatics::EventReward>("event_reward"))
        if (row.event_id == 10001 && row.grade > 10)
            EXPECT_EQ(ErrorOf(Claim(10001, row.grade)), 0) << row.grade;
}

TEST_F(EventGiftsTest, TheCelebrityPaysWhoHasReachedHerStages)
{
    // He stands at stage 30, so 25 is refused only because 15 has not been claimed yet. After that
    // 25 is paid, while 35 is still out of reach.
    EXPECT_EQ(ErrorOf(Claim(10003, 25)), Refusal::BAD_REQUEST);
    Claim(10003, 15);
    EXPECT_EQ(Claim(10003, 25)["o_tovela_stage"]["last_reward_level"].Int(), 25);
    EXPECT_EQ(ErrorOf(Claim(10003, 35)), Refusal::BAD_REQUEST);
}
}
