#include "puzzle/effects/flow/IGMissionFailEffect.h"

#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "platform/motion/Tween.h"
#include "platform/ui/UiRect.h"
#include "puzzle/effects/AwaitedCallback.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/state/HarnessState.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/LobbyPort.h"
#include "puzzle/view/Sounds.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"

namespace game
{
using platform::JsonNode;
using platform::Routine;

Routine IGMissionFailEffect::Co_PlayEffect(RequestMissionFailEffect request)
{
    co_await Co_ShowTurnsSpent();
    if (!EScene::IsTestIGScene())
        co_await Co_ReportFail();

    const auto goesOn = std::make_shared<bool>(false);
    if (!HarnessState::Current().isRunning)
    {
        const AwaitedCallback closed;
        LobbyPort::Current().OfferContinue(request.RemainData,
                                           [closed, goesOn](const JsonNode& answer)
                                           {
                                               *goesOn = answer["continue"].Bool();
                                               closed();
                                           });
        co_await closed.Wait();
    }
    if (!*goesOn)
        EngineExtension::CreateEntityData(FailGame{});
}

Routine IGMissionFailEffect::Co_ShowTurnsSpent()
{
    const IGUIController& hud = Mono().UIController();
    platform::Tween::Shake(hud.RtCanvasTop().GetObject(), 0.5f, 20, 20, 1).SetEase(platform::Ease::OUT_BACK);
    PlaySfx("sfx_turn_zero");
    const AwaitedCallback shown;
    hud.TurnUI().PlayAnimator("UI_turn_remove", shown);
    co_await shown.Wait();
}

// The offer comes whatever the server answers.
Routine IGMissionFailEffect::Co_ReportFail()
{
    const AwaitedCallback answered;
    SimpleLoading::Show();
    Server::Instance().failmanagement_inc(request::Surely(
        [answered](bool)
        {
            SimpleLoading::Hide();
            answered();
        }));
    co_await answered.Wait();
}
}
