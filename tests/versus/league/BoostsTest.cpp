/*
 * Checks two steps behind the boost of a match: how a drawn number becomes a grade, and how the
 * boost the player holds is read back from a user flag.
 */
#include "tests/server/ModelFixture.h"
#include "versus/league/boosts/RoyalBoostController.h"

namespace game
{
namespace
{
using EBoostGrade = RoyalBoost::EBoostGrade;

TEST(BoostsTest, TheirGradesFollowTheChances)
{
    struct Case
    {
        std::string rates;
        int drawn;
        EBoostGrade grade;
    };
    // The chances are added up from the rarest, at the end. Up to 5 is Legend, up to 50 Unique, up
    // to 300 Rare and the rest Common, so 300 and 301 lie on either side of a border.
    const std::string usual = "700:250:45:5";
    for (const auto& [rates, drawn, grade] : {Case{usual, 5, EBoostGrade::Legend},
                                              {usual, 6, EBoostGrade::Unique},
                                              {usual, 50, EBoostGrade::Unique},
                                              {usual, 300, EBoostGrade::Rare},
                                              {usual, 301, EBoostGrade::Common},
                                              {"", 1, EBoostGrade::Common}})
        EXPECT_EQ(RoyalBoostController::GradeOf(drawn, RoyalBoostController::ParseChances(rates)), grade)
            << rates << " " << drawn;
}

TEST_F(ModelFixture, TheHeldBoostIsRestoredFromItsFlag)
{
    // An id of 0 stands for no boost. A number without a boost and a text that is no number both
    // lead there.
    for (const auto& [flag, id] : {std::pair("14", 14), {"15", 0}, {"none", 0}})
    {
        FillModel(std::string("user_flag_list: [{key: boost, value: \"") + flag + "\"}]");
        RoyalBoostController boosts;
        boosts.Init();
        EXPECT_EQ(boosts.CurrentBoost ? boosts.CurrentBoost->id : 0, id) << flag;
    }
}
}
}
