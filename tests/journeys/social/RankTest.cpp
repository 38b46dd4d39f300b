#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/records/rankings/RankingInfo.h"
#include "shell/rank/Rankings.h"
#include "tests/player/Journey.h"
#include "tests/server/FillTable.h"

using standin::Fault;

namespace
{
// In seconds, as the clock's error is counted.
constexpr double DAY = 86'400;
constexpr std::string_view MY_STAGE = "_meRow/IMG_StageBG/TXT_StageValue";

class Ranking : public Journey
{
protected:
    // The friends' tab showing as off means that the tabs are there and another one is chosen. The
    // second after that lets the rows settle.
    void Visit() { player.Tap("RankButton").WaitFor("BTN_Friend/Off").Wait(1); }

    // Of the rows in sight, from the top.
    static std::vector<int> Stages()
    {
        // Heights grow upwards and a map runs from its smallest key, so the negated height puts
        // the top row first: rows at 300 and 200 get the keys -300 and -200. Two labels at the
        // same height would count as one.
        std::map<float, int> rows;
        for (const platform::Object* label : player::Sight::Find("TXT_StageValue"))
            if (player::Sight::PathOf(*label).find("_meRow") == std::string::npos)
                rows[-label->WorldPosition().y] = std::stoi(player::Sight::WordsIn(*label));
        std::vector<int> stages;
        for (const auto& [y, stage] : rows)
            stages.push_back(stage);
        return stages;
    }
};

TEST_F(Ranking, TheBestComeFirstAndHisOwnRowFollowsHisProgress)
{
    player.StartAsGuestAt(3);
    Visit();
    // An empty list would pass as sorted, so the number of rows is checked first.
    EXPECT_GE(Stages().size(), 5);
    EXPECT_TRUE(std::ranges::is_sorted(Stages(), std::greater()));
    EXPECT_EQ(player.Reads(MY_STAGE), "3");
    EXPECT_EQ(player.Reads("_meRow/TXT_UserNameEng"), "Guest" + std::to_string(Books().id));

    player.FindWayHome().ClearStage();
    Visit();
    EXPECT_EQ(player.Reads(MY_STAGE), "4");
}

TEST_F(Ranking, ANameThatWouldFillTheScreenKeepsToItsRow)
{
    player.StartAsGuestAt(5);
    const auto rename = [](standin::Player& books)
    { books.profile.nickname = "Tall\n\n\nTower" + std::string(20'000, '!'); };
    // Renamed before the visit, so that the ranking is loaded with the long name. The three line
    // breaks come out as three spaces, and the rest is cut off with dots.
    server.ChangeBooks(1, rename);
    Visit();
    player.WaitFor("Tall   Tower!!!!!!!!!!!!!!!!!!...");
}

TEST_F(Ranking, AGuestLinksAnAccountAndThenMeetsAndInvitesHisFriends)
{
    player.StartAsGuestAt(5);
    Visit();
    player.Tap("BTN_Friend/Off").Tap("BTN_InviteFriend").WaitFor("Link your Plumo account first.");
    EXPECT_THAT(Stages(), testing::IsEmpty());
    // Calling the link off must leave the button working for the second, real attempt.
    player.Tap("BTN_LinkAccount").Tap("BTN_Cancel");
    player.Tap("BTN_LinkAccount").Tap("BTN_Account1").Wait(3).ReachHome();

    Visit();
    player.Tap("BTN_Friend/Off").WaitFor("BTN_Friend/On").Wait(1);
    EXPECT_FALSE(player.Sees("OBJ_Guest"));
    EXPECT_GT(Stages().size(), 1);
    // Linking keeps the guest's progress.
    EXPECT_EQ(player.Reads(MY_STAGE), "5");
    player.Tap("BTN_InviteFriend").WaitForPopup("PopupFriendInvite");
}

TEST_F(Ranking, AFailedLoadLeavesAnEmptyListAndTheTabsWork)
{
    player.StartAsGuestAt(5);
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "ranking/get/all/user/stage/ranking"});
    player.Tap("RankButton").Tap("ButtonCenter").WaitFor("OBJ_Empty");
    // The rank is part of what failed to load, whereas his own stage is known without it.
    EXPECT_EQ(player.Reads("_meRow/TXT_Rank"), "-");
    EXPECT_EQ(player.Reads(MY_STAGE), "5");

    player.Tap("BTN_Fam/Off").WaitFor("OBJ_NoFam").Tap("BTN_Royal/Off").WaitFor("_topRankCell");
    // The fault was not set to last, so coming back to the tab fills the list.
    player.Tap("BTN_Player/Off").WaitFor("BTN_Player/On");
    EXPECT_FALSE(Stages().empty());
}

TEST_F(Ranking, WhoStopsTryingReadsThatItCannotBeShownAndFindsItAtHisNextVisit)
{
    phone.ExpectFailedRequests();
    player.StartAsGuestAt(5);
    // The visit itself succeeds, since this ranking is asked for at its own tab.
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "royalranking/rank", .times = Fault::ALWAYS});
    Visit();
    player.Tap("BTN_Royal/Off").Tap("Try again").Wait(1).Tap("PopupSimple/BTN_exit").WaitFor("BTN_Royal/On");
    EXPECT_THAT(player.Reads("OBJ_Empty/Sign"), testing::HasSubstr("No rankings to show right now."));
    player.FindWayHome();
    // Without this the next visit would fail as well.
    server.EndFaults();
    Visit();
    player.Tap("BTN_Royal/Off").WaitFor("_topRankCell");
}

