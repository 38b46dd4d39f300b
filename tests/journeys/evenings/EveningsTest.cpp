/*
 * Follows a guest through whole evenings and, at each stop on the home page, compares what he
 * reads there with the books. ExpectAtHome is that common check, and LeaveStage gives a begun
 * stage up on purpose. Each step builds on the hearts and coins of the one before, so the order
 * within a test matters.
 */
#include "tests/player/Journey.h"

namespace
{
using player::BoardSense::Aim;

class Evenings : public Journey
{
protected:
    void ExpectAtHome(int stage, int hearts, int coins)
    {
        // The page groups thousands and the books do not: 1,250 has to become 1250 before the two
        // can be compared.
        std::string shownCoins = player.Reads("TXT_Cash");
        std::erase(shownCoins, ',');
        EXPECT_EQ(player.Reads("BTN_Stage"), "STAGE " + std::to_string(stage));
        EXPECT_EQ(player.Reads("TXT_Heart"), std::to_string(hearts));
        EXPECT_EQ(shownCoins, std::to_string(coins));
        EXPECT_EQ(Books().stage, stage);
        EXPECT_EQ(Books().hearts, hearts);
        EXPECT_EQ(Books().coins, coins);
    }

    // Giving up a begun stage costs a heart unless hearts are free. It waits for his turn first,
    // since the pause button is tapped on a board that is ready.
    void LeaveStage() { player.AwaitTurn().Tap("BTN_pause").Tap("BTN_Quit").Tap("BTN_Leave").ReachHome(); }
    int64_t Owned(const std::string& item) const { return Books().items[item].count; }
};

TEST_F(Evenings, TheFirstLeadsToStageFourWhereTheNextGoesOn)
{
    player.SignInAsGuest().ReachHome(); // through the first two stages
    ExpectAtHome(3, 5, 160);            // with the gift of the friends whom he meets there

    // A single move, so that the call interrupts a stage that is under way and must go on
    // afterwards.
    player.EnterStage().AwaitTurn().MakeMove(Aim::WIN);
    player.LeaveFor(300).Tap("PopupGamePause/BTN_exit").Play(Aim::WIN).ReachHome(); // a phone call
    // The win brings 15 coins, from 160 to 175, and costs no heart.
    ExpectAtHome(4, 5, 175);
    const std::string stars = player.Reads("Chest_Star/TXT_Gauge");
    EXPECT_EQ(stars, std::to_string(Books().Stars()) + "/15");

    player.LetHoursPass(22).Restart();
    ExpectAtHome(4, 5, 175);
    EXPECT_EQ(player.Reads("Chest_Star/TXT_Gauge"), stars);
}

TEST_F(Evenings, OnABadOneHeartsRunOutAndComeBackOneByOne)
{
    player.StartAsGuestAt(6);
    // He loses twice but within one try, as he continues after the first loss, so a single heart
    // is gone.
    player.EnterStage().PlayUntilLost().Tap("BTN_Continue").WaitForPopup("").PlayUntilLost().GiveUp();
    ExpectAtHome(6, 4, 100);
    EXPECT_EQ(Owned("5101"), 0);

    for (int heart = 0; heart < 4; ++heart)
    {
        player.EnterStage();
        LeaveStage();
    }
    player.EnterStage().WaitForPopup("PopupHeartLack").ReachHome();
    ExpectAtHome(6, 0, 100);

    // The first comes while he waits in front of the offer, and lets him in.
    player.LeaveFor(20 * 60).ReachHome().EnterStage().WaitForPopup("PopupHeartLack");
    // After twenty minutes away he still has none, and within ten more the first must come.
    player.WaitUntil("a heart", [&] { return Books().hearts == 1; }, 10 * 60).ReachHome();
    ExpectAtHome(6, 1, 100);
    player.EnterStage();
    LeaveStage();

    player.LetHoursPass(1).ReachHome();
    ExpectAtHome(6, 2, 100);
    player.LetHoursPass(8).Restart();
    // Hearts fill up to five and no further: an hour brought two, and eight hours add just the
    // three that were missing.
    ExpectAtHome(6, 5, 100);
}

TEST_F(Evenings, WhatMailChestAndShopGiveIsSpentOnAStage)
{
    player.StartAsGuestAt(6);
    player.Tap("BTN_Mail").Tap("Side/BTN_Mail").Tap("PopupReward/BTN_OK").ReachHome();
    ExpectAtHome(6, 5, 200);

    player.Tap("BTN_Chest").WaitFor("TXT_Screen").Tap("PopupStarArriveReward/BTN_Close").ReachHome();
    ExpectAtHome(6, 5, 250);

    player.Tap("BTN_CoinPlus").Tap("BasicPackage/BTN_Buy").Tap("BTN_StoreBuy");
    player.Tap("PopupPaymentSucess/BTN_OK").Tap("HomeButton").ReachHome();

    // Two were his from the start, three came with their notice, one lay in the chest and five in the pack,
    // with three hours of free hearts.
    player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
    EXPECT_EQ(player.Reads("OBJ_ItemElement_0/TXT_ItemCount"), "11");
    player.Tap("OBJ_ItemElement_0/BTN_Select").Tap("BTN_MainStart");
    LeaveStage();
    // An item chosen before the start is spent even if he leaves the stage: 11 become 10.
    EXPECT_EQ(Owned("3001"), 10);
    EXPECT_TRUE(player.Sees("IMG_Free"));
    EXPECT_EQ(Books().hearts, 5);

    // The three free hours are over now, so this leaving costs a heart, 5 to 4, where the one
    // before cost none.
    player.LetHoursPass(3).ReachHome().EnterStage();
    LeaveStage();
    ExpectAtHome(6, 4, 950);
}
}
