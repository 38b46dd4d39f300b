/*
 * Looks for the back key on each frame and offers a press to one taker after another, until one
 * accepts it. First come a loading display that can be left and the rules that swallow the key,
 * then the top popup, then the scene, and last the question whether to quit. The order matters,
 * since a popup covers its scene and some of the checks act themselves. The exit popups only ask;
 * what leaves is the callback that gets their answer.
 */
#include "app/navigation/AndroidBackKeyManager.h"

#include "app/navigation/AppManager.h"
#include "app/title/IntroMain.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/stage/pause/PopupGamePause.h"
#include "lobby/stage/pause/PopupStageQuit.h"
#include "lobby/system/PopupAppExit.h"
#include "platform/input/Input.h"
#include "platform/scene/Global.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "server/model/ServerModel.h"
#include "server/statics/Statics.h"
#include "server/statics/locale/LocaleUrl.h"
#include "services/agegate/AgeGateManager.h"
#include "shell/curtain/SceneLoading.h"
#include "tutorial/TutorialManager.h"
#include "tutorial/story/feed/SnsAlarmAnim.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/offline/OfflineSocket.h"

namespace game
{
namespace
{
constexpr std::string_view QUIT_SOUND = "sfx_quit_game";

// In the first two stages the player is led by the hand; a cleared one is not to be left.
bool IsStageUndisturbable()
{
    const LobbyScene* lobby = LobbyScene::Instance();
    // Holds only for a puzzle inside the lobby scene. In a match-3 scene of its own the press goes
    // on to HandleInScene.
    if (!EScene::IsLobbyScene() || !lobby || lobby->CurrSceneType() != EScene::MATCH3_PUZZLE_SCENE)
        return false;
    const int stage = ServerModel::Instance().currentStage();
    return IGData::State::HasState(IGData::State::CLEAR_GAME) || stage == 1 || stage == 2;
}

bool SkipIntro()
{
    // Unlike a plain check this acts: an intro on show is skipped, and true is given so that the
    // same press doesn't open a popup too.
    IntroMain* intro = EScene::IsActiveScene(EScene::TITLE)
                           ? platform::World::Current().FindBehaviour<IntroMain>()
                           : nullptr;
    if (!intro || !intro->IsShown())
        return false;
    intro->SkipActivate(true);
    intro->OnSkip();
    return true;
}

// There are none in the first moments of a title that is shown anew.
bool HasTexts()
{
    const auto& locale = Statics::Instance().locale;
    return locale && locale->IsInited();
}

// The first rule that applies decides.
bool IsKeyTaken()
{
    const BlitzManager& versus = BlitzManager::Instance();
    const auto* bots = versus.Offline();
    // There may be no offline opponent, so the pointer is tested before its tutorial is asked for.
    if (versus.CurrentTopic().IsTutorial() && bots &&
        TutorialManager::IsRoyalInGameTutorial(bots->CurrnetTutoID))
        return true;
    // A training game is decided here either way. With the curtain open the key is free, and none
    // of the rules below is asked.
    if (versus.CurrentTopic().IsTraining()) // Still so while the curtain closes over its ranking.
        return SceneLoading::IsActive();
    // Evaluation stops at the first true, so the intro is skipped only if neither a tutorial nor
    // the stage has claimed the key.
    return TutorialManager::Instance().CheckAndroidBackKeyInTutorial() || IsStageUndisturbable() ||
           SkipIntro() || SimpleLoading::IsAbovePopups() || SnsAlarmAnim::IsPlaying() ||
           SceneLoading::IsActive();
}

void LeaveVersusGame()
{
    TutorialManager::Instance().CancelTutorial();
    BlitzManager::Instance().ReturnToLobby(false);
}
}

AndroidBackKeyManager* AndroidBackKeyManager::it()
{
    // Made on the first call and kept across scene loads, so one object hears the key in each
    // scene.
    static platform::Global<platform::Ref<AndroidBackKeyManager>> instance(
        []
        {
            platform::Object& object = platform::Object::Create("[SINGLETON] AndroidBackKeyManager");
            object.KeepOnSceneLoad();
            return platform::Ref(&object.Add<AndroidBackKeyManager>());
        });
    return instance->Get();
}

void AndroidBackKeyManager::Switch(bool isOn)
{
    if (AndroidBackKeyManager* manager = it())
        manager->SetEnabled(isOn);
}

void AndroidBackKeyManager::OnFrame()
{
    // The press is tested first, because the two calls after it may act on it and must not run on
    // other frames.
    if (!platform::Input::WasPressed(platform::Key::BACK) || SimpleLoading::LeaveByBackKey() || IsKeyTaken())
        return;
    if (QelPopup* top = PopupManager::Instance().topPopup())
    {
        // A popup that is already closing but still on top uses up the press. It doesn't reach the
        // scene beneath.
        if (!top->isClosed())
            top->OnAndroidBackbutton();
    }
    else if (!HandleInScene() && HasTexts())
        ShowExitPopup();
}

bool AndroidBackKeyManager::HandleInScene()
{
    if (EScene::IsMatch3Scene())
    {
        // Nothing is closed here. The puzzle gets the request as an entity and deals with it
        // itself.
        EngineExtension::CreateEntityData(ClickQuitButton{});
        return true;
    }
    if (EScene::IsLobbyScene())
        return HandleInLobby();
    AgeGateManager& ageGate = AgeGateManager::Instance();
    // False sends the press on to the exit popup, as on a title without the age question.
    if (!EScene::IsActiveScene(EScene::TITLE) || !ageGate.IsShownPopup())
        return false;
    ageGate.OnBackButton(); // On a guardian's page it leads back to the question.
    return true;
}

bool AndroidBackKeyManager::HandleInLobby()
{
    // False means that the lobby has no use for the key, and the exit popup follows. That is so in
    // the plain lobby without a promo popup, in other scenes, and while there is no LobbyScene,
    // when the name is empty. A versus game counts as handled even if its countdown state isn't
    // above 0: then the key does nothing.
    const LobbyScene* lobby = LobbyScene::Instance();
    const std::string scene = lobby ? lobby->CurrSceneType() : "";
    PopupManager& popups = PopupManager::Instance();
    if (scene == EScene::LOBBY && popups.IsActiveXPromoPopup())
        popups.CloseXPromoPopup();
    else if (scene == EScene::MATCH3_PUZZLE_SCENE)
        popups.Show<PopupGamePause>();
    else if (scene != EScene::BLITZ_MODE_SCENE)
        return false;
    else if (BlitzManager::Instance().CheckGameState(EGameState::COUNTDOWN) > 0)
        ShowExitRoyalPopup();
    return true;
}

void AndroidBackKeyManager::ShowExitPopup()
{
    SoundManager::Instance().Play(QUIT_SOUND);
    const auto closed = [](const HashtablePtr& answer)
    {
        if (answer->IsTrue(PopupAppExit::KEY_RESULT))
            AppManager::Quit();
    };
    PopupManager::Instance().Show<PopupAppExit>({}, closed);
}

void AndroidBackKeyManager::ShowExitRoyalPopup()
{
    // The method is public, so it can be called while its popup is open. A second call then gives
    // neither a popup nor a sound.
    if (PopupManager::Instance().GetPopup<PopupStageQuit>())
        return;
    SoundManager::Instance().Play(QUIT_SOUND);
    const auto closed = [](const HashtablePtr& answer)
    {
        // Only a clear yes leaves; closed in another way, the game goes on.
        if (answer->IsTrue(PopupStageQuit::KEY_EXIT))
            LeaveVersusGame();
    };
    PopupManager::Instance().Show<PopupStageQuit>({}, closed,
                                                  QELCommon::Hash(PopupStageQuit::IS_EXIT_ROYAL, true));
}
}
