/*
 * Plays the end of the last turn, reports the fail to the server and then lets the player decide.
 * The steps run strictly one after another: the animation, the report (left out in a test scene),
 * the wait until no popup is open, and the offer. The answer comes back through an
 * AwaitedCallbacks, and either calms the blocks or posts FailGame.
 */
#include "puzzle/effects/flow/IGMissionFailEffect.h"

#include "framework/core/settings/EScene.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/motion/Tween.h"
#include "platform/ui/UiRect.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/state/HarnessState.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/view/Sounds.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"

namespace game
{
using platform::Routine;

Routine IGMissionFailEffect::Co_PlayEffect(RequestMissionFailEffect request)
{
    co_await Co_ShowTurnsSpent();
    if (!EScene::IsTestIGScene())
        co_await Co_ReportFail();
    // He may have opened the menu since his last move. What he answers there isn't meant for the offer.
    while (!PopupManager::Instance().hasNoPopup())
        co_await platform::NextFrame();

    AwaitedCallbacks offer;
    const std::function<void(bool)> answered = offer.Expect(); // If nobody answers, nobody goes on.
    // A harness run makes no offer, so the callback isn't called and the game fails.
    if (!HarnessState::Current().isRunning)
    {
        LobbyPort::Current().OfferContinue(request.RemainData, answered);
        co_await offer.WaitForPlayer();
    }
    // Undoes the danger idle that Co_ShowTurnsSpent switched on. After a refusal it stays on.
    if (offer.HaveSucceeded())
        Mono().ChangeBlockObjectDangerIdle(false);
    else
        EngineExtension::CreateEntityData(FailGame{});
}

Routine IGMissionFailEffect::Co_ShowTurnsSpent()
{
    Mono().ChangeBlockObjectDangerIdle(true); // The animals fret until he plays on.
    const IGUIController& hud = Mono().UIController();
    // The shake runs beside the turn animation and isn't waited for; the routine ends with the
    // animation's callback.
    platform::Tween::Shake(hud.RtCanvasTop().GetObject(), 0.5f, 20, 20, 1).SetEase(platform::Ease::OUT_BACK);
    PlaySfx("sfx_turn_zero");
    AwaitedCallbacks shown;
    hud.TurnUI().PlayAnimator("UI_turn_remove", shown.Expect());
    co_await shown.WaitForGame();
}

// The offer comes whatever the server answers.
Routine IGMissionFailEffect::Co_ReportFail()
{
    AwaitedCallbacks answered;
    // A local of the routine, so it lasts through the wait and is destroyed after the answer.
    const ScreenCover cover(ScreenCover::DIMMED);
    Server::Instance().failmanagement_inc(request::Unseen(answered.Expect()));
    co_await answered.WaitForGame();
}
}
