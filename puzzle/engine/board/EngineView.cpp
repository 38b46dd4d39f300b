/*
 * Changes the view of a stage while it is being played. The view number is set first, the
 * controllers are switched off, and the pieces are either merged into the present board or
 * replaced by new ones. Both ways share a new Board, so the controllers are made ready again only
 * after that, and the records that announce the change come last.
 */
#include "platform/device/Log.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/board/BoardLinks.h"
#include "puzzle/engine/board/ViewMerge.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/engine/movement/IGSwapController.h"
#include "puzzle/engine/removal/IGRemoveController.h"
#include "puzzle/engine/skills/IGSkillController.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/match/IGMatchController.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/stage/TriggerToData.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/state/IGData.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/background/IGBGTileMaker.h"

namespace game
{
platform::Routine IGEngine::Co_ReadyToViewChange(ControllerData data)
{
    // any_cast on a pointer gives null when the type doesn't fit, so empty or foreign data ends
    // the routine before anything has changed.
    const auto* given =
        data.empty() ? nullptr : std::any_cast<std::shared_ptr<TriggerChangeViewData>>(&data[0]);
    const std::shared_ptr<TriggerChangeViewData> trigger = given ? *given : nullptr;
    if (!trigger)
        co_return;

    // Both are taken before the number changes: the old view gives the size to compare and the
    // cells to clear, the old number is the way back on failure.
    const ViewData* previous = IGData::CurrentStageViewData();
    const int previousNumber = IGData::CurrentStageViewNum();
    IGData::SetStageViewNum(trigger->ViewNum);
    const ViewData* view = IGData::CurrentStageViewData();
    if (!previous || !view)
    {
        platform::Log::Error("The stage has no view " + std::to_string(trigger->ViewNum));
        // The old board is still in play, so the current view has to be the one it was made from.
        IGData::SetStageViewNum(previousNumber);
        co_return;
    }

    // Only boards of one size can merge.
    const bool merges = view->TransitionType == EViewTransitionType::MERGE && view->Col == previous->Col &&
                        view->Row == previous->Row;
    // The awaits below may let frames pass, so the controllers are switched off before the first
    // of them and don't work on a half-changed board.
    SetAllControllersActive(false);
    co_await _matchableController->Co_ReadyToViewChange();
    if (merges)
        MergeTileObjects(*view);
    else
        ReplaceTileObjects(*previous);
    co_await _tileBGController->Co_ReadyToViewChange();
    ReadyControllersAgain(merges);

    EngineExtension::CreateEntityData(ChangedSharedBoard(_sharedBoard.get()));
    EngineExtension::CreateEntityData(RequestChangeViewEffect(trigger));
}

// `keepsGround` is true after a merge and leaves out only the restart of the tile background; the
// other controllers start again either way.
void IGEngine::ReadyControllersAgain(bool keepsGround)
{
    _spawnController->ReadyToStartGame();
    RefreshPosition();
    if (!keepsGround)
        _tileBGController->ReadyToStartGame();
    _movementController->ReadyToStartGame();
    _removeController->ReadyToStartGame();
    _touchController->ReadyToStartGame();
    _swapController->ReadyToStartGame();
    _skillController->ReadyToStartGame();
    _matchController->ReadyToStartGame();
    SetSleepControllers(true);
}

// Clearing goes by the previous view's cell count, because the new view may have another size.
// InitalizeTileObjects then makes a board of the new size.
void IGEngine::ReplaceTileObjects(const ViewData& previous)
{
    for (int i = 0; i < previous.TileCount(); ++i)
    {
        for (const int layer : {ETileObjectAttr::BLOCK, ETileObjectAttr::BOARD, ETileObjectAttr::OBSTACLE,
                                ETileObjectAttr::TRIGGER, ETileObjectAttr::BOUNDARY})
            _sharedBoard->ClearTileObject(layer, i);
    }
    InitalizeTileObjects();
}

void IGEngine::MergeTileObjects(const ViewData& view)
{
    ViewMerge merge(*this, *_sharedBoard, view);
    std::vector<Tile> tiles;
    for (int i = 0; i < view.TileCount(); ++i)
    {
        tiles.push_back(MakeTile(view, i));
        merge.Run(tiles.back());
    }
    // The merge has worked on the old board's layers, and the new Board takes those over together
    // with the new tiles, so pieces that stayed need no copying. `merge` refers to the old Board,
    // which may be released here, so it must not be used from now on.
    ShareBoard(std::make_shared<Board>(std::move(tiles), _sharedBoard->TileObjects()));
    LinkTileObjects(*_sharedBoard, view);
}
}
