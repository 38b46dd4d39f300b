/*
 * Looks for possible moves whenever the engine settles, and turns the result into a hint or a
 * shuffle. AdvanceTime first serves the requests from outside, then checks for a new search, then
 * counts down to the hint. A search reads the window into _layers, collects the moves of the
 * colour layers in _moves and lets ChooseHint pick one. _idleState makes this happen once per
 * settling, and _searchedLayers spares the search when the blocks lie as before. Moves are in
 * window cells, the hint in world cells.
 */
#include "puzzle/match/IGMatchableController.h"

#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGMovementController.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/engine/search/MatchEdges.h"
#include "puzzle/match/IGMatchMaster.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/state/HarnessState.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
void IGMatchableController::ReadyToStartGame(const ControllerData&)
{
    if (!CreatedBoard())
        return;
    _searchedLayers = {};
    SetActiveController(false);
    // The flag covers both orders: if the controller is active already, the shuffle starts here,
    // otherwise when OnEnabled runs.
    _awaitsInitShuffle = true;
    if (IsActive())
        OnEnabled();
}

// A stage may be readied before the game shows.
void IGMatchableController::OnEnabled()
{
    if (_awaitsInitShuffle)
        StartRoutine(Co_InitShuffle());
}

// The engine lets gravity and spawning go on, which a shuffle has put to rest.
void IGMatchableController::OnSkipController()
{
    // This has to be asked before ClearController, which resets the flag.
    if (_isShuffling)
    {
        Engine().MovementController()->SetActiveController(true);
        Engine().SpawnController()->SetActiveController(true);
    }
    ClearController();
}

void IGMatchableController::ClearController()
{
    StopRoutines();
    ClearState();
    ClearHint();
    _hintTimer = HINT_TIME;
    _idleState = false;
    // Left true, this would keep CheckMatchableState returning early.
    _isShuffling = false;
    _awaitsInitShuffle = false;
    _moves.clear();
    _allMatchableTileData.reset();
}

platform::Routine IGMatchableController::Co_ReadyToViewChange(ControllerData)
{
    StopHint();
    co_return;
}

void IGMatchableController::AdvanceTime(float deltaTime)
{
    // Stopping comes before the search, because ChooseHint replaces the indices by which StopHint
    // finds the block to redraw.
    ConsumeRecords<game::StopHint>([this](game::StopHint&) { StopHint(); });
    ConsumeRecords<RequestShuffle>([this](RequestShuffle&) { StartRoutine(Co_Shuffle(false)); });
    CheckMatchableState();
    CheckHintTimer(deltaTime);
}

// The automatic player takes the moves with him, and needs new ones even if his came to nothing.
bool IGMatchableController::LacksMoves() const
{
    // A stored but empty list counts as having moves, so a board without any isn't searched again
    // every frame.
    return HarnessState::Current().isRunning && !_allMatchableTileData;
}

void IGMatchableController::CheckMatchableState()
{
    if (!CreatedBoard())
    {
        _idleState = false;
        return;
    }
    const bool stable = Engine().IsStabled();
    // Work is due when stability flips. While it stays true, the automatic player's missing list
    // is the one reason to go on.
    if (_isShuffling || (stable == _idleState && !(stable && LacksMoves())))
        return;
    _idleState = stable;
    if (stable)
        CheckMatchable();
}

bool IGMatchableController::CheckBusyTile() const
{
    return std::ranges::any_of(CreatedBoard()->Tiles(), &Tile::IsBusy);
}

void IGMatchableController::CheckMatchable()
{
    const MatchWindow window = MatchWindow::OnScreen();
    if (CheckBusyTile() || !SettingLayers(window, false))
    {
        _idleState = false; // The next frame tries again.
        return;
    }
    _hintTimer = HINT_TIME;
    const bool changed = _layers != _searchedLayers;
    // An unchanged board keeps its hint; just the countdown has started anew.
    if (!changed && !LacksMoves())
        return;

    _moves.clear();
    const SwapWays ways(_layers);
    for (const BitBoard& layer : _layers.Blocks)
    {
        if (LayerSet::IsColour(layer))
            IGMatchMaster::GetMatchableBlocks(layer, ways, IGMatchMaster::MATCHABLE_METHOD, _moves);
    }
    if (HarnessState::Current().isRunning)
        _allMatchableTileData = _moves;
    _searchedLayers = _layers;
    // ChooseHint stands first because it must set the hint even when the layers are unchanged. In
    // that case a failure starts no shuffle, as the search that first saw these layers has dealt
    // with it.
    if (!ChooseHint(window) && changed)
        StartRoutine(Co_Shuffle(false));
}

