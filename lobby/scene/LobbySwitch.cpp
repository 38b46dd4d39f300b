// Into a game and back.
#include "analytics/AnalyticsHelper.h"
#include "assets/sound/SoundManager.h"
#include "assets/sound/UnpackSounds.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/settings/EScene.h"
#include "framework/ui/popups/PopupManager.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "lobby/home/PageAdventureManager.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/scene/NextStage.h"
#include "lobby/scene/ScenePictures.h"
#include "platform/scene/template/Template.h"
#include "puzzle/game/IGMain.h"
#include "puzzle/model/stage/VersusStage.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"
#include "server/model/ServerModel.h"
#include "shell/curtain/SceneLoading.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "versus/match/BlitzManager.h"

namespace game
{
using platform::Routine;

namespace
{
// Both game modes count, so whatever hangs on this runs for a blitz match as well as for a stage.
// What differs between the two compares the scene itself.
bool IsGame(std::string_view scene)
{
    return scene == EScene::MATCH3_PUZZLE_SCENE || scene == EScene::BLITZ_MODE_SCENE;
}

void StopMusic(std::initializer_list<std::string_view> clips)
{
    for (const std::string_view clip : clips)
        SoundManager::Instance().StopClip(clip, ESOUND_TYPE::BGM);
}

// The co_return makes this a coroutine, the form in which ChangeScene takes its `complete`.
Routine Co_TellMissingStage()
{
    NextStage::TellMissing();
    co_return;
}
}

// ---- The switch

void LobbyScene::ChangeScene(std::string_view scene, Routine previous, Routine current, Routine complete,
                             bool force)
{
    // Popups go even if the request is dropped just below.
    PopupManager::Instance().Clear();
    // A request is measured against the scene the queue will end in, not only the one now shown.
    // With the lobby current and a puzzle queued, a second puzzle is dropped, but the lobby is
    // accepted and queued behind it.
    const std::string& last = _nextSwitches.empty() ? _currSceneType : _nextSwitches.back().scene;
    if (!_igMain || (!force && scene == last))
        return;
    // The name is copied into a string of its own, since the caller's text may be gone by the time
    // this switch gets its turn.
    _nextSwitches.push_back(
        {std::string(scene), std::move(previous), std::move(current), std::move(complete)});
    // A running Co_NextSwitches finds the new entry by itself. A second routine beside it would
    // change the same scenes at once, so only the cover is put up. Co_ChangeScene lifts it when a
    // loading screen next stands.
    if (_switch.IsRunning())
        _untilNextSwitch = ScreenCover(ScreenCover::UNSEEN);
    else
        _switch = StartRoutine(Co_NextSwitches());
}

void LobbyScene::ChangeSceneToForce(std::string_view previousScene, std::string_view scene, Routine previous,
                                    Routine current, Routine complete)
{
    // The old switches go first: with the queue empty, ChangeScene compares with the current scene
    // alone, and as nothing runs, it starts a new routine at once.
    GiveUpSwitches();
    // The stopped routine no longer gets to its own last lines, where this would be reset.
    _isProgressChange = false;
    _prevSceneType = previousScene;
    ChangeScene(scene, std::move(previous), std::move(current), std::move(complete));
}

void LobbyScene::GiveUpSwitches()
{
    _switch.Stop();
    _nextSwitches.clear();
    // No later pass of the stopped routine would lift the cover, so it is done here.
    _untilNextSwitch.Lift();
}

// Whoever waits for the end of one gets a frame for it.
Routine LobbyScene::Co_NextSwitches()
{
    for (; !_nextSwitches.empty(); co_await platform::NextFrame())
    {
        // The entry leaves the queue before it runs. From then on `_currSceneType` stands for it
        // in ChangeScene's comparison.
        Switch next = std::move(_nextSwitches.front());
        _nextSwitches.pop_front();
        // Popups may have opened while this switch waited its turn.
        PopupManager::Instance().Clear();
        _refresh.Stop();
        // Both names change before the first wait, and all later steps choose by this pair. From
        // the lobby to a puzzle, previous is LOBBY and current is MATCH3_PUZZLE_SCENE, though the
        // lobby is still on the screen.
        _prevSceneType = std::exchange(_currSceneType, next.scene);
        co_await Co_ChangeScene(std::move(next.previous), std::move(next.current), std::move(next.complete));
    }
}

Routine LobbyScene::Co_ChangeScene(Routine previous, Routine current, Routine complete)
{
    ReportSwitch();
    _isProgressChange = true;
    // Everything up to the new scene's arrival happens behind the loading screen: the old scene is
    // hidden, then its pictures make way, and only then is the new one shown. In another order a
    // scene would be drawn while its pictures are being given back.
    co_await SceneLoading::Show();
    _untilNextSwitch.Lift();
    if (IsGame(_currSceneType))
        co_await PageHome->Co_SetInGameBG(_currSceneType == EScene::BLITZ_MODE_SCENE);
    co_await Co_HideScene(std::move(previous));
    co_await Co_TurnPictures();
    co_await Co_ShowScene(std::move(current));
    platform::ForgetOldTemplates();

    const bool isLobby = _currSceneType == EScene::LOBBY;
    if (isLobby)
        co_await Co_LobbyEnterSchedules();
    else
        QelAppController::Instance().LeftLobby();
    if (IsGame(_currSceneType))
        QelAppController::Instance().StartInGame();
    // Else the arrival has opened the curtain, or leaves that to a feature.
    if (!isLobby)
        co_await SceneLoading::Hide();

    // `complete` comes after the arrival, but still counts as part of the switch:
    // `_isProgressChange` stays true until it has ended.
    co_await Co_Beside(std::move(complete));
    _isProgressChange = false;
    SimpleLoading::Hide(true);
}

// Reads the pair of scenes that Co_NextSwitches has just set. Only the ways between lobby and
// puzzle are reported; a switch to or from a blitz match sends nothing here.
void LobbyScene::ReportSwitch() const
{
    if (_prevSceneType == EScene::LOBBY && _currSceneType == EScene::MATCH3_PUZZLE_SCENE)
    {
        IGData::Analytics::SendLogsStats("try", ServerModel::Instance().currentStage(), {});
        AnalyticsHelper::SendIngameStarted();
    }
    else if (_prevSceneType == EScene::MATCH3_PUZZLE_SCENE && _currSceneType == EScene::LOBBY)
    {
        AnalyticsHelper::SendIngameFinished();
    }
}

Routine LobbyScene::Co_HideScene(Routine previous)
{
    // The caller's part runs first, while the old scene still stands.
    co_await Co_Beside(std::move(previous));
    if (_prevSceneType == EScene::LOBBY)
        LobbyPause(true);
    if (IsGame(_prevSceneType))
        _igMain->Hide();
    if (_prevSceneType == EScene::MATCH3_PUZZLE_SCENE)
        StopStageMusic();
    if (_prevSceneType == EScene::BLITZ_MODE_SCENE)
        StopMusic({"bgm_blitz_ingame"});
}

Routine LobbyScene::Co_TurnPictures()
{
    if (IsGame(_currSceneType))
    {
        // The lobby's pictures are given back before the game's are fetched, so that the two sets
        // needn't fit into memory together.
        ScenePictures::GiveBackLobby();
        PageHome->UnloadEpisode();
        co_await ScenePictures::FetchGame();
        UnpackBoardSounds(); // This goes on while the board is set up.
        co_return;
    }
    // Every scene that is no game comes this way, whether or not a game was played before. The
    // board and its pools go first, and a frame passes, so that their memory is free before the
    // lobby's pictures are loaded.
    _igMain->ClearBoard();
    IGObjectPoolManager::FinalizeController();
    co_await platform::NextFrame(); // Their memory goes at the end of this one.

    GiveBackBoardSounds();
    PageHome->DropIngameBgImage();
    ScenePictures::GiveBackGame();
    // The largest come first, while the free room is in one piece.
    co_await PageHome->Co_PreloadEpisode();
    co_await ScenePictures::FetchLobby();
}

Routine LobbyScene::Co_ShowScene(Routine current)
{
    if (_currSceneType == EScene::LOBBY)
        InGameToLobby();
    if (IsGame(_currSceneType))
    {
        // The pools were finalized on the way out of the last game, so they are filled before the
        // board shows.
        co_await IGObjectPoolManager::it().Co_Refill();
        _igMain->Show();
    }
    co_await Co_Beside(std::move(current));
}

void LobbyScene::InGameToLobby()
{
    // Undoes the LobbyPause(true) of Co_HideScene.
    LobbyPause(false);
    // The page hasn't changed, but its listeners are told of it again as if he had just turned to
    // it.
    ScrollSnap().WillPageChange.Send(ScrollSnap().CurrentScreen());
    if (_prevSceneType == EScene::BLITZ_MODE_SCENE)
        _pageHelper.MoveToReservedPage({}); // Once he sees the lobby, he goes where he likes.
}

// What callers hand in runs on its own, and so goes on when the switch is given up.
Routine LobbyScene::Co_Beside(Routine routine)
{
    // An empty routine, as from a caller who passes {}, is skipped. Any other gets a routine of
    // its own, and the switch merely waits for it. So one that is handed in may itself call
    // GiveUpGame, which stops the switch.
    if (!routine.Function().empty())
        co_await StartRoutine(std::move(routine));
}

// ---- A game's start

Routine LobbyScene::Co_SetStageAndReadyGameStart(std::shared_ptr<StageData> stage, int stageNumber)
{
    // NextStage::Read gives null for a stage that can't be played. The player is then led back to
    // the lobby instead of to an empty board.
    if (!stage)
    {
        GiveUpGame();
        co_return;
    }
    _igMain->ClearController();
    _igMain->SetStageData(std::move(stage), stageNumber);
    _igMain->ReadyToStartGame();
}

void LobbyScene::GiveUpGame()
{
    // The alert is handed in as `complete`, because the switch clears all popups when it is asked
    // for and again when it begins. Shown right here, it would be gone at once.
    ChangeSceneToForce(_currSceneType, EScene::LOBBY, {}, {}, Co_TellMissingStage());
}

Routine LobbyScene::Co_SetBlitzStageDataToGame()
{
    const BlitzTopic& room = BlitzManager::Instance().CurrentTopic();
    PlayedGame::Set({.kind = PlayedGame::EKind::VERSUS, .room = room});
    const int number = room.IsTutorial() ? VERSUS_TUTORIAL_BOARD : VERSUS_BOARD;
    // Read applies MakeVersusStage before it checks the stage, so it is the changed board that has
    // to be playable. If it isn't, the null leads to GiveUpGame.
    co_await Co_SetStageAndReadyGameStart(NextStage::Read(number, MakeVersusStage), number);
}

Routine LobbyScene::Co_StartGame(platform::JsonNode usedItems, platform::JsonNode winBlocks)
{
    // Items and blocks are set before StartGame, so that they are in place when the game begins.
    _igMain->SetPassiveItems(usedItems);
    _igMain->SetInputSpecialBlocks(winBlocks);
    _igMain->StartGame();
    co_return;
}
}
