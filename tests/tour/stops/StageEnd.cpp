/*
 * Shows the ways out of a stage: the pause menu, defeat, victory and the sign of a new place.
 * Defeat and victory are played out on the board, not written into the books. The books just set
 * the stage and what he owns, and that decides which offers he meets.
 */
#include "shell/curtain/SceneLoading.h"
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void Pause(Visitor& visitor)
{
    visitor.Arrive(8).EnterStage();
    visitor.AwaitBoard().Tap("IGItemElement_1/BTN_Select");
    // The item is put back with _btnExit before the pause button is tapped.
    visitor.Look("item-in-hand").Tap("_btnExit").Tap("BTN_pause");
    visitor.LookAt("PopupGamePause", "menu").Tap("BTN_Music").Tap("BTN_Sound");
    visitor.Look("muted").Tap("BTN_Quit");
    // Leaving and starting over ask in the same popup. BTN_Stay returns to the menu, from where
    // the second question can be reached.
    visitor.LookAt("PopupStageQuit", "quit").Tap("BTN_Stay").Tap("BTN_Retry");
    visitor.LookAt("PopupStageQuit", "retry");
}

void Lost(Visitor& visitor)
{
    visitor.Arrive(Visitor::USUAL_STAGE,
                   [](standin::Player& books)
                   {
                       // 19 coins don't pay for a ticket, so that buying one leads on to
                       // PopupGameShop. Without items he has no ticket to go on with, either.
                       books.coins = 19;
                       books.items.clear();
                       books.failures = 19;
                   });
    visitor.player.EnterStage().PlayUntilLost().WaitFor("OBJ_Free");
    // The free chance is used up here, and he has to lose again to see the offer that costs
    // something.
    visitor.Look("free").Tap("BTN_Continue").WaitForPopup("").PlayUntilLost();
    visitor.Look("offer").Tap("BTN_Help");
    visitor.Look("help", 0.5).Tap("BTN_Continue");
    visitor.LookAt("PopupBuyContinueItem", "tickets").Tap("OBJ_Item1/BTN_Buy");
    visitor.LookAt("PopupGameShop", "coins").Tap("BTN_exit").WaitForPopup("PopupBuyContinueItem");
    // The popups lie on one another and are closed from the top: shop, tickets, offer. After the
    // last one the start popup asks him to try again.
    visitor.player.Tap("BTN_exit").WaitForPopup("PopupGameContinue").Tap("BTN_exit");
    visitor.LookAt("PopupGameStart", "retry");

    // The first pair names its type, from which the list takes that of the second.
    for (const auto& [name, stage] : {std::pair{"hard", 22}, {"hardest", 23}})
    {
        visitor.ComeBack([stage](standin::Player& books) { books.SkipTo(stage); })
            .EnterStage()
            .PlayUntilLost();
        visitor.Look(name);
    }
}

void Won(Visitor& visitor)
{
    visitor.Arrive(3).EnterStage().PlayUntilCleared();
    visitor.Look("result", 2.5).Tap("BTN_OK");
    // Both are needed: the popup is gone while the curtain may still be closed, and a popup may
    // still greet him once it has opened.
    visitor.player.WaitUntil(
        "the home page", [] { return !game::SceneLoading::IsActive() && player::Sight::TopPopup().empty(); });
    visitor.Look("back-home", 0.8);
}

// The story of it has been told.
void NewPlace(Visitor& visitor)
{
    // The flag holds the stage of the last scene he was shown. With 13 there, the scene due after
    // stage 12 doesn't come before the sign.
    visitor.Arrive(12, [](standin::Player& books) { books.flags["user_show_cutscene_stage"] = "13"; });
    visitor.player.EnterStage().PlayUntilCleared().Tap("BTN_OK").WaitFor("TXT_Place");
    visitor.Look("sign", 1.6);
}

const Stop NEW_PLACE("new-place", NewPlace);
const Stop PAUSE("pause", Pause);
const Stop LOST("lost", Lost);
const Stop WON("won", Won);
}
}
