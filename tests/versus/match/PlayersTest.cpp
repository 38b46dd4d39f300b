/*
 * Checks how BlitzManager keeps the players of a match: their order, clocks, names, targets and
 * the states of the game. Most tests speak for the server by sending ticks through Run and then
 * read the ranking or the target list. Each tick carries an end time and a state for every player
 * it names, and the places follow from these. Several tests cut the network, after which the
 * manager must carry the match on offline from what it last knew.
 */
#include "tests/versus/match/MatchFixture.h"

#include <ranges>

namespace game
{
namespace
{
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

class PlayersTest : public MatchFixture
{
protected:
    PlayersTest()
    {
        match.JoinQuickMatch("quick:3:1200:abc");
        match.ChangeGameState(EGameState::PLAYING, true);
    }
};

TEST_F(PlayersTest, WhoLastsLongestIsFirst)
{
    // The player and b end at the same moment; the player is placed before b.
    Run({{"7", START + 5000}, {"a", START + 9000}, {"b", START + 5000}, {"c", START + 7000}});
    EXPECT_EQ(Places(), "a c 7 b ");
    EXPECT_EQ(match.GetMyRanking(), 3);

    WSPresenceUserData leaver;
    leaver.user_id = "a";
    match.OnLeave("quick:3:1200:abc", leaver);
    // His end is set back from 9000 to the time of the last tick, which puts him behind all who
    // still play.
    EXPECT_EQ(Places(), "c 7 b a ") << "his time ended as he left";
    // The tick still grants him 20 seconds, but whoever has left stays last and is not counted as
    // playing.
    Run({{"7", START + 5000}, {"a", START + 20'000}, {"b", START + 8000}, {"c", START + 7000}}, 500);
    EXPECT_EQ(Places(), "b c 7 a ");
    EXPECT_EQ(match.PlayingUserCount(), 3);
}

TEST_F(PlayersTest, TheWinnersTimeEndsAfterAllOthersAndWithTheGame)
{
    const User loser{"a", START + 60'800, EState::finished};
    const User last{"b", START + 60'900, EState::finished};
    // First everybody plays, so that the next tick is the one that knocks a and b out.
    Run({{"7", START + 90'000}, {"a"}, {"b"}});
    Run({{"7", START + 90'000}, loser, last}, 60'000);
    match.OnFrame();
    std::vector<float> times;
    for (const RankingDataPtr& row : match.RankList())
        times.push_back(row->GetPlayTime_float());
    // The winner's clock would have run to 90 seconds. He gets a hundredth more than the last
    // loser instead: 60.9 becomes 60.91.
    EXPECT_THAT(times, ElementsAre(60.91f, 60.9f, 60.8f));
}

TEST_F(PlayersTest, TheNoticeTellsHowManyAreLeft)
{
    std::vector<User> users{{"7"}};
    for (int rival = 1; rival < 12; ++rival)
        users.push_back({"rival" + std::to_string(rival)});
    Run(users);
    // Four of twelve drop out in one tick, so the count goes from 12 to 8 without ever being 10.
    // The notice must tell the 8 that are left.
    for (User& loser : users | std::views::drop(8))
        loser.state = EState::finished;
    Run(users, 500);
    EXPECT_THAT(bars->playersLeft, ElementsAre(8)) << "past ten";
}

TEST_F(PlayersTest, TheServersLastWordCounts)
{
    Run({{"7"}, {"a"}});
    WSBlitzGameFinish finish("FINISH_GAME", "room", "body", START + 9000);
    finish.AddRank({.id = "a", .grade = 1, .until_tm = START + 1000, .rank = 2});
    finish.AddRank({.id = "7", .grade = 1, .until_tm = START + 8000, .rank = 1});
    // He was never in the room, so the ranking must not gain a row for him.
    finish.AddRank({.id = "ghost", .grade = 1, .until_tm = START + 9000, .rank = 3});
    match.OnShout("quick:3:1200:abc", finish);
    EXPECT_EQ(Places(), "7 a ");
    // The time is reckoned from the server's until_tm, 8000 ms after the start, and not from the
    // 65 seconds of the last tick.
    EXPECT_EQ(match.GetMyRankingData()->GetPlayTime(), 8);
}

TEST_F(PlayersTest, EachModeAimsAtItsOwnTargets)
{
    using enum EBlitzQuickTarget;
    // The order is a, b, c, d and then the player, so he himself is among the lowest three.
    Run({{"7", START + 1}, {"a", START + 5}, {"b", START + 4}, {"c", START + 3}, {"d", START + 2}});
    match.SetBlitzQuickTarget(TOP);
    EXPECT_THAT(match.AttackTargets(), UnorderedElementsAre("a", "b", "c"));
    match.SetBlitzQuickTarget(BOTTOM);
    EXPECT_THAT(match.AttackTargets(), UnorderedElementsAre("b", "c", "d")) << "never himself";

    match.TapTarget("a");
    match.TapTarget("b");
    // A tap on another rival replaces the target instead of adding one.
    EXPECT_THAT(match.AttackTargets(), ElementsAre("b"));
    EXPECT_EQ(match.BlitzQuickTarget(), MANUAL);
    EXPECT_EQ(match.GetAttackTargetId(), "b");
    // A second tap on the same rival lets him go and returns the mode to RANDOM.
    match.TapTarget("b");
    EXPECT_THAT(match.AttackTargets(), IsEmpty());
    EXPECT_EQ(match.BlitzQuickTarget(), RANDOM);
    EXPECT_THAT(match.GetAttackTargetId(), testing::AnyOf("a", "b", "c", "d"));

    match.Clear();
    match.SetBlitzQuickTarget(TOP);
    EXPECT_EQ(match.BlitzQuickTarget(), RANDOM) << "nobody has a place";
    EXPECT_EQ(match.GetAttackTargetId(), "");
}

// Bots fill the room.
TEST_F(PlayersTest, EverybodyHasANameAfterTheNetworkIsLost)
{
    match.AddProfileData("a", "Owl", "", 1, 0);
    Run({{"7"}, {"a"}});
    match.OnDisconnected();
    ASSERT_TRUE(match.IsOfflineMode());
    // Two seconds of frames give the bots time to take the free places up to 20.
    Frames(20, 0.1);
    EXPECT_EQ(match.RankingCount(), 20);
    for (const RankingDataPtr& row : match.RankList())
    {
        const ProfileData* profile = match.TryGetProfileData(row->UserId);
        // A profile without a name shows its id, so a name equal to the id means that none was
        // given.
        if (row->UserId != "7")
            EXPECT_TRUE(profile && profile->Name != row->UserId) << row->UserId;
    }
}

TEST_F(PlayersTest, NobodyJoinsOnceHeIsOut)
{
    Run({{"7", START + 1000, EState::finished}, {"a"}, {"b"}}, 1000);
    match.OnDisconnected();
    ASSERT_TRUE(match.IsOfflineMode());
    Frames(20, 0.1);
    // The player had already finished, so no bots fill the room and his third place stands.
    EXPECT_EQ(match.RankingCount(), 3);
    EXPECT_EQ(match.GetMyRanking(), 3);
}

// The room is closed by then, and the board on its way.
TEST_F(PlayersTest, WhoLosesTheNetworkAsTheCountdownEndsPlaysAllTheSame)
{
    match.Clear();
    match.JoinQuickMatch("quick:3:1200:abc");
    match.OnShout("quick:3:1200:abc", WSBlitzReadyData(0, "room", "body", START));
    match.OnDisconnected();
    match.SendLoadingCompleteMessage();
    EXPECT_EQ(match.GameState(), EGameState::COUNTDOWN);
}

TEST_F(PlayersTest, EverybodyHasANameAndAPicture)
{
    // The words None and null count as missing, just as empty text does. The id then serves as the
    // name and also determines the picture.
    match.AddProfileData("17", "None", "", 1, 0);
    match.AddProfileData("bot_1t0@3", "", "null", 1, 0);
    EXPECT_EQ(match.TryGetProfileData("17")->Name, "17");
    EXPECT_EQ(match.TryGetProfileData("17")->ImageUrl, "profile_bot_18");
    EXPECT_EQ(match.TryGetProfileData("bot_1t0@3")->ImageUrl, "profile_bot_01");
    EXPECT_EQ(match.TryGetProfileData("nobody"), nullptr);
}

TEST_F(PlayersTest, AGameOnlyMovesForward)
{
    using enum EGameState;
    match.Clear();
    // A cleared match must pass READY before LOADING, yet from READY it may go straight to
    // PLAYING. Only the force flag allows a step back.
    EXPECT_FALSE(match.ChangeGameState(LOADING));
    EXPECT_TRUE(match.ChangeGameState(READY));
    EXPECT_TRUE(match.ChangeGameState(PLAYING));
    EXPECT_FALSE(match.ChangeGameState(READY));
    EXPECT_TRUE(match.ChangeGameState(READY, true));
}
}
}
