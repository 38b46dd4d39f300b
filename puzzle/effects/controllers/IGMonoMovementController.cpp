/*
 * Turns changes in the state of blocks into drawing. Each AdvanceTime walks the board's areas and
 * compares the previous state of a block with its current one to find starts and landings;
 * DrawStart and DrawEnd then bring the two into line. Blocks in motion are drawn on each pass
 * besides. Afterwards the requests for star block and rocket box animations are served for objects
 * at rest.
 */
#include "puzzle/effects/controllers/IGMonoMovementController.h"

#include "puzzle/model/Board.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/stage/TileObjectMapData.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
namespace
{
using TileState = ETileObjectState;

// A start is a step into UPDATE_TRANSFORM from either of the two states before it. Once DrawStart
// has set the previous state to UPDATE_TRANSFORM, the next pass finds no start.
bool HasStarted(const BlockObject& block)
{
    return (TileState::IsMoving(block.PrevState(), TileState::READY_TO_UPDATE_TRANSFORM) ||
            TileState::IsMoving(block.PrevState(), TileState::CHECK_TOP_SIDE_INDEXES)) &&
           TileState::IsMoving(block.State(), TileState::UPDATE_TRANSFORM);
}

// The block need not be idle yet: one that is already being swapped, or waits to become idle, has
// landed as well.
bool HasLanded(const BlockObject& block)
{
    return TileState::IsMoving(block.PrevState(), TileState::COMPLETE_UPDATE_TRANSFORM) &&
           (TileState::IsIdle(block.State()) || TileState::IsSwaping(block.State()) ||
            TileState::IsMoving(block.State(), TileState::WAIT_FOR_IDLE));
}

bool IsOfKind(const BlockObject& block, const TileObjectMapData::ObjectData& kind)
{
    // BLOCK_SUB entries name no single type here: a normal block with a bubble matches, whatever
    // its TypeValue.
    if (kind.Attribute == ETileObjectAttr::BLOCK_SUB)
        return EBlockObjectType::IsNormal(block.Type()) && EBlockObjectSubType::IsBubble(block.SubType());
    return block.Attribute() == kind.Attribute && block.Type() == kind.Type &&
           block.TypeValue() == kind.TypeValue;
}

bool RestsInSight(const TileObject& object)
{
    // The binary search relies on SpawnableIndices() being sorted. Objects in those cells are left
    // out.
    return TileState::IsIdle(object.State()) &&
           !std::ranges::binary_search(IGData::SpawnableIndices(), object.Index());
}
}

void IGMonoMovementController::AdvanceTime(float)
{
    const Board* board = CreatedBoard();
    if (!board)
        return;
    DrawBlocks(*board);
    ConsumeRecords<RequestStarBlockAnimation>([board](auto&) { PlayStarBlocks(*board); });
    ConsumeRecords<RequestRocketBoxAnimation>([board](auto&) { PlayRocketBoxes(*board); });
}

void IGMonoMovementController::DrawBlocks(const Board& board)
{
    for (int i = 0; i < IGData::Area::Count(); ++i)
    {
        const Rectangle area = IGData::Area::Get(i);
        for (int x = area.right() - 1; x >= area.left(); --x)
        {
            for (int y = area.bottom() - 1; y >= area.top(); --y)
            {
                auto* block = board.Get<BlockObject>(IGData::Coordinate::WorldCoordToIndex(x, y));
                if (!block)
                    continue;
                if (HasStarted(*block))
                    DrawStart(*block);
                else if (HasLanded(*block))
                    DrawEnd(*block);
                // Not part of the chain above: a block that has just started is drawn as starting
                // and then moved in the same pass.
                if (TileState::IsMoving(block->State(), TileState::UPDATE_TRANSFORM))
                    block->Look().Draw(block->ThroughWarp() ? ETileDrawType::THROUGH_WARP
                                                            : ETileDrawType::UPDATE_TRANSFORM);
            }
        }
    }
}

// The previous state is overwritten, so that each change is drawn once.
void IGMonoMovementController::DrawStart(BlockObject& block)
{
    block.Look().Draw(ETileDrawType::CHANGED_TO_UPDATE_TRANSFORM);
    // The sub type has a drawing of its own, and is set to idle only where the block has one.
    if (block.SubType() != EBlockObjectSubType::NONE)
        block.Look().DrawSubType(ETileDrawType::IDLE);
    // Comes after the drawing and copies the current state, which HasStarted no longer accepts as
    // a previous one.
    block.ChangePrevStateTo(block.State().Value());
    OnDrawObstacleToUpdateTransformBlock(block);
}

void IGMonoMovementController::DrawEnd(BlockObject& block)
{
    block.ChangePrevStateTo(block.State().Value());
    // A block that ends its move through a warp turns invisible, and gets neither the landing clip
    // nor the sound. Others are made fully visible again, which undoes an earlier 0.
    block.Look().SetAlpha(block.ThroughWarp() ? 0 : 1);
    if (block.ThroughWarp())
        return;
    block.Look().Draw(ETileDrawType::COMPLETE_TO_UPDATE_TRANSFORM);
    PlayLanding();
}

// A spawner moves when the kind that it shows comes out of it.
void IGMonoMovementController::OnDrawObstacleToUpdateTransformBlock(const BlockObject& block)
{
    // The cell behind the block, against its direction: for a block that moves down, the one above
    // it.
    const int from = IGData::Coordinate::GetWorldIndexByDirection(
        block.Index(), IGDirectionManager::Reverse(block.Direction()));
    const auto* spawner = CreatedBoard()->Get<ObstacleObject>(from);
    if (!spawner || !EObstacleObjectType::IsSpawnable(spawner->Type()))
        return;
    // The cast gives null when the spawner carries no data or data of another kind. Only the front
    // entry is compared, so a block of a later kind leaves the spawner still.
    const auto* shown = dynamic_cast<const InitializeSpawnMapData*>(spawner->Look().ExtraData.get());
    if (shown && !shown->Data.empty() && IsOfKind(block, shown->Data.front()))
        spawner->Look().Draw(ETileDrawType::SPAWNED);
}

void IGMonoMovementController::PlayStarBlocks(const Board& board)
{
    for (BlockObject* block : board.GetTileObjectsListInLayer<BlockObject>(BlockObject::LAYER, RestsInSight))
    {
        const std::string_view clip = block->Look().GetTypeAnimatorClipName();
        // Blocks whose hint clip is running are passed over, so that the idle clip does not cut it
        // short.
        if (EBlockObjectSubType::IsNote(block->SubType()) && clip.find("OB_block_star1_hint1") == clip.npos)
            block->Look().PlaySubTypeAnimation("OB_block_star1_idle2");
    }
}

void IGMonoMovementController::PlayRocketBoxes(const Board& board)
{
    constexpr uint8_t FULL = 3;
    constexpr std::string_view IDLE = "OB_obstacle_rocketbox1_idle3_1";
    for (auto* box : board.GetTileObjectsListInLayer<ObstacleObject>(ObstacleObject::LAYER, RestsInSight))
    {
        // Only a box showing the IDLE clip starts the animation, so a request that arrives during
        // another clip does not interrupt it. The list closes with IDLE, the clip this test looks
        // for next time.
        if (EObstacleObjectType::IsRocketBox(box->Type()) && box->TypeValue() == FULL &&
            box->Look().GetTypeAnimatorClipName() == IDLE)
            box->Look().PlayTypeAnimation({"OB_obstacle_rocketbox1_idle3_2", IDLE});
    }
}
}
