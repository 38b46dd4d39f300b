/*
 * Builds the controllers of one game as child objects and takes them through readying, ticking,
 * skipping, clearing and destruction. The list of controllers, filled once at initialization,
 * drives those passes, so the order of creation decides who acts first in a frame. Readying has an
 * order of its own, because the board needs the spawn colours before its pieces are made. Clearing
 * ends a stage but keeps the controllers for the next one, while finalizing destroys them. The
 * code also places the board in the view and moves it along the intro path.
 */
#include "puzzle/engine/IGEngine.h"

#include "framework/core/settings/EScene.h"
#include "platform/motion/Tween.h"
#include "platform/scene/Guard.h"
#include "platform/scene/Layers.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/autoplay/IGAutoPlayController.h"
#include "puzzle/engine/IGBlitzController.h"
#include "puzzle/engine/missions/IGAfterStableTileController.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/missions/IGPaintTileController.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/engine/movement/IGSwapController.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/engine/skills/IGSkillController.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/match/IGMatchController.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/stage/IntroCameraData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/HarnessState.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/IGCamera.h"
#include "puzzle/view/background/IGBGTileMaker.h"

namespace game
{
FIELDS(IGEngine, _engineCamera)

namespace
{
constexpr std::string_view INTRO_TWEEN = "INTRO_CAMERA_ANIMATION";

std::vector<int> IntroPath()
{
    // Without a stage, or without intro data in it, the path is empty and both callers leave the
    // board where it is.
    const auto& stage = IGData::StageData();
    const auto path = stage ? stage->FindData<IntroCameraData>() : nullptr;
    return path ? path->Indices : std::vector<int>();
}

// The place of the board when this cell is in the window's corner.
platform::Vec2 PlaceOfBoard(int index)
{
    const Cell cell = IGData::Coordinate::WorldIndexToCoord(index);
    return IGData::Coordinate::GetPositionToCoord({static_cast<float>(cell.x), static_cast<float>(cell.y)});
}
}

// Puts the controller on an object of its own, which carries the class's name.
template <class T>
void IGEngine::AddController(T*& controller)
{
    // Only the part after the last colon is kept: in "game::IGSwapController" that colon is at 5,
    // so the name starts at 6. A name without a colon stays whole, since npos + 1 wraps around to
    // 0.
    const std::string name = platform::ClassName(typeid(T));
    platform::Object& object = platform::Object::Create(name.substr(name.rfind(':') + 1), &GetObject());
    // The object is still named after IGBlitzController, whatever class the port puts on it.
    if constexpr (std::is_same_v<T, IGBlitzController>)
        controller = &VersusPort::Current().AddController(object);
    else
        controller = &object.Add<T>();
    _controllers.push_back(controller);
}

void IGEngine::InitializeController(IMatch3GameController* parent)
{
    IGController::InitializeController(parent);
    GetObject().SetLayer(platform::Layers::Number("InGame"));
    _controllers.clear();

    // These calls fix the order of the ticks: spawning comes before removal and movement, and a
    // swap is handled before the search for matches in the same frame.
    AddController(_tileBGController);
    AddController(_spawnController);
    AddController(_removeController);
    AddController(_touchController);
    AddController(_movementController);
    AddController(_missionController);
    AddController(_swapController);
    AddController(_skillController);
    AddController(_matchController);
    AddController(_matchableController);
    AddController(_blitzController);
    AddController(_paintTileController);
    AddController(_afterStableTileController);
    // In other scenes the pointer stays null, so it must be tested before use.
    if (EScene::IsTestIGScene())
        AddController(_autoPlayController);
    _controllersToSleep = {_touchController, _matchController, _matchableController};

    // A second pass, so that every controller already exists when the first one is initialized and
    // can be reached through the engine.
    for (IGController* controller : _controllers)
        controller->InitializeController(this);

    if (_engineCamera)
        _engineCamera->Apply();
}

// Paint and after-stable controllers are not readied here. IGMain does that once the view is ready
// too.
void IGEngine::ReadyToStartGame(const ControllerData&)
{
    _spawnController->ReadyToStartGame(); // First, for the board takes its colours from it.
    RefreshPosition();
    InitalizeTileObjects();
    _matchableController->ReadyToStartGame();
    _tileBGController->ReadyToStartGame();
    _movementController->ReadyToStartGame();
    _removeController->ReadyToStartGame();
    _touchController->ReadyToStartGame();
    _missionController->ReadyToStartGame();
    _swapController->ReadyToStartGame();
    _skillController->ReadyToStartGame();
    _matchController->ReadyToStartGame();
    // In a test scene without a running harness, autoplay is there but switched off, and
    // AdvanceTime passes over it.
    if (_autoPlayController)
    {
        if (HarnessState::Current().isRunning)
            _autoPlayController->ReadyToStartGame();
        else
            _autoPlayController->SetActiveController(false);
    }
    // Has to come after RefreshPosition, which would otherwise put the board back at the window's
    // place and lose the start of the intro.
    CheckIntroStageExtraData();
}

void IGEngine::StartEngine()
{
    SetActiveController(true);
    // Readied here and not with the others, so that a versus clock cannot start before the game
    // does.
    _blitzController->ReadyToStartGame();
}

void IGEngine::AdvanceTime(float deltaTime)
{
    // Requests are taken before the controllers tick, so one made during this frame's ticks waits
    // for the next frame. The shake moves the engine's own object, and every piece goes with it.
    ConsumeRecords<RequestShakeCameraEffect>(
        [this](RequestShakeCameraEffect&)
        { platform::Tween::Shake(GetObject(), 0.5f, 20, 20, 1).SetEase(platform::Ease::OUT_BACK); });

    for (IGController* controller : _controllers)
    {
        // Asked right before each tick, so a controller that an earlier one puts to sleep is
        // already passed over in this frame.
        if (controller->IsActivated())
            controller->AdvanceTime(deltaTime);
    }
}

void IGEngine::OnSkipController()
{
    StopRoutines();
    ClearState();
    for (IGController* controller : _controllers)
    {
        // These two are neither switched off nor told of the skip.
        if (controller == _movementController || controller == _spawnController)
            continue;
        controller->SetActiveController(false);
        controller->OnSkipController();
    }
}

void IGEngine::ClearController()
{
    // There is no board on the first call, which comes before any stage has been readied.
    if (_sharedBoard)
        _sharedBoard->ClearTileObjects();
    DropBoardRecord();
    // From here on CreatedBoard gives null, also to the controllers that are cleared below. The
    // board itself lives on for as long as someone else shares it.
    _sharedBoard = nullptr;

    StopRoutines();
    SetActiveController(false);
    ClearState();
    for (IGController* controller : _controllers)
        controller->ClearController();
    // Stopping the routine does not stop a move that has already begun. Left alone, it could go on
    // shifting the board under the next stage.
    platform::Tween::Kill(INTRO_TWEEN);
}

void IGEngine::FinalizeController()
{
    for (IGController* controller : _controllers)
    {
        controller->FinalizeController();
        // Each controller sits on an object of its own, made in AddController, so nothing else
        // goes with it.
        controller->GetObject().Destroy();
    }
    _controllers.clear();
    _controllersToSleep.clear();
}

void IGEngine::SetSleepControllers(bool asleep)
{
    // Waking switches all three on, whatever state they were in before they were put to sleep.
    for (IGController* controller : _controllersToSleep)
        controller->SetActiveController(!asleep);
}

void IGEngine::SetAllControllersActive(bool active)
{
    for (IGController* controller : _controllers)
        controller->SetActiveController(active);
}

platform::Camera* IGEngine::Camera() const
{
    return _engineCamera ? _engineCamera->Camera() : nullptr;
}

void IGEngine::RefreshPosition()
{
    GetObject().SetPosition(IGData::Coordinate::GetPositionToCoord(IGData::LeftTopWorldCoord()));
}

void IGEngine::CheckIntroStageExtraData()
{
    // The board waits at the first cell of the path until the animation is played.
    if (const std::vector<int> path = IntroPath(); !path.empty())
        GetObject().SetPosition(PlaceOfBoard(path.front()));
}

platform::Routine IGEngine::Co_PlayIntroAnimation(ControllerData)
{
    constexpr float STEP = 1;
    // The first step leads to the cell where the board already waits. A path of 12 and 40 thus
    // takes two seconds: one at 12 and one for the way to 40.
    for (const int index : IntroPath())
    {
        platform::Tween::LocalMove(GetObject(), PlaceOfBoard(index), STEP)
            .SetEase(platform::Ease::OUT_QUAD)
            .SetId(INTRO_TWEEN);
        // Waits exactly as long as the move lasts, so two moves never pull at the board at once.
        co_await platform::Seconds(STEP);
    }
}
}
