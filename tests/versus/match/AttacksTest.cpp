/*
 * Checks attacks in a match, both online, where messages are handed straight to the manager, and
 * against bots, where an offline room keeps the time. Covered are points turned into time, bombs
 * that arrive, shares in a knock-out, attacks among others, and the loss of the network.
 * StartOnline() or StartAgainstBots() must come first, except in the last test, which only runs
 * the routine that reconnects. Bombs are counted through an event that the fixture listens to.
 */
#include "framework/core/news/ObserverManager.h"
#include "framework/core/settings/EScene.h"
#include "native/MorvelantNativeExtension.h"
#include "platform/device/NetworkState.h"
#include "puzzle/model/records/Versus.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "tests/versus/match/MatchFixture.h"
#include "versus/match/offline/OfflineSocket.h"

namespace game
{
namespace
{
using testing::ElementsAre;

class AttacksTest : public MatchFixture, IHashReceiver
{
protected:
    static constexpr const char* ROOM = "quick:3:1200:abc";

    AttacksTest() { ObserverManager::it().AddEventListener(*this, EObserverEventKey::BLITZ_ATTACKED); }

    // Five play: the player, whose id is "7", and four others. The state is set to PLAYING before
    // the room's data arrive.
    void StartOnline()
    {
        match.JoinQuickMatch(ROOM);
        match.ChangeGameState(EGameState::PLAYING, true);
        Run({{"7"}, {"a"}, {"b"}, {"c"}, {"d"}});
    }
    void StartAgainstBots()
    {
        match.StartOfflineMode(BlitzManager::Offline_RoyalTest, 3);
        match.ChangeGameState(EGameState::PLAYING, true);
        match.Offline()->OnLoadingComplete();
        Frames(70);
    }
    // The moment the player's time runs out, in milliseconds. A gain of 5000 is therefore five
    // seconds.
    int64_t EndOfMine() const { return match.Offline()->Room().Find("7")->EndTm; }

