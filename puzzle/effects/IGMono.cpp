/*
 * Holds the view's controllers together around one shared board. InitializeController creates them
 * below this object, ReadyToStartGame fetches the board and draws it, and AdvanceTime passes each
 * frame on to them. _controllers is the list by which they are advanced, cleared and destroyed;
 * the typed pointers refer to members of that same list. The board pointer is null after clearing
 * and when the store has no board, so code that uses it has to test it first.
 */
#include "puzzle/effects/IGMono.h"

#include "assets/objects/ObjectCreator.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/effects/DrawTileObjects.h"
#include "puzzle/effects/HeldBlocks.h"
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/controllers/IGMonoMatchableController.h"
#include "puzzle/effects/controllers/IGMonoMissionController.h"
#include "puzzle/effects/controllers/IGMonoMovementController.h"
#include "puzzle/effects/controllers/IGMonoRemoveController.h"
#include "puzzle/effects/controllers/IGMonoSpawnController.h"
#include "puzzle/effects/controllers/IGMonoSwapController.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/IGCamera.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;

FIELDS(IGMono, _monoCameras)

// ---- Life

template <class T>
T& IGMono::AddController()
{
    T& controller = ObjectCreator::CreateObj<T>(&GetObject(), ESortingLayer::L_INGAME);
    // The order in which controllers are added is the order in which they are later initialized,
    // advanced and cleared.
    _controllers.push_back(&controller);
    return controller;
}

void IGMono::InitializeController(IMatch3GameController* parent)
{
    IGController::InitializeController(parent);
    _effectController = &AddController<IGEffectController>();
    // Created from a path instead of by AddController, so it has to be put into the list by hand.
    _uiController = &ObjectCreator::CreateObj<IGUIController>(IGUIController::PATH, &GetObject());
    _controllers.push_back(_uiController);
    AddController<IGMonoSpawnController>();
    AddController<IGMonoMovementController>();
    // A braced list is evaluated from left to right, so the four new controllers are created in
    // the order written. Spawning and movement are missing here, which means that a skip neither
    // switches them off nor calls them.
    _controllersToSkip = {_effectController,
                          _uiController,
                          &AddController<IGMonoSwapController>(),
                          &AddController<IGMonoRemoveController>(),
                          _missionController = &AddController<IGMonoMissionController>(),
                          &AddController<IGMonoMatchableController>()};
    // Starts only when all controllers exist, so that one being initialized can already reach the
    // effect, HUD and mission controllers through this object.
    for (IGController* controller : _controllers)
        controller->InitializeController(this);

    for (const auto& camera : _monoCameras)
    {
        camera->GetObject().SetPosition(
            {EConfig::Screen::RESOLUTION_WIDTH / 2, EConfig::Screen::RESOLUTION_HEIGHT / 2});
        camera->Apply();
    }
    GiveCameraToHud();
}

void IGMono::ReadyToStartGame(const ControllerData& data)
{
    const auto boards = IGEntityManager::GetDataList<Board>();
    // The first board in the store is the shared one. Without a board the pointer is null and the
    // drawing below is left out.
    _sharedBoard = boards.empty() ? nullptr : boards.front().get();
    _uiController->ReadyToStartGame();
    _effectController->ReadyToStartGame();
    if (const ViewData* view = IGData::CurrentStageViewData(); view && _sharedBoard)
    {
        DrawTileObjects(*_sharedBoard, *view);
        // A full second allows a change of 1.6, far more than the 0.16 between free and held size,
        // so held blocks start the game at their final size and don't visibly shrink.
        ResizeHeldBlocks(*_sharedBoard, 1);
    }
    // Both entries may be left out, but their order and types are fixed: any_cast throws
    // std::bad_any_cast for another type, even if only the const differs. Just the pointers are
    // kept, so the lists must live as long as they are used here.
    if (data.size() > 0)
        _normalBlockSpawnValues = std::any_cast<const std::vector<uint8_t>*>(data[0]);
    if (data.size() > 1)
        _projectileUsedList = std::any_cast<std::vector<int>*>(data[1]);
    SetActiveController(true);
}