TEST_F(Ranking, ATabWhoseRankingIsLateLeavesHimWhereHeHasGoneMeanwhile)
{
    player.StartAsGuestAt(5);
    Visit();
    // The answer takes 4 seconds. He changes tabs after 1.5 and waits 3 more, so it arrives while
    // he looks at the other tab and must not pull him back.
    server.Spoil({.kind = Fault::LATE, .call = "ranking/get/all/family/stage/ranking", .seconds = 4});
    player.Tap("BTN_Fam/Off").Wait(1.5).Tap("BTN_Royal/Off").WaitFor("BTN_Royal/On").Wait(3);
    EXPECT_TRUE(player.Sees("BTN_Royal/On"));
}

TEST_F(Ranking, WithinTheCoolDownATabComesFromTheModelAndAGuildsNameOffersItsInfo)
{
    clock->SetDate("2026-01-01 12:00"); // Only stages count, for there is no league yet.
    player.StartAsGuestAt(5);
    Visit();
    player.Tap("BTN_Fam/Off").WaitFor("OBJ_NoFam");
    // A cool-down of 60 seconds, within which a tab shows what the model holds instead of asking
    // the server.
    game::FillTable("systems", R"({key: req_page_info_cooltime_msec, value: "60000"})");
    const auto guild = std::make_shared<game::ServerDatas::FamilyInfo>();
    guild->DecodeFromJson(platform::JsonNode::ParseRelaxed(R"({id: "7", name: Acorns})"));
    // This guild exists in the game's model alone, so asking the server for its info below ends in
    // "couldn't be found".
    game::ServerModel::Instance().family_info_set().SetByServer("7", guild);
    // Changes the record of the second place where it lies. Its stage of 99.7 takes it to the top,
    // where it is shown as 99.
    game::Rankings::OfStages().at(1)->DecodeFromJson(
        platform::JsonNode::ParseRelaxed(R"({stage: "99.7", family_info_id: "7"})"));
    player.Tap("BTN_Player/Off").WaitFor("Acorns");
    EXPECT_EQ(Stages().at(0), 99);

    EXPECT_TRUE(player.Tap("Acorns").Wait(1).Sees("BTN_GuildInfo"));
    // Scrolling the list puts the offer away.
    EXPECT_FALSE(player.Scroll("_scrollView", {0, 30}).Wait(1).Sees("BTN_GuildInfo"));
    player.Tap("Acorns").Tap("BTN_GuildInfo").WaitFor("This guild couldn't be found.").PressBack();

    // The cool-down has to end after 60 seconds of waiting even so. Measured by the date he sees,
    // it would last two days longer. The fresh load then replaces the altered record.
    clock->wrongBy = -2 * DAY; // he sets it back
    player.FindWayHome().Wait(60);
    Visit();
    EXPECT_FALSE(player.Sees("Acorns"));
}

TEST_F(Ranking, TheWayToTheGuildsOfTheBestCoversNobodyElse)
{
    const auto areaOf = [](const std::string& widget)
    { return player::Sight::AreaOf(*player::Sight::Find(widget).at(0)); };
    player.StartAsGuestAt(5);
    Visit();
    player.Tap("BTN_Royal/Off").WaitFor("_topRankCell").Wait(1);
    for (const int place : {1, 2, 3})
    {
        player.Tap(platform::Format("Place{0}/Guild", place)).WaitFor("BTN_GuildInfo");
        const platform::Rect button = areaOf("BTN_GuildInfo");
        for (const int other : {1, 2, 3})
        {
            const platform::Rect photo = areaOf(platform::Format("Place{0}/Photo", other));
            // Compares left and right edges alone: a button from 100 to 200 passes beside a photo
            // that starts at 210, but not beside one that starts at 150. The photo of the chosen
            // place itself may be covered.
            EXPECT_TRUE(other == place || button.Right() < photo.x || photo.Right() < button.x)
                << place << " and " << other;
        }
    }
}

TEST_F(Ranking, WhoPlaysInTheLeagueComesFirstAndEqualsKeepTheirOrder)
{
    struct Entry
    {
        std::string user, stage, league;
    };
    player.StartAsGuestAt(5);
    // He has not visited the ranking, so these five are the whole list. "null" and "None" stand
    // for no league, whereas "0" is a league stage.
    for (const Entry& entry : std::vector<Entry>{
             {"a", "12", "null"}, {"b", "12.7", ""}, {"c", "3", "0"}, {"d", "12", "None"}, {"e", "2", "4"}})
    {
        platform::JsonNode node;
        node.Set("stage", entry.stage);
        node.Set("top_league_stage", entry.league);
        const auto record = std::make_shared<game::ServerDatas::RankingInfo>();
        record->DecodeFromJson(node);
        game::ServerModel::Instance().ranking_info_set().SetByServer(entry.user, record);
    }

    std::string order;
    for (const auto& entry : game::Rankings::OfStages())
        order += entry->user_id;
    // League stages come first, 4 before 0: e, c. Then the plain stages: b with 12.7, and a before
    // d, who both have 12 and keep the order in which they came.
    EXPECT_EQ(order, "ecbad");
}
}