    int bombs = 0; // Those that have come.

private:
    void ReceiveEvent(EObserverEventKey, const Hashtable&) override { ++bombs; }
};

TEST_F(AttacksTest, PointsBecomeTime)
{
    struct Case
    {
        float points;
        bool isSpent; // The player spends them by hand.
        float left;
        int64_t won;
    };
    // By hand, 50 points buy 5 seconds, and fewer than 50 buy nothing. A full 100 is spent by
    // itself for 15 seconds, so 250 points give 30 and leave 50, while 99 stay untouched.
    const Case CASES[] = {{40, true, 40, 0},
                          {60, true, 10, 5000},
                          {104, false, 4, 15'000},
                          {250, false, 50, 30'000},
                          {99, false, 99, 0}};
    StartAgainstBots();
    for (const Case& each : CASES)
    {
        // ChangeAttackPoint() adds to what is there, so taking away the present amount empties the
        // jar before each case.
        match.ChangeAttackPoint(-match.AttackPoint());
        const int64_t before = EndOfMine();
        match.ChangeAttackPoint(each.points);
        if (each.isSpent)
            match.UseAttackPoint();
        EXPECT_EQ(match.AttackPoint(), each.left) << each.points;
        EXPECT_EQ(EndOfMine() - before, each.won) << each.points;
    }
    match.ChangeAttackPoint(-500);
    EXPECT_EQ(match.AttackPoint(), 0);
}

TEST_F(AttacksTest, BombsComeOneAFrameAndNeverMoreThanABoardHolds)
{
    StartOnline();
    match.AddProfileData("a", "Ant", "", 1, 0);
    const auto attack = [&](int count)
    {
        WSBattleData battle(WSBattleData::BATTLE_TYPE_ATTACK, "a");
        match.OnBattle(ROOM, battle.SetTarget("7").SetValue(3).SetCount(count));
    };
    // Both bombs come from one attack, but only one arrives in the first frame. The attacks with
    // counts of -1 and 0 that follow must neither add a bomb nor take one away, so the total stays
    // 2.
    attack(2);
    Frames(1);
    EXPECT_EQ(bombs, 1);
    attack(-1);
    attack(0);
    Frames(5);
    EXPECT_EQ(bombs, 2);
    Frames(60);
    // Cleared so that the list shows only who is reported during the flood below.
    bars->attackers.clear();
    // Added up, these counts come to 40 trillion, far beyond a 32-bit number. The waiting bombs
    // must stop at 81, and 200 frames are enough for them to come one by one. The attacker is
    // reported once and not 20,000 times.
    for (int i = 0; i < 20'000; ++i)
        attack(2'000'000'000);
    Frames(200);
    EXPECT_EQ(bombs, 2 + 81);
    EXPECT_THAT(bars->attackers, ElementsAre("a"));
}

TEST_F(AttacksTest, TheThreeWhoHaveDealtMostShareAKnockOut)
{
    StartOnline();
    WSShoutUpdateUserStatus status;
    // Adds one loser and the damage dealt to him to the same status, so that all four knock-outs
    // reach the match in a single message.
    const auto knockOut = [&](const std::string& loser, std::vector<std::pair<std::string, int64_t>> dealt)
    {
        WSShoutUpdateUserStatus::Damage damage{.UserId = loser, .DealingData = {}};
        for (const auto& [id, amount] : dealt)
            damage.AddDealingData(id, amount);
        status.AddFinishTarget(loser).AddDamage(damage);
    };
    std::vector<int> shares;
    match.News()->Kill.Subscribe([&](const KillBonusInfo& kill) { shares.push_back(kill.ContributionRank); });
    // The player is second here, behind "b". With "b" he is fourth and gets no share, to "c" he
    // has dealt nothing, and "d" falls without any damage listed. That leaves one share, of rank
    // 2.
    knockOut("a", {{"b", 9000}, {"7", 5000}});
    knockOut("b", {{"a", 3000}, {"c", 3000}, {"d", 3000}, {"7", 2000}});
    knockOut("c", {{"a", 3000}});
    status.AddFinishTarget("d");
    match.OnShout(ROOM, status);
    EXPECT_THAT(shares, ElementsAre(2));
    EXPECT_THAT(match.GetKillContributeTargets(), ElementsAre("a"));
}

TEST_F(AttacksTest, OthersAreSeenToAttackWhileBothPlay)
{
    StartOnline();
    // True if the attack left exactly one record to watch. The records are used up by the count,
    // so one call doesn't affect the next.
    const auto sees = [&](const std::string& from, const std::string& target)
    {
        WSBattleData battle(WSBattleData::BATTLE_TYPE_ATTACK, from);
        match.OnBattle(ROOM, battle.SetTarget(target).SetCount(1));
        return ConsumeRecords<BlitzWatchingAttack>() == 1;
    };
    EXPECT_TRUE(sees("a", "b"));
    // The player's own attack isn't reported as one among others, and neither is one at somebody
    // who isn't in the match.
    EXPECT_FALSE(sees("7", "b"));
    EXPECT_FALSE(sees("a", "nobody"));
    EXPECT_FALSE(sees("a", ""));
}

TEST_F(AttacksTest, AGameThatLosesItsNetworkGoesOnAsItStood)
{
    StartOnline();
    // "b" is already out when the connection is lost. The offline match that takes over must not
    // treat this as a new knock-out that earns time.
    Run({{"7", START + 50'000}, {"a", START + 20'000}, {"b", START, EState::finished}}, 10'000);
    match.OnDisconnected();
    EXPECT_TRUE(match.CurrentTopic().IsContinueOffline());
    EXPECT_EQ(EndOfMine(), START + 50'000) << "nobody wins time by those who were out before";
    EXPECT_EQ(match.RankingCount(), 20);
    // Ten frames of 0.1 seconds make one second per turn. The limit of 300 keeps the test from
    // running on forever if the match doesn't end.
    for (int seconds = 0; seconds < 300 && match.PlayingUserCount() > 1; ++seconds)
        Frames(10, 0.1);
    EXPECT_LE(match.PlayingUserCount(), 1);
    // Whoever was out before the network was lost keeps the last place in the offline ranking.
    EXPECT_EQ(match.RankList().back()->UserId, "b");
}

// Notes the name of the scene instead of changing to it, and leaves the routines it is given
// unused.
struct LobbySeen final : SceneSwitchPort
{
    void ChangeScene(std::string_view scene, Routine, Routine, Routine, bool) override { shown = scene; }
    std::string shown;
};

TEST_F(AttacksTest, WhoWaitsForTheNetworkComesToTheLobbyAsSoonAsItIsBackAndElseAfterNineSeconds)
{
    struct Case
    {
        int backAfter; // seconds
        int inLobbyAfter;
    };
    MorvelantNativeExtension::Instance().Initialize({}, "Main", EPlatformType::Editor);
    // A network that is there at once leads to the lobby after about three seconds, and one that
    // returns after five leads there at about six. A return after 100 lies beyond the loop's 20
    // seconds, so that case shows the limit of nine.
    for (const auto& [backAfter, inLobbyAfter] : {Case{0, 3}, Case{5, 6}, Case{100, 9}})
    {
        SCOPED_TRACE(backAfter);
        // Each case gets its own network and lobby, since the loop below ends as soon as a scene
        // has been noted.
        const auto network = std::make_shared<platform::FixedNetworkState>();
        const auto lobby = std::make_shared<LobbySeen>();
        platform::NetworkState::Use(network);
        SceneSwitchPort::Use(lobby);
        network->status = platform::NetworkState::NOT_CONNECTED;
        match.StartRoutine(match.CO_ReConnectToBlitz());
        int seconds = 0;
        for (; seconds < 20 && lobby->shown.empty(); ++seconds)
        {
            // The network comes back at the start of a second, before its ten frames run, so even
            // with 0 the routine has been started while it was still down.
            if (seconds == backAfter)
                network->status = platform::NetworkState::WIFI;
            Frames(10, 0.1);
        }
        EXPECT_EQ(lobby->shown, EScene::LOBBY);
        EXPECT_NEAR(seconds, inLobbyAfter, 1);
    }
}
}
}
