/*
 * Buys talent levels through the server and checks the answer against the player's books. A test
 * first uses ArriveAt, since the stage limits the levels and the coins pay for them, and then
 * sends JSON text that maps a talent's number to the levels to add.
 */
#include "tests/standin/server/ServerTest.h"

namespace
{
class TalentsTest : public ServerTest
{
protected:
    static constexpr int PRICE = 10;

    JsonNode Train(const std::string& levels) { return phone.Call("atalent/inc", {{"update_info", levels}}); }
    void ArriveAt(int stage, int64_t coins)
    {
        Change(
            [=](Player& player)
            {
                player.SkipTo(stage);
                player.coins = coins;
            });
    }
};

TEST_F(TalentsTest, LevelsCostCoinsAndShowAtOnce)
{
    ArriveAt(31, 100);
    const JsonNode answer = Train("{\"3\":\"1\",\"7\":\"2\"}\n");
    EXPECT_EQ(answer["talent_set"]["7"]["level"].Int(), 2);
    // One level and two make three, so 30 of the 100 coins go.
    EXPECT_EQ(answer["adventure_user_attr"]["cash"].Int(), 100 - 3 * PRICE);
    EXPECT_EQ(phone.Call("atalent")["talent_set"]["3"]["level"].Int(), 1);
}

TEST_F(TalentsTest, RefusalsTakeNothing)
{
    const std::string tooMany = R"({"1":"10","2":"7"})"; // Who has cleared 30 stages may have 16 levels.
    // Ten and seven levels are one too many. The last number is the largest that 64 bits with a
    // sign hold, so a sum or a price made from it could overflow.
    for (const auto& [levels, coins, error] :
         {std::tuple{tooMany, 1000, Refusal::BAD_REQUEST},
          {R"({"1":"1"})", PRICE - 1, Refusal::TOO_FEW_COINS},
          {R"({"10":"1"})", 1000, Refusal::BAD_REQUEST},
          {R"({"2":"-1"})", 1000, Refusal::BAD_REQUEST},
          {R"({"2":"9223372036854775807"})", 1000, Refusal::BAD_REQUEST}})
    {
        ArriveAt(31, coins);
        EXPECT_EQ(ErrorOf(Train(levels)), error) << levels;
        EXPECT_EQ(Books().coins, coins) << levels;
        EXPECT_TRUE(Books().talents.empty()) << levels;
    }
}

// Otherwise a player could move his levels about for nothing.
TEST_F(TalentsTest, ALevelThatIsGivenBackPaysForNoOther)
{
    ArriveAt(31, 2 * PRICE);
    Train(R"({"1":"1"})");
    // The first level left 10 coins. The new one costs those 10, and a refund for the old one
    // would show here as 10 instead of 0.
    EXPECT_EQ(Train(R"({"1":"-1","2":"1"})")["adventure_user_attr"]["cash"].Int(), 0);
}
}
