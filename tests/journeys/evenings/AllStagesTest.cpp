/*
 * Plays one new guest from stage 3 to the last stage and compares the home page with the books
 * after each. TryOut takes the place of ordinary play on stages that bring a new item, and
 * ClearStage steps in if the books show the stage still open. OpenFullChest comes before the coins
 * are compared. Each round needs the home page that the round before has left.
 */
#include "platform/data/Format.h"
#include "tests/player/Journey.h"

namespace
{
constexpr platform::Vec2 ON_THE_BOARD{360, 560};

// An item, and the stage in which a new player tries it. Its slot is open by then.
struct Novelty
{
    int stage;
    std::string item;
    std::string slot;
    // True for an item picked in PopupGameStart before the stage begins, false for one that is
    // aimed at the board during play.
    bool isChosenBefore;
};

const Novelty NOVELTIES[]{
    {5, "4001", "IGItemElement_1/BTN_Select", false}, {6, "3001", "OBJ_ItemElement_0/BTN_Select", true},
    {7, "4002", "IGItemElement_2/BTN_Select", false}, {8, "3002", "OBJ_ItemElement_1/BTN_Select", true},
    {9, "4003", "IGItemElement_3/BTN_Select", false}, {11, "3003", "OBJ_ItemElement_2/BTN_Select", true},
};

class AllStages : public Journey
{
protected:
    void TryOut(const Novelty& novelty)
    {
        // Counted before the start and again before the stage is played out, so nothing won at its
        // end can hide the use.
        const int64_t owned = Books().items[novelty.item].count;
        player.Tap("BTN_Stage").WaitForPopup("PopupGameStart");
        if (novelty.isChosenBefore)
            player.Tap(novelty.slot);
        player.Tap(player.Sees("BTN_NoAdStart") ? "BTN_NoAdStart" : "BTN_MainStart").AwaitTurn();
        if (!novelty.isChosenBefore)
            player.Tap(novelty.slot).Wait(1).TapAt(ON_THE_BOARD).Wait(3);
        EXPECT_EQ(Books().items[novelty.item].count, owned - 1) << novelty.item;
        player.Play(player::BoardSense::Aim::WIN).ReachHome();
    }

    void OpenFullChest()
    {
        // Without a reward count on show the chest is left alone, so this can be called after
        // every stage.
        if (player.Wait(3).Sees("TXT_RewardCount"))
            player.Tap("BTN_Chest").WaitFor("TXT_Screen").Tap("PopupStarArriveReward/BTN_Close").ReachHome();
    }
};

TEST_F(AllStages, ANewPlayerMeetsEveryItemAndTheChestAndAtLastHearsThatMoreWillCome)
{
    constexpr int FIRST_FROM_HOME = 3;
    clock->SetDate("2026-01-01 12:00"); // There is no league yet.
    player.SignInAsGuest().ReachHome();
    for (int stage = FIRST_FROM_HOME; stage <= player::Player::LAST_STAGE; ++stage)
    {
        SCOPED_TRACE(stage);
        ASSERT_EQ(player.Reads("BTN_Stage"), "STAGE " + std::to_string(stage));
        if (const auto* novelty = std::ranges::find(NOVELTIES, stage, &Novelty::stage);
            novelty != std::end(NOVELTIES))
            TryOut(*novelty);
        // A win in TryOut has moved the books on: after stage 5 they say 6, and ClearStage would
        // play a stage too many.
        if (Books().stage == stage)
            player.ClearStage();
        OpenFullChest();
        EXPECT_EQ(player.Reads("TXT_Cash"), platform::Format("{0:#,##0}", Books().coins));
        // While hearts are free the page may show IMG_Free instead of a number, so either is
        // accepted.
        EXPECT_TRUE(player.Sees("IMG_Free") || player.Reads("TXT_Heart") == std::to_string(Books().hearts));
    }
    EXPECT_GE(Books().chestsOpened, 1);

    player.Tap("BTN_Stage").WaitFor("Coming Soon").Tap("OK").ReachHome();
    player.Restart().Tap("BTN_Stage").WaitFor("Coming Soon");
}
}
