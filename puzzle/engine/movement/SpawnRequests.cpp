/*
 * Carries out requests to put something on a cell during a game: a bomb, an obstacle, a block or
 * something that a block carries. RequestSpawnTileObject chooses the helper by the requested layer
 * and by what the cell holds already. New objects are created by the engine, entered in the board
 * and only then drawn. After a bomb, obstacle or block request the cell is released from its busy
 * state, whereas carried things and unsuitable requests return before that.
 */
#include "platform/device/Log.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/ETileObjectAnimation.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
namespace
{
// An opponent's bomb takes the place of a block that isn't on its way out.
void ArmBomb(IGEngine& engine, BlockObject& block, const SpawnTileObject& request)
{
    if (ETileObjectState::IsDestroyingState(block.State()))
        return;
    // Both changes pass NONE, so that one Draw at the end shows the finished bomb together with
    // the request's additional info.
    block.ChangeTypeTo(request.TileObjectType, 1, ETileDrawType::NONE);
    block.ChangeSubTypeTo(request.TileObjectSubType, request.TileObjectSubTypeValue, ETileDrawType::NONE);
    block.Look().Draw(ETileDrawType::CREATED, {request.AdditionalInfo, &engine});
}

void PutObstacle(IGEngine& engine, const SpawnTileObject& request)
{
    auto& obstacle = engine.CreateTileObject<ObstacleObject>(
        IGResources::OBSTACLE, request.Index, request.TileObjectType, request.TileObjectTypeValue);
    engine.SharedBoard()->SetTileObject(ObstacleObject::LAYER, request.Index, &obstacle);
    obstacle.Look().Draw(ETileDrawType::CREATED);
}

void PutBlock(IGEngine& engine, const SpawnTileObject& request)
{
    // A random kind is created as NORMAL, with the type value taken from the request as it stands.
    const bool isRandom = EBlockObjectType::IsRandom(request.TileObjectType);
    auto& block = engine.CreateTileObject<BlockObject>(
        IGResources::BLOCK, request.Index, isRandom ? EBlockObjectType::NORMAL : request.TileObjectType,
        request.TileObjectTypeValue, request.TileObjectSubType, request.TileObjectSubTypeValue);
    engine.SharedBoard()->SetTileObject(BlockObject::LAYER, request.Index, &block);
    block.Look().Draw(EBlockObjectType::IsSpecial(block.Type()) ? ETileDrawType::IDLE
                                                                : ETileDrawType::CREATED);
}

// Spawns something that a block carries.
void SpawnSubType(const SpawnTileObject& request, BlockObject* block)
{
    // A block that is neither normal nor special has no room, nor has one whose subtype already
    // lies on it.
    const bool hasRoom =
        block && (EBlockObjectType::IsNormal(block->Type()) || EBlockObjectType::IsSpecial(block->Type())) &&
        !EBlockObjectSubType::IsLocateOnBlock(block->SubType());
    if (hasRoom)
    {
        if (EBlockObjectSubType::IsNote(request.TileObjectSubType) &&
            EBlockObjectType::IsNormal(block->Type()))
            block->Look().PlayTypeAnimation(ETileObjectAnimation::FX1_NORMAL_BLOCK_MUSIC);
        block->ChangeSubTypeTo(request.TileObjectSubType, 1, ETileDrawType::CREATED);
    }
    else
    {
        // The mission counts it as if it had been there.
        EngineExtension::CreateEntityData(CheckCollectMissionObject{
            .Attribute = ETileObjectAttr::BLOCK,
            .SubType = request.TileObjectSubType,
            .SubTypeValue = 1,
            .EffectPosition = IGData::Coordinate::WorldIndexToScreenPosition(request.Index)});
    }
    // The entry goes in both cases, whether the block took the subtype or the mission was told
    // instead.
    IGData::SpawnInfo::Remove(request.Index);
}
}

void IGSpawnController::RequestSpawnTileObject(const SpawnTileObject& request)
{
    Board& board = *Engine().SharedBoard();
    const int index = request.Index;
    const int layer = request.TileObjectAttr;
    auto* block = board.Get<BlockObject>(index);
    if (layer == ETileObjectAttr::BLOCK_SUB)
    {
        SpawnSubType(request, block);
        return;
    }

    const bool isOnBoard = index >= 0 && index < board.TileCount();
    // The order of the cases matters. A bomb changes the block that is there; without a block it
    // falls through to PutBlock like any other block. An obstacle needs a block on its cell and no
    // obstacle yet.
    if (block && layer == ETileObjectAttr::BLOCK && EBlockObjectType::IsBomb(request.TileObjectType))
        ArmBomb(Engine(), *block, request);
    else if (block && layer == ETileObjectAttr::OBSTACLE && !board.Get<ObstacleObject>(index))
        PutObstacle(Engine(), request);
    else if (!block && layer == ETileObjectAttr::BLOCK && isOnBoard)
        PutBlock(Engine(), request);
    else
    {
        // Ends here, for example, for an ordinary block on an occupied cell or an obstacle on a
        // cell without a block. The busy state of the cell is left as it was.
        platform::Log::Info("Not implemented!");
        return;
    }
    // Also reached when ArmBomb has left a block alone because it was being destroyed.
    board.SetTileAsBusy(index, false);
}
}