bool IGMatchableController::ChooseHint(const MatchWindow& window)
{
    ClearHint();
    CellList single;
    int partner = -1;
    // Special blocks come in two ranks: a cell returned here beats any colour move, while those in
    // `single` serve only when there are no moves.
    const int special = IGIndexFindHelper::CheckAvaiableSpecialBlock(Engine(), single, partner, false);
    if (special != -1)
    {
        SetHintIndex(special, partner);
        _hintAreaIndices = {special, partner};
        return true;
    }
    if (_moves.empty())
    {
        if (single.Length() == 0)
            return false;
        SetHintIndex(single[0], -1);
        _hintAreaIndices = {single[0]};
        return true;
    }
    // The highest PatternId wins, and among equals the first found: of ids 3, 7, 7 it is the first
    // 7, from the earlier colour layer.
    const MatchableTileData& best = *std::ranges::max_element(_moves, {}, &MatchableTileData::PatternId);
    SetHintIndex(window.ToWorldIndex(best.From), window.ToWorldIndex(best.To));
    // The outlined area is the match as it will be, so it holds the cell moved to and the waiting
    // blocks, but not the cell moved from.
    _hintAreaIndices = {_hintToIndex};
    for (const int cell : best.FixedIndices)
        _hintAreaIndices.push_back(window.ToWorldIndex(cell));
    return true;
}

void IGMatchableController::SetHintIndex(int from, int to)
{
    _hintFromIndex = from;
    _hintToIndex = to;
}

void IGMatchableController::ClearHint()
{
    SetHintIndex(-1, -1);
    _hintAreaIndices.clear();
}

void IGMatchableController::CheckHintTimer(float deltaTime)
{
    // An unsettled board pauses the countdown; the next completed check sets it back to HINT_TIME.
    if (!CreatedBoard() || !Engine().IsStabled() || _hintFromIndex == -1)
        return;
    _hintTimer -= deltaTime;
    if (_hintTimer < 0)
        ShowHint();
}

BlockObject* IGMatchableController::HintBlock() const
{
    const Board* board = CreatedBoard();
    auto* block = board ? board->Get<BlockObject>(_hintFromIndex) : nullptr;
    return block && ETileObjectState::IsIdle(block->State()) ? block : nullptr;
}

void IGMatchableController::ShowHint()
{
    const BlockObject* block = HintBlock();
    // The timer stays below zero here, so the next settled frame tries again. After a hint is
    // drawn it restarts, which repeats the hint every HINT_TIME.
    if (!block)
        return;
    // This stays for a hint without a target, where the block is used in place.
    uint8_t drawType = ETileDrawType::HINT_CENTER;
    if (_hintToIndex != -1)
    {
        switch (IGDirectionManager::GetDirectionBetweenIndexes(_hintFromIndex, _hintToIndex))
        {
        case EDirection::TOP:
            drawType = ETileDrawType::HINT_TOP;
            break;
        case EDirection::BOTTOM:
            drawType = ETileDrawType::HINT_BOTTOM;
            break;
        case EDirection::LEFT:
            drawType = ETileDrawType::HINT_LEFT;
            break;
        case EDirection::RIGHT:
            drawType = ETileDrawType::HINT_RIGHT;
            break;
        }
    }
    block->Look().Draw(drawType);
    ShowMatchEdges(_hintAreaIndices, true);
    _hintTimer = HINT_TIME;
}

void IGMatchableController::StopHint()
{
    // The indices and the timer are kept, so the same hint can show again when the countdown ends.
    if (const BlockObject* block = HintBlock())
        block->Look().Draw(ETileDrawType::IDLE);
}
}
