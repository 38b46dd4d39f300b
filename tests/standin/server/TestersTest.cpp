// What only the developer menu asks.
#include "tests/standin/server/ServerTest.h"

namespace
{
class TestersTest : public ServerTest
{
protected:
    JsonNode GoTo(const std::string& stage)
    {
        return phone.Call("stage/info/set", {{"stage", stage}, {"episode", "1"}, {"force", "True"}});
    }
};

TEST_F(TestersTest, OnlyACallOfItsOwnJumpsAndSkippedStagesCountAsCleared)
{
    // Stage 7 has a result before the jump. Going to 40 fills the gaps up to stage 39, but must
    // not replace this single star.
    Change([](Player& player) { player.results["7"] = {.stars = 1, .score = 50}; });
    const JsonNode answer = GoTo("40");
    EXPECT_EQ(answer["stage_info"]["current_stage"].Int(), 40);
    EXPECT_EQ(answer["stage_set"]["39"]["star_cnt"].Int(), 3);
    EXPECT_EQ(Books().results.size(), 39u);
    EXPECT_EQ(Books().results["7"].stars, 1);

    // The same request is refused inside a batch, and so is a stage that is far too high; after
    // both the player still stands at 40.
    EXPECT_EQ(
        ErrorOf(phone.Batch({{"stage/info/set", {{"stage", "50"}, {"episode", "1"}, {"force", "True"}}}})),
        Refusal::BAD_REQUEST);
    EXPECT_EQ(ErrorOf(GoTo("100000")), Refusal::BAD_REQUEST);
    EXPECT_EQ(Books().stage, 40);
    // Going back moves the player and takes no results away.
    GoTo("3");
    EXPECT_EQ(Books().stage, 3);
    EXPECT_EQ(Books().results.size(), 39u);
}

TEST_F(TestersTest, TutorialsAndAdsCountAnew)
{
    Change(
        [](Player& player)
        {
            // Two keys, because the calls differ: reward/delete takes 9 and leaves 211, which goes
            // with royal/tutorial/reset.
            player.tutorialsPaid = {{"9", 1}, {"211", 1}};
            player.adViews = {{"1", {1}}};
        });
    phone.Call("reward/delete", {{"key_str", "tutorial"}});
    EXPECT_THAT(Books().tutorialsPaid, testing::ElementsAre(testing::Pair("211", 1)));
    phone.Call("royal/tutorial/reset");
    EXPECT_TRUE(Books().tutorialsPaid.empty());
    EXPECT_EQ(phone.Call("ads/del/user/ad/info")["user_ad_info_set"]["1"]["views"].Text(), "0");
    // Books returns a copy, so a lookup that adds a missing entry doesn't touch the server's data.
    EXPECT_TRUE(Books().adViews["1"].empty());
}
}
