// The winning streak, the star collector and the top league.
#include "server/statics/events/Events.h"
#include "tests/standin/server/ServerTest.h"

namespace
{
class RacesTest : public ServerTest
{
protected:
    RacesTest()
    {
        // The clock starts on 1 January: 31 + 28 days lead to 1 March, and two more to the 3rd.
        constexpr double TO_THIRD_OF_MARCH = 61 * DAY;
        Pass(TO_THIRD_OF_MARCH);
        Change([this](Player& player) { player.SkipTo(leagueFrom); });
    }

    JsonNode League(const std::string& call, const std::string& parameter = "rank",
                    const std::string& value = "1")
    {
        return phone.Call("topleague" + call, {{"season", "1"}, {parameter, value}});
    }
    // Sends the position after the stage being cleared: with 1 in the books it sends "2". The id
    // goes into the JSON without quotes, so it has to be a number.
    JsonNode ClearLeagueStage(const std::string& stageId)
    {
        const std::string position = std::to_string(Books().topLeague.stage + 1);
        return phone.Call("topleague/stage/clear",
                          {{"season", "1"},
                           {"stage", position},
                           {"stage_attr_set", R"({"star_cnt":"3","stage_id":)" + stageId + "}"}});
    }
    JsonNode Stars(const std::string& call, const std::string& parameter = "group_id",
                   const std::string& value = "1")
    {
        return phone.Call("starcollector/" + call, {{"season", "263210"}, {parameter, value}});
    }

