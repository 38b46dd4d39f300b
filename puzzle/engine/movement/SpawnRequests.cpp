#include "platform/device/Log.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/movement/IGSpawnController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
void IGSpawnController::RequestSpawnTileObject(SpawnTileObject& request)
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
    if (block && layer == ETileObjectAttr::BLOCK && EBlockObjectType::IsBomb(request.TileObjectType))
    {
        if (!ETileObjectState::IsDestroyingState(block->State()))
        {
            block->ChangeTypeTo(request.TileObjectType, 1, ETileDrawType::NONE);
            block->ChangeSubTypeTo(request.TileObjectSubType, request.TileObjectSubTypeValue,
                                   ETileDrawType::NONE);
            block->Look().Draw(ETileDrawType::CREATED, {request.AdditionalInfo, &Engine()});
        }
    }
    else if (block && layer == ETileObjectAttr::OBSTACLE && !board.Get<ObstacleObject>(index))
    {
        auto& obstacle = Engine().CreateTileObject<ObstacleObject>(
            IGResources::OBSTACLE, index, request.TileObjectType, request.TileObjectTypeValue);
        board.SetTileObject(ObstacleObject::LAYER, index, &obstacle);
        obstacle.Look().Draw(ETileDrawType::CREATED);
    }
    else if (!block && layer == ETileObjectAttr::BLOCK && isOnBoard)
    {
        if (EBlockObjectType::IsRandom(request.TileObjectType))
            request.TileObjectType = EBlockObjectType::NORMAL;
        auto& created = Engine().CreateTileObject<BlockObject>(
            IGResources::BLOCK, index, request.TileObjectType, request.TileObjectTypeValue,
            request.TileObjectSubType, request.TileObjectSubTypeValue);
        board.SetTileObject(BlockObject::LAYER, index, &created);
        created.Look().Draw(EBlockObjectType::IsSpecial(created.Type()) ? ETileDrawType::IDLE
                                                                        : ETileDrawType::CREATED);
    }
    else
    {
        platform::Log::Info("Not implemented!");
        return;
    }
    board.SetTileAsBusy(index, false);
}

void IGSpawnController::SpawnSubType(const SpawnTileObject& request, BlockObject* block)
{
    const bool hasRoom =
        block && (EBlockObjectType::IsNormal(block->Type()) || EBlockObjectType::IsSpecial(block->Type())) &&
        !EBlockObjectSubType::IsLocateOnBlock(block->SubType());
    if (hasRoom)
    {
        if (EBlockObjectSubType::IsNote(request.TileObjectSubType) &&
            EBlockObjectType::IsNormal(block->Type()))
            block->Look().PlayTypeAnimation({"FX1_NormalBlock_music"});
        block->ChangeSubTypeTo(request.TileObjectSubType, 1, ETileDrawType::CREATED);
    }
    else
    {
        // The mission counts it as if it had been there.
        EngineExtension::CreateEntityData(CheckCollectMissionObject{
            .Attribute = ETileObjectAttr::BLOCK, .SubType = request.TileObjectSubType, .SubTypeValue = 1});
    }
    IGData::SpawnInfo::Remove(request.Index);
}
}
