/*
 * Runs whole matches in the offline room, where bots replace the other people and no server
 * speaks. OpenRoom starts offline mode and joins, StartGame completes the loading, and PassSeconds
 * then drives the room frame by frame. Clocks are read from the room itself, the counts and
 * rankings from BlitzManager, so both views of the match are checked. Most times allow a second
 * either way, as the room counts in ticks.
 */
#include "framework/core/ports/TextPort.h"
#include "tests/versus/match/MatchFixture.h"
#include "versus/league/RoyalTalentController.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "versus/match/offline/OfflineSocket.h"

namespace game
{
namespace
{
// The player alone on his device, with a clock that runs as the test says.
class OfflineRoomTest : public MatchFixture
{
protected:
    // The player comes on top of the bots, so 9 bots make a room of 10.
    void OpenRoom(int bots)
    {
        match.StartOfflineMode(BlitzManager::Offline_Tutorial, bots);
        match.JoinRoyalTuto();
    }
    void StartGame()
    {
        // LOADING is forced so that the completed loading finds the match in that state; the
        // second that follows lets the room begin to run.
        match.ChangeGameState(EGameState::LOADING, true);
        match.Offline()->OnLoadingComplete();
        PassSeconds(1);
    }
    void PassSeconds(int count) { Frames(count * 10, 0.1); }
    // Find is not checked here, so the id must belong to someone in the room.
    int SecondsOf(const std::string& id) const { return match.Offline()->Room().Find(id)->RemainTime(); }
    // The player sits at index 0, so the first bot is at 1.
    std::string FirstBot() const { return match.Offline()->Room().Players()[1]->UserId; }
};

TEST_F(OfflineRoomTest, NoBotHasThePlayersName)
{
    struct Texts final : TextPort
    {
        std::optional<std::string> Text(std::string_view key) const override
        {
            // Keeps the last two characters of the key, so a key ending in 03 yields Bot03, the
            // player's own name. A key of fewer than two characters would make substr throw.
            return "Bot" + std::string(key.substr(key.size() - 2));
        }
    };
    TextPort::Use(std::make_shared<Texts>());
    FillModel("adventure_user_profile: {nickname: Bot03}");
    OpenRoom(OfflineSocket::TOTAL_BOT_NUMBER);
    std::set<std::string> names;
    for (const auto& player : match.Offline()->Room().Players())
        names.insert(match.TryGetProfileData(player->UserId)->Name);
    // A set drops duplicates, so a bot with the player's name would leave fewer than 20.
    EXPECT_EQ(names.size(), 20);
}

TEST_F(OfflineRoomTest, FillsUpAndCountsEveryClockDown)
{
    OpenRoom(9);
    EXPECT_EQ(match.TryGetProfileData(FirstBot())->Id, FirstBot());
    StartGame();
    EXPECT_EQ(match.PlayingUserCount(), 10);
    const int atStart = SecondsOf("7");
    EXPECT_NEAR(atStart, 65, 1);
    PassSeconds(5);
    EXPECT_NEAR(SecondsOf("7"), atStart - 5, 1);

    match.PauseOfflineMode();
    PassSeconds(10);
    match.ResumeOfflineMode();
    PassSeconds(1);
    // Five seconds before the pause and one after it make 6; the ten in between do not count.
    EXPECT_NEAR(SecondsOf("7"), atStart - 6, 1) << "a paused room costs nobody time";
}

TEST_F(OfflineRoomTest, SettingThePhonesClockNeitherEndsNorProlongsIt)
{
    OpenRoom(9);
    StartGame();
    const int atStart = SecondsOf("7");
    // An hour forward, then a day back. Only the ten seconds of frames may show on the player's
    // clock.
    clock->utcTicks += platform::TimeSpan::TICKS_PER_HOUR;
    PassSeconds(5);
    clock->utcTicks -= platform::TimeSpan::TICKS_PER_DAY;
    PassSeconds(5);
    EXPECT_NEAR(SecondsOf("7"), atStart - 10, 1);
    EXPECT_EQ(match.PlayingUserCount(), 10);
}

TEST_F(OfflineRoomTest, HoldsClocksUpWhileALessonExplains)
{
    OpenRoom(3);
    StartGame();
    match.Offline()->SetTimeStop(OfflineSocket::ETimeStopType::Me, 30);
    PassSeconds(50);
    // Without the stop, 50 seconds would take the clock from about 65 to about 15.
    EXPECT_NEAR(SecondsOf("7"), 30, 1);
}

TEST_F(OfflineRoomTest, ThePlayersBombsBringABotDownAndHeWinsTimeByIt)
{
    OpenRoom(3);
    StartGame();
    const std::string bot = FirstBot();
    match.Offline()->ForceKo(bot);
    const int before = SecondsOf("7");
    PassSeconds(3);
    EXPECT_THAT(match.GetKillContributeTargets(), testing::Contains(bot));
    EXPECT_EQ(match.PlayingUserCount(), 3);
    // Three seconds pass and one is won for the bot, so at most 2 are lost.
    EXPECT_GE(SecondsOf("7"), before - 2) << "a second for each who is out";
}

TEST_F(OfflineRoomTest, HisBombsCostMoreByHisTalentAndInAQuickMatchByHisBoost)
{
    constexpr int BIGGER_BOMBS = 8;
    FillModel(R"(talent_set: {"3": {level: 5}})");
    RoyalTalentController::GetController();
    RoyalBoostController::GetController().CurrentBoost = RoyalBoostController::GetBoostData(BIGGER_BOMBS);
    // The talent adds 1000 in both topics, while the boost's 2000 counts in the quick game alone.
    for (const auto& [topic, milliseconds] :
         {std::pair(BlitzManager::Offline_QuickGame, 1000 + 2000), {BlitzManager::Offline_Tutorial, 1000}})
    {
        match.StartOfflineMode(topic, 3);
        EXPECT_EQ(match.Offline()->Room().Find("7")->BombBonus, milliseconds) << topic;
    }
}

TEST_F(OfflineRoomTest, EndsWithARankingForAll)
{
    OpenRoom(19);
    StartGame();
    // The limit of 600 seconds makes a match that never ends fail instead of hanging.
    for (int seconds = 0; seconds < 600 && match.PlayingUserCount() > 1; ++seconds)
        PassSeconds(1);
    EXPECT_LE(match.PlayingUserCount(), 1);
    EXPECT_EQ(match.RankingCount(), 20);
    EXPECT_GE(match.GetMyRanking(), 1);
}
}
}