void IGMono::AdvanceTime(float deltaTime)
{
    // Comes before the controllers advance, so that they and the resizing below see a changed
    // board in the same frame.
    ConsumeRecords<ChangedSharedBoard>([this](const ChangedSharedBoard& changed)
                                       { _sharedBoard = changed.SharedBoard; });
    for (IGController* controller : _controllers)
        controller->AdvanceTime(deltaTime);
    if (_sharedBoard)
        ResizeHeldBlocks(*_sharedBoard, deltaTime);
}

void IGMono::OnSkipController()
{
    // The routines of this object stop first, so that none of them goes on with controllers that
    // are being skipped.
    StopRoutines();
    ClearState();
    for (IGController* controller : _controllersToSkip)
    {
        controller->SetActiveController(false);
        controller->OnSkipController();
    }
}

void IGMono::ClearController()
{
    StopRoutines();
    SetActiveController(false);
    ClearState();
    GiveCameraToHud();
    for (IGController* controller : _controllers)
        controller->ClearController();
    // Dropped only after the controllers have been cleared, because effects that are disposed of
    // on the way may still ask for the board.
    _sharedBoard = nullptr;
    _spawnTileObjectUsedList.clear();
}

void IGMono::FinalizeController()
{
    // The member is emptied before the first controller goes, so nothing that runs meanwhile can
    // find a destroyed one in the list.
    for (IGController* controller : std::exchange(_controllers, {}))
    {
        controller->FinalizeController();
        controller->GetObject().Destroy();
    }
    _controllersToSkip.clear();
    _effectController = nullptr;
    _uiController = nullptr;
}

// ---- Intro

Routine IGMono::Co_PlayIntroAnimation(ControllerData)
{
    co_await Co_PlayIntroAnimationUI();
    co_await Co_PlayIntroAnimationEffect();
}

Routine IGMono::Co_PlayIntroAnimationUI()
{
    co_await _uiController->Co_PlayIntroAnimation();
}

// Taps on the pause button during the intro count for nothing.
Routine IGMono::Co_PlayIntroAnimationEffect()
{
    co_await _effectController->Co_PlayIntroAnimation();
    // Has to follow the wait; removed any earlier, a tap made later in the intro would still
    // count.
    IGEntityManager::RemoveDataToType<ClickPauseButton>();
}

// ---- Effects

int IGMono::ActivedEffectCount() const
{
    return _effectController->ActivedEffectCount();
}

int IGMono::StopBonusTurns()
{
    return _missionController->StopBonusTurns();
}

void IGMono::ChangeBlockObjectDangerIdle(bool isDanger)
{
    // The test for a board is part of the loop condition, so without one there are no rounds.
    for (int cell = 0; _sharedBoard && cell < _sharedBoard->TileCount(); ++cell)
    {
        const auto* block = _sharedBoard->Get<BlockObject>(cell);
        // Leaves out special blocks, blocks in the middle of something and busy cells, so that the
        // redraw doesn't replace a look that is still in use.
        if (!block || !EBlockObjectType::IsNormal(block->Type()) ||
            !ETileObjectState::IsIdle(block->State()) || _sharedBoard->IsBusyTile(cell))
            continue;
        const bool isInSight = IGData::Coordinate::ContainsScreen(cell);
        // The danger flag goes along in both cases; a block out of sight gets the spawned look in
        // place of the idle one.
        block->Look().Draw(isInSight ? ETileDrawType::IDLE : ETileDrawType::SPAWNED, {isDanger});
    }
}

// ---- Cameras

platform::Camera* IGMono::FindCamera(std::string_view sortingLayer) const
{
    const auto found = std::ranges::find_if(_monoCameras, [sortingLayer](const auto& camera)
                                            { return camera->SortingLayer() == sortingLayer; });
    // Null when no camera has this layer; GiveCameraToHud then leaves the HUD with the camera it
    // has.
    return found == _monoCameras.end() ? nullptr : (*found)->Camera();
}

void IGMono::GiveCameraToHud()
{
    // The HUD is tested as well, since its pointer is null after FinalizeController.
    if (platform::Camera* camera = FindCamera(ESortingLayer::L_INGAME_UI); camera && _uiController)
        _uiController->SetRenderCamera(camera);
}
}
