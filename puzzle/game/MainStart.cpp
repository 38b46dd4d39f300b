// How a game begins: a queue of steps, each run to its end.
#include "framework/core/log/TimeDiffLogger.h"
#include "framework/core/settings/EScene.h"
#include "framework/ui/calls/CoroutineQueueInvoker.h"
#include "framework/ui/calls/WaitForSignal.h"
#include "framework/ui/popups/PopupManager.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/items/IGItemUI.h"
#include "puzzle/hud/missions/PopupGameMissionInfo.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/ports/TutorialPort.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/Sounds.h"
#include "realtime/channel/WebsocketClient.h"

namespace game
{
using platform::Routine;

namespace
{
// "Routine game::IGMain::Co_StartEngine()" is called "Co_StartEngine".
std::string NameOf(const Routine& step)
{
    // The function must have "Co_" in its name. Without it, begin is npos and substr throws
    // std::out_of_range.
    const std::string_view function = step.Function();
    const size_t begin = function.find("Co_");
    const std::string_view name = function.substr(begin, function.find('(', begin) - begin);
    // The logs have always spelt this one so, and are searched for it.
    return std::string(name == "Co_AwaitTutorialComplete" ? "Co_AwaitTutorilaComplete" : name);
}

// Tells in the log what takes its time.
Routine Co_Timed(Routine step)
{
    // The name is read before the step is moved away.
    TimeDiffLogger::Instance().LogWarning(NameOf(step));
    co_await std::move(step);
}
}

// Returns without waiting; the steps go on in a routine of this object.
void IGMain::StartGame()
{
    StartRoutine(Co_StartGame());
}

Routine IGMain::Co_StartGame()
{
    // Lives in the frame of this routine, which is why the routine waits at its end: returning
    // earlier would destroy the queue while its steps run.
    CoroutineQueueInvoker queue;
    queue.OnProcessDone.push_back([this](int, int, CoroutineQueueInvoker&) { return OnProcessDone(); });
    AddSteps(queue);
    // Shared by the routine and the callback, so that the signal outlives whichever of them goes
    // first.
    const auto done = std::make_shared<WaitForSignal>();
    // The flag is ignored, so a start that was cut short ends the wait just like a complete one.
    queue.Start([done](bool) { done->Signal(); }, *this);
    co_await done->Wait();
}

// The conditions are read while the queue is built, not when a step has its turn. What changes
// during the start therefore doesn't alter the list.
void IGMain::AddSteps(CoroutineQueueInvoker& queue)
{
    // The fold over the comma goes from left to right, so steps are queued in the order in which
    // they are written.
    const auto add = [&queue](auto... steps) { (queue.Add(Co_Timed(std::move(steps))), ...); };
    const PlayedGame& game = PlayedGame::Current();
    const bool isVersus = game.IsVersus();

    if (EScene::IsIGMTScene())
        add(Co_MapToolCanvasUpdate());
    add(Co_CreateInGameBackground());
    // This starts the tutorial right now, ahead of the queued steps. The result decides where the
    // mission popup goes: before the intro without a tutorial, after the lesson with one.
    const bool hasTutorial = !EScene::IsTestIGScene() && StartTutorial();
    if (EScene::IsBlitzModeScene())
        add(Co_PlayRoyalIntroAnimationOnly());
    if (!EScene::IsTestIGScene() && !hasTutorial && !isVersus)
        add(Co_ShowPopupMissionInfo());
    if (!EScene::IsIGMTScene() && isVersus)
    {
        // The step to connect is left out if the socket is already open or the room needs no
        // network.
        if (!WebsocketClient::Instance().IsConnected() && game.room.NeedsNetwork())
            add(Co_RoyalConnectAndJoin());
        add(Co_RoyalWaitOtherPlayer(), Co_RoyalIntroAnimation(), Co_ShowRoyalStartCountDown(),
            Co_RoyalActivateEnemyPhysics());
    }
    add(Co_PlayEngineIntroAnimation());

    // This shorter path has no intro of the interface and no wait for a tutorial, and the
    // controller stays active once it is on.
    if (IGDataPort::Current().IsVersusPlaying())
    {
        add(Co_StartEngine(), Co_ActivateController(), Co_RoyalUpdateQuickTarget(),
            Co_RoyalApplyAdditionalTime());
        return;
    }
    // A tutorial runs on a board that is ticked.
    add(Co_PlayMonoIntroUI(), Co_StartEngine(), Co_ActivateController(), Co_AwaitTutorialComplete(),
        Co_DisableController());
    // Comes while the controller is off, so the board is not ticked behind the popup.
    if (hasTutorial && !isVersus)
        add(Co_ShowPopupMissionInfo());
    // Undoes the Co_DisableController above; without the second activation the game would stand
    // still after its intro.
    add(Co_PlayMonoIntroEffect(), Co_ActivateController());
    if (isVersus && !hasTutorial) // In a lesson he has chosen already.
        add(Co_RoyalUpdateQuickTarget());
    if (isVersus)
        add(Co_RoyalApplyAdditionalTime());
}

bool IGMain::StartTutorial()
{
    TutorialPort& tutorials = TutorialPort::Current();
    const int stage = IGData::StageData()->StageNum;
    if (PlayedGame::Current().IsVersus())
    {
        CheckRoyalTutorial(stage);
        // A guide of 0 or less starts nothing; whatever CheckTutorial did then stands.
        if (const int guide = tutorials.TakeRoyalGuide(); guide > 0)
            tutorials.StartTutoWithID(TutorialPort::ROYAL_TRAINING, guide);
    }
    else if (!IGDataPort::Current().IsTopLeagueRunning())
        CheckInGameTutorial(stage);
    // Asks the port itself, since none of the calls above reports whether a tutorial has begun. It
    // also holds for a league game, for which no check was made.
    if (!tutorials.IsStart())
        return false;
    const int id = tutorials.CurrentTutorialID();
    // The item bar is brought up to date before one of the two item tutorials uses it.
    if (id == TutorialPort::FIRST_ITEM || id == TutorialPort::SECOND_ITEM)
        UIController().ItemUI().Refresh();
    return true;
}

// The music of the game.
Routine IGMain::Co_CreateInGameBackground()
{
    PlayStageMusic(PlayedGame::Current().IsVersus());
    // There is nothing to wait for. The co_return makes a plain call into a routine that the queue
    // can take, here and in the short steps below.
    co_return;
}

Routine IGMain::Co_ShowPopupMissionInfo()
{
    if (ToLuaIsEndGame()) // The move that the guide has shown may have won it.
        co_return;
    // Shared with the popup's callback, which may come long after this call and holds its own
    // reference.
    const auto closed = std::make_shared<WaitForSignal>();
    PopupManager::Instance().Show<PopupGameMissionInfo>({},
                                                        [closed](const HashtablePtr&) { closed->Signal(); });
    co_await closed->Wait();
}

Routine IGMain::Co_PlayEngineIntroAnimation()
{
    co_await _engine->Co_PlayIntroAnimation();
}

Routine IGMain::Co_PlayMonoIntroUI()
{
    co_await _mono->Co_PlayIntroAnimationUI();
}

Routine IGMain::Co_PlayMonoIntroEffect()
{
    co_await _mono->Co_PlayIntroAnimationEffect();
}

Routine IGMain::Co_StartEngine()
{
    _engine->StartEngine();
    co_return;
}

Routine IGMain::Co_ActivateController()
{
    // AddSteps queues this twice in a game with the full intro: for the tutorial, and again for
    // the play itself.
    _isActivated = true;
    co_return;
}

Routine IGMain::Co_DisableController()
{
    _isActivated = false;
    co_return;
}

// Ends at once if no tutorial plays, so AddSteps can queue it without asking.
Routine IGMain::Co_AwaitTutorialComplete()
{
    while (TutorialPort::Current().IsPlayingTutorial())
        co_await platform::NextFrame();
}
}
