/*
 * Checks the player's talents: the values that follow from the server's levels, the limits set by
 * cleared stages, and the purchase of levels. UpdateMyTalent() only notes a wish, SaveServerData()
 * sends what hasn't been sent yet, and the answer arrives some frames later. Until then the noted
 * levels still count as pending.
 */
#include "tests/server/FakeGameServer.h"
#include "tests/server/ModelFixture.h"
#include "versus/league/RoyalTalentModel.h"

namespace game
{
namespace
{
using enum RoyalTalent::ETalentType;

class TalentsTest : public ModelFixture
{
protected:
    TalentsTest() { FillModel("user_info: {id: 7}"); }
    FakeGameServer server;
    RoyalTalentModel talents;
};

TEST_F(TalentsTest, MyTalentFollowsTheServersLevels)
{
    // The keys are the numbers of the talent types, as the name ABILITY_NAME_9 shows. The total of
    // 29 is 7 + 7 + 4 + 11, so it also counts a talent whose level has no entry in the table.
    FillModel(R"(talent_set: {"1": {level: 7}, "2": {level: 7}, "8": {level: 4}, "9": {level: 11}})");
    EXPECT_FLOAT_EQ(talents.GetMyTalent(IncreaseTime)->value, 1.4f);
    EXPECT_FLOAT_EQ(talents.GetMyTalent(IncreaseCounterRate)->value, 3.5f);
    EXPECT_FLOAT_EQ(talents.GetMyTalent(AttackImmuneRate)->value, 4);
    EXPECT_EQ(talents.GetMyTalent(AttackImmuneRate)->name, "ABILITY_NAME_9");
    EXPECT_EQ(talents.GetMyTalent(SummonSpecialBlockRate), nullptr); // Beyond the table.
    // A talent the server doesn't mention still exists, at level 0, unlike the missing entry
    // above.
    EXPECT_EQ(talents.GetMyTalent(IncreaseBombDamage)->level, 0);
    EXPECT_EQ(talents.GetTotalLevel(), 29);
}

TEST_F(TalentsTest, ClearedStagesEarnLevels)
{
    FillModel(R"(talent_set: {"1": {level: 3}})");
    // Ten cleared stages raise the limit by one, from 1 up to 90. What can be bought is the limit
    // less the 3 levels held, kept between 0 and 10: 95 stages give 10 - 3 = 7, while 300 would
    // give 28 and are cut to 10.
    for (const auto& [cleared, limit, buyable] :
         {std::tuple{-1, 1, 0}, {9, 1, 0}, {10, 2, 0}, {95, 10, 7}, {300, 31, 10}, {5000, 90, 10}})
    {
        EXPECT_EQ(talents.GetLevelLimit(cleared), limit) << cleared;
        EXPECT_EQ(talents.GetUpgradableLevelCount(cleared), buyable) << cleared;
    }
}

// While one purchase is under way, the next mustn't pay for it again.
TEST_F(TalentsTest, EachLevelIsSentOnce)
{
    int answers = 0;
    const auto answered = [&](bool) { ++answers; };
    talents.UpdateMyTalent(AdditionalContributePoint, 1);
    talents.UpdateMyTalent(AdditionalContributePoint, 1);
    talents.UpdateMyTalent(IncreaseCounterRate, 1);
    talents.SaveServerData(answered);
    // The two levels are on their way but not confirmed, so they remain pending. The next save
    // must nevertheless send only what was added after the first.
    EXPECT_EQ(talents.GetWillUpdateOffset(AdditionalContributePoint), 2);
    talents.UpdateMyTalent(IncreaseTime, 1);
    talents.SaveServerData(answered);
    talents.SaveServerData(answered); // Nothing is left to send.
    Frames(10);

    std::vector<std::string> sent;
    for (const auto& call : server.calls)
    {
        if (call.method == EServerMethod::ATALENT_INC)
            sent.push_back(call["update_info"]);
    }
    // The two single steps of type 5 travel as one entry of 2. The third save sends nothing and
    // doesn't call back either, hence two answers.
    EXPECT_EQ(sent, (std::vector<std::string>{"{\"5\":\"2\",\"2\":\"1\"}\n", "{\"1\":\"1\"}\n"}));
    EXPECT_EQ(answers, 2);
    EXPECT_EQ(talents.GetWillUpdateOffset(AdditionalContributePoint), 0);
}

TEST_F(TalentsTest, ARefusedPurchaseIsForgotten)
{
    server.answer = [](const FakeGameServer::Call&) { return FakeGameServer::Failure(404); };
    // Starts as true, so that false can come only from the callback.
    bool success = true;
    talents.UpdateMyTalent(IncreaseTime, 1);
    talents.SaveServerData([&](bool accepted) { success = accepted; });
    Frames(10);
    EXPECT_FALSE(success);
    EXPECT_EQ(talents.GetWillUpdateOffset(IncreaseTime), 0);
}
}
}
