/*
 * Searches the window for finished matches and publishes them as entity data. AdvanceTime sorts
 * the normal blocks into one bit layer per colour, resting ones apart from moving ones, and has
 * IGMatchMaster search colour by colour. Post then turns a match's window cells into world cells
 * and picks its centre. _searchedLayers remembers the resting blocks of the last search, so an
 * unchanged board is not searched again and its matches are not posted twice.
 */
#include "puzzle/match/IGMatchController.h"

#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "puzzle/match/IGMatchMaster.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/TileObjects.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/state/IGData.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/model/store/IGIndexBuffer.h"

namespace game
{
void IGMatchController::ReadyToStartGame(const ControllerData&)
{
    _searchedLayers = {};
    SetActiveController(true);
}

void IGMatchController::AdvanceTime(float)
{
    const Board* board = CreatedBoard();
    if (!board)
        return;
    const MatchWindow window = MatchWindow::OnScreen();
    UpdateLayers(*board, window);
    // A change among the moving blocks alone starts no search; once one of them rests, it turns up
    // in _idleLayers and does.
    if (_idleLayers == _searchedLayers)
        return;

    _matches.clear();
    for (int colour = 0; colour < COLOURS; ++colour)
        IGMatchMaster::GetMatchedBlocks(_idleLayers[colour], _otherLayers[colour], _matches);
    for (const MatchedTileData& match : _matches)
        Post(*board, window, match);
    _searchedLayers = _idleLayers;
}

void IGMatchController::UpdateLayers(const Board& board, const MatchWindow& window)
{
    _idleLayers = {};
    _otherLayers = {};
    // Spawnable cells are masked out, so a block there can't match until it has moved on.
    const BitField128 cells = MatchArea::ALL & ~window.Cells(IGData::SpawnableIndices());
    cells.ForEachBit(
        [&](int cell)
        {
            const int world = window.ToWorldIndex(cell);
            const auto* block = board.Get<BlockObject>(world);
            if (!block || !EBlockObjectType::IsNormal(block->Type()) ||
                ETileObjectState::IsDestroyingState(block->State()))
                return;
            const auto* obstacle = board.Get<ObstacleObject>(world);
            if (obstacle && (obstacle->MainComponent().Has(TileObjectComponentData::INTERRUPT_MATCH) ||
                             ETileObjectState::IsDestroyingState(obstacle->State())))
                return;
            // Type values count from 1: value 1 goes to layer 0, while value 0 gives -1 and is
            // logged and left out.
            const int colour = block->TypeValue() - 1;
            if (colour < 0 || colour >= COLOURS)
            {
                platform::Log::Error(platform::Format(
                    "IGMatchController: _blockTypes에 target.TypeValue({0})이 존재하지 않습니다!",
                    static_cast<int>(block->TypeValue())));
                return;
            }
            const bool idle =
                ETileObjectState::IsIdle(block->State()) || block->State().Has(ETileObjectState::SWAP_IDLE);
            (idle ? _idleLayers : _otherLayers)[colour] |= BitField128::One << cell;
        });
}

void IGMatchController::Post(const Board& board, const MatchWindow& window, const MatchedTileData& match)
{
    FixedArray<int> cells;
    // MatchInfo carries just this id, so the cells have to be in the buffer's list, which the
    // loops below fill.
    const uint32_t id = IndexBuffer().Create(cells);
    for (const int cell : match.MatchedIndices)
        cells.Add(window.ToWorldIndex(cell));
    for (const int cell : match.AdditionalIndices)
    {
        if (cell != -1)
            cells.Add(window.ToWorldIndex(cell));
    }
    const int center = ChooseCenter(board, cells, window.ToWorldIndex(match.CenterObjectIndex));
    EngineExtension::CreateEntityData(
        MatchInfo{.PatternId = match.Id, .CenterIndex = center, .BufferId = id});
}

int IGMatchController::ChooseCenter(const Board& board, const FixedArray<int>& cells, int center)
{
    FixedArray128<int> free;
    for (const int cell : cells)
    {
        if (!board.Get<ObstacleObject>(cell))
            free.Add(cell);
    }
    if (!free.Contains(center))
        center = -1;
    // A swapped block overrides the pattern's centre. With cells 10, 11, 12, centre 11 under an
    // obstacle and no swapped block, center is -1 here and the shuffle below picks 10 or 12.
    for (const int cell : free)
    {
        if (board.Get<BlockObject>(cell)->SwapFrameCount == -1)
            center = cell;
    }
    if (center == -1 && free.Length() > 0)
    {
        free.RandomShuffle();
        center = free[0];
    }
    return center;
}
}
