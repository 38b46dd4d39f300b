/*
 * Follows the league's chests, which run one after the other: a chest waits, is filled by matches,
 * and is emptied for its reward, which starts the next. The wait ends with time, coins or a
 * watched ad, and a new day starts afresh.
 */
#include "tests/standin/server/ServerTest.h"

namespace
{
class LeagueChestsTest : public ServerTest
{
protected:
    JsonNode Chest(const std::string& type) { return phone.Call("royal/chest")["royal_chest_set"][type]; }
    JsonNode Skip(int offered)
    {
        return phone.Call("royal/init/chest",
                          {{"type", "silver"}, {"cost", "1:0:" + std::to_string(offered)}});
    }
    JsonNode Empty(const std::string& type) { return phone.Call("royal/reward/chest", {{"type", type}}); }
    void PlayMatch() { phone.Call("royalranking/score", {{"inc_score", "40"}, {"rank", "1"}}); }
};

TEST_F(LeagueChestsTest, OneAfterTheOtherOpensFillsAndIsEmptied)
{
    EXPECT_FALSE(Chest("silver")["ready"].Bool());
    // Played during the wait, so it isn't counted: the count is still 0 when the chest is ready.
    PlayMatch(); // It is too early.
    Pass(3 * MINUTE);
    EXPECT_TRUE(Chest("silver")["ready"].Bool());
    EXPECT_EQ(Chest("silver")["count"].Int(), 0);
    PlayMatch();
    PlayMatch();
    // Two matches don't fill it; the third does.
    EXPECT_EQ(ErrorOf(Empty("silver")), Refusal::BAD_REQUEST);
    PlayMatch();
    const int64_t coins = Books().coins;
    EXPECT_FALSE(Empty("silver")["reward_list"].Items().empty());
    EXPECT_GT(Books().coins, coins);
    EXPECT_EQ(ErrorOf(Empty("silver")), Refusal::ALREADY_RECEIVED);
    // Emptying silver has started gold, but not yet platinum.
    EXPECT_NE(Chest("gold")["initialized"].Long(), 0);
    EXPECT_EQ(Chest("platinum")["initialized"].Long(), 0);
}

TEST_F(LeagueChestsTest, SkippingTheWaitCostsWhatTheServerReckons)
{
    Chest("silver");
    const int64_t coins = Books().coins;
    EXPECT_EQ(ErrorOf(Skip(0)), Refusal::BAD_REQUEST);
    EXPECT_EQ(Books().coins, coins);
    EXPECT_TRUE(Skip(1000)["royal_chest_set"]["silver"]["ready"].Bool());
    // 1000 were offered, yet only the server's own price of 3 is taken.
    EXPECT_EQ(Books().coins, coins - 3);
    EXPECT_EQ(ErrorOf(Skip(3)), Refusal::ALREADY_RECEIVED);
}

TEST_F(LeagueChestsTest, AnAdPaysForTheWaitOfOneChest)
{
    Chest("silver");
    const int64_t coins = Books().coins;
    // The ad must be seen after the chest has started, so it is dated just behind that. The offer
    // of 0 then passes.
    Change([](Player& player) { player.adViews["8"] = {player.leagueChests["silver"].started + 1}; });
    EXPECT_TRUE(Skip(0)["royal_chest_set"]["silver"]["ready"].Bool());
    EXPECT_EQ(Books().coins, coins);
}

TEST_F(LeagueChestsTest, ADayBringsNewOnes)
{
    Chest("silver");
    Pass(3 * MINUTE);
    PlayMatch();
    Pass(DAY);
    EXPECT_EQ(Chest("silver")["count"].Int(), 0);
    EXPECT_FALSE(Chest("silver")["ready"].Bool());
}
}