    // Taken from the events table, so the tests follow it if the limit changes. Members are
    // initialised before the constructor's body runs, so the lambda there can use it.
    const int leagueFrom = tables.Get<game::ServerStatics::Events>("events", 1).min_stage;
};

TEST_F(RacesTest, AStreakGrowsOnlyByGamesThatHaveBegun)
{
    const auto end = [this](const char* result)
    {
        return phone
            .Call("winningstreak/complete",
                  {{"season", "0"}, {"result", result}})["user_winning_streak"]["win"]
            .Int();
    };
    // No game has begun, so a reported win counts for nothing.
    EXPECT_EQ(end("1"), 0);
    for (const int wins : {1, 2})
    {
        phone.Call("winningstreak/ready", {{"season", "0"}});
        EXPECT_EQ(end("1"), wins);
        EXPECT_EQ(end("1"), wins) << "told twice";
    }
    phone.Call("winningstreak/ready", {{"season", "0"}});
    EXPECT_EQ(end("0"), 0);
    Change([](Player& player) { player.streak.wins = 3; });
    Pass(4 * DAY);
    EXPECT_EQ(phone.Call("winningstreak")["user_winning_streak"]["win"].Int(), 0) << "another turn";
    // The game begins in one turn and ends in the next. The win counts for the turn in which it
    // ends, hence 1.
    phone.Call("winningstreak/ready", {{"season", "0"}});
    Pass(4 * DAY);
    EXPECT_EQ(end("1"), 1) << "he has played into the next turn";
}

TEST_F(RacesTest, TheLeagueLeadsFromMapToMap)
{
    EXPECT_EQ(ErrorOf(League("/map", "map_number", "1")), Refusal::BAD_REQUEST) << "he isn't in it yet";
    League("");
    const JsonNode map = League("/map", "map_number", "1")["top_league_map_list"];
    ASSERT_EQ(map.Size(), 30);
    EXPECT_EQ(ErrorOf(League("/map", "map_number", "2")), Refusal::BAD_REQUEST);
    EXPECT_EQ(ErrorOf(ClearLeagueStage("5")), Refusal::BAD_REQUEST) << "another stage is next";
    // The stages have to be cleared in the order of the map. Each gives one trophy, 30 in all, and
    // the last opens map 2.
    for (const JsonNode& stage : map.Items())
        EXPECT_EQ(ErrorOf(ClearLeagueStage(stage["stage_id"].Text())), 0);
    const JsonNode next = League("/map", "map_number", "2");
    EXPECT_EQ(next["top_league_user_info"]["map_number"].Int(), 2);
    EXPECT_EQ(next["top_league_user_info"]["stage"].Int(), 1);
    EXPECT_NE(next["top_league_map_list"].ToText(), map.ToText());
    EXPECT_EQ(Books().topLeague.trophies, 30);
    EXPECT_EQ(Books().stage, leagueFrom) << "his own stages are as they were";
}

TEST_F(RacesTest, OthersAreInTheLeagueAndNobodyBeforeHeHasGotThatFar)
{
    League("");
    const JsonNode group = League("/group");
    EXPECT_GE(group["top_league_rank_info_list"].Size(), 4);
    // The list includes the player himself, for whom both sides are equal.
    for (const JsonNode& rival : group["top_league_rank_info_list"].Items())
        EXPECT_GE(server.Books(rival["user_id"].Long()).stage, Books().stage);
}

TEST_F(RacesTest, TheLeaguePaysOnceWhenTheSeasonIsOver)
{
    League("");
    Change([](Player& player) { player.topLeague.trophies = 1000; });
    EXPECT_EQ(ErrorOf(League("/reward")), Refusal::BAD_REQUEST);
    // 18 hours on, the season is over. The same claim was refused a moment ago while it was still
    // running.
    Pass(0.75 * DAY); // The rewards' own event runs now.
    EXPECT_EQ(League("/group")["top_league_rank_info_list"].Items().front()["user_id"].Text(), phone.userId);
    const int64_t coins = Books().coins;
    League("/reward", "rank", "9"); // His own word doesn't count.
    EXPECT_EQ(Books().coins, coins + 500);
    EXPECT_EQ(ErrorOf(League("/reward")), Refusal::ALREADY_RECEIVED);
}

TEST_F(RacesTest, StarsOfTheLeagueFillChestAndWeekWithoutBeingThoseOfHisStages)
{
    const int64_t stars = Books().Stars();
    League("");
    // He needs a guild before the stage is cleared, as the stars of the week are kept with his
    // membership.
    Change([](Player& player) { player.guild = 1; });
    const JsonNode map = League("/map", "map_number", "1")["top_league_map_list"];
    const JsonNode progress = ClearLeagueStage(map[0]["stage_id"].Text())["stage_info"];
    // League stars are counted apart from those of his own stages. The latter stay at one for each
    // stage before leagueFrom, while the total grows by 3.
    EXPECT_EQ(progress["etc_star3_cnt"].Int(), 1);
    EXPECT_EQ(progress["star3_cnt"].Int(), leagueFrom - 1);
    EXPECT_EQ(Books().Stars(), stars + 3);
    EXPECT_EQ(Books().membership.weeks.begin()->second.stars, 3);
}

TEST_F(RacesTest, StarsCountFromHisFirstVisitToTheEnd)
{
    EXPECT_EQ(ErrorOf(Stars("set", "star", "3")), Refusal::BAD_REQUEST);
    EXPECT_FALSE(Stars("get")["user_star_collector_info"]["created"].Text().empty());
    Stars("set", "star", "3");
    // The phone sends its running total and not what it has added: 7 after 3 would be four stars
    // for one stage.
    EXPECT_EQ(ErrorOf(Stars("set", "star", "7")), Refusal::BAD_REQUEST) << "no stage has four";
    EXPECT_EQ(Stars("group")["group_star_collector_info_set"][phone.userId]["star"].Int(), 3);
    EXPECT_EQ(ErrorOf(Stars("reward", "rank", "1")), Refusal::BAD_REQUEST);

    Change([](Player& player) { player.starRace.stars = 1000; });
    Pass(1.1 * DAY);
    // 1003 is just 3 more than the 1000 in the books, so the step itself would be allowed. The
    // refusal comes from the time, 26.4 hours after he joined.
    EXPECT_EQ(ErrorOf(Stars("set", "star", "1003")), Refusal::BAD_REQUEST) << "it is over";
    const int64_t coins = Books().coins;
    // He claims fifth place but is paid 150 for the first, so the server goes by its own
    // reckoning.
    Stars("reward", "rank", "5");
    EXPECT_EQ(Books().coins, coins + 150);
    EXPECT_EQ(ErrorOf(Stars("reward", "rank", "1")), Refusal::ALREADY_RECEIVED);
}

TEST_F(RacesTest, WhoComesForTheRewardAloneHasNoEntry)
{
    // The race ends before his first visit. He can still look at it, but that no longer enters
    // him, so there is nothing to claim.
    Pass(1.1 * DAY);
    EXPECT_TRUE(Stars("get")["user_star_collector_info"]["created"].Text().empty());
    EXPECT_EQ(ErrorOf(Stars("reward", "rank", "1")), Refusal::BAD_REQUEST);
}
}
