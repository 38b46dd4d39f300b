#pragma once

#include "framework/core/controllers/IControllable.h"
#include "framework/core/controllers/IFocusUpdatable.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "framework/ui/popups/ScreenCover.h"
#include "lobby/scene/LobbyRefresh.h"
#include "platform/data/JsonNode.h"
#include "platform/scene/template/Prefab.h"
#include "shell/lobby/Lobby.h"

#include <deque>

namespace platform
{
class Camera;
class UiRect;
}

namespace game
{
class IGMain;
class PageAdventureManager;
struct StageData;

// The one scene after start-up, loaded as EScene::LOBBY: five pages between two bars. Games are played
// inside it, as scenes that exist by their name alone:
//
//     lobby.ChangeScene(EScene::MATCH3_PUZZLE_SCENE, {}, lobby.Co_SetStageAndReadyGameStart(stage, 0),
//                       lobby.Co_StartGame(items, blocks));
//     lobby.ChangeScene(EScene::LOBBY);
//
// Its own object is never hidden, so it runs the routines that have to outlast a page. Its life and its
// pages are in LobbyScene.cpp, the switch in LobbySwitch.cpp, each arrival in LobbyEntry.cpp, and what
// is asked of the server in LobbyRefresh.cpp.
class LobbyScene final : public Lobby, public IControllable, public IFocusUpdatable, public ISecondUpdatable
{
public:
    using Routine = platform::Routine;

    static LobbyScene* Instance(); // None before and after the scene.

    platform::Ref<PageAdventureManager> PageHome;
    platform::Camera& MainCamera() const { return *_camera; }
    game::IGMain* IGMain() const; // None before the first frame and after GoToTitle.

    // ---- The switch
    // Destroys all popups. During another switch, or an arrival, it waits for its turn, and keeps the screen
    // covered until then. Unless forced, nothing else happens where that scene shows, or comes next.
    // `previous` runs before the old scene is hidden, `current` once the new one is shown, and `complete`
    // after the loading screen has gone.
    void ChangeScene(std::string_view scene, Routine previous = {}, Routine current = {},
                     Routine complete = {}, bool force = false);
    // Gives up the switch that is under way, and all that wait.
    void ChangeSceneToForce(std::string_view previousScene, std::string_view scene, Routine previous = {},
                            Routine current = {}, Routine complete = {});
    bool CanChangeTo(std::string_view scene) const { return !_isProgressChange && scene != _currSceneType; }
    // Without a stage that can be played, both go back to the lobby and say so.
    Routine Co_SetStageAndReadyGameStart(std::shared_ptr<StageData> stage, int stageNumber);
    Routine Co_SetBlitzStageDataToGame();
    Routine Co_StartGame(platform::JsonNode usedItems = {}, platform::JsonNode winBlocks = {});
    // Ends the game's root. Loading the title is the caller's business.
    void GoToTitle() { StartRoutine(PROC_GOTO_TITLE()); }

    // ---- Each arrival
    Routine Co_LobbyEnterSchedules();
    Routine Co_EventUpdateData();
    static Routine Co_StageDataLoad();
    LobbyRefresh& refresh() { return _refresh; }
    Routine Co_InLobbyAnimaions();
    void SkipLobbyAnimations();
    bool IsUpToDate() const override { return _refresh.IsDone(); }
    void ShowRefreshed(); // Shows what has come from the server since he arrived.

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnQuit() override;

    void OnEnterFocus(float inElapsedTime) override;
    void OnNewSecond() override { _refresh.OnNewSecond(); }

    // ---- Given by the interface, not used by the game
    platform::UiRect& LobbyRectTransform() const;
    void OnAppExit();

private:
    Page* CreatePage(const platform::Prefab& prefab);
    void CreateDevEditor();
    void FollowMail();
    Routine Co_Initialize();
    void IGMainInitialize();
    void IGMainFinalize();
    Routine PROC_GOTO_TITLE();

    struct Switch
    {
        std::string scene;
        Routine previous;
        Routine current;
        Routine complete;
    };
    void GiveUpSwitches();
    Routine Co_NextSwitches();
    Routine Co_ChangeScene(Routine previous, Routine current, Routine complete);
    Routine Co_HideScene(Routine previous);
    Routine Co_TurnPictures();
    Routine Co_ShowScene(Routine current);
    void InGameToLobby();
    Routine Co_Beside(Routine routine);
    void ReportSwitch() const;
    void GiveUpGame();

    Routine Co_SetUpPages();
    void CheckLocks();
    Routine Co_OpenToPlayer();

    platform::Ref<platform::Camera> _camera;
    platform::Ref<platform::Object> PagesContainer;
    platform::Ref<platform::Object> _barArea; // The part of the HUD canvas that no notch covers.
    platform::Prefab _topUIPrefab;
    platform::Prefab _bottomUIPrefab;
    platform::Prefab _shopPrefab;
    platform::Prefab _blitzPrefab;
    platform::Prefab _homePrefab;
    platform::Prefab _familyPrefab;
    platform::Prefab _rankPrefab;
    float dragThresholdCM = 100;

    platform::Ref<game::IGMain> _igMain;
    platform::Ref<platform::Object> devEditor;
    platform::RoutineHandle _switch; // The running switch, or the first arrival.
    std::deque<Switch> _nextSwitches;
    ScreenCover _untilNextSwitch;
    platform::RoutineHandle _homeAnim;
    LobbyRefresh _refresh{*this};
};
}
