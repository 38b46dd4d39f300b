/*
 * Flies a bomb from its sender's bubble to a cell and creates the block there, unless the player's
 * immunity holds. _reservedCell tells whether this effect still has to free the cell: it is set at
 * the start and emptied once the cell is freed or handed to the bomb. Dispose frees what is left,
 * which covers a sender who is gone.
 */
#include "versus/hud/effects/IGBlitzSpawnPrisonEffect.h"

#include "framework/core/settings/EScene.h"
#include "platform/time/Random.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "versus/hud/bubbles/EnemyListItem.h"
#include "versus/match/Bonuses.h"

namespace game
{
namespace
{
bool IsShruggedOff()
{
    const float chance =
        TalentBonus(ETalentType::AttackImmuneRate) + BoostBonus(EBoostType::AttackImmuneRate);
    // A chance of 25 wins on draws from 1 to 25; 0 never wins, as the draw starts at 1.
    return chance >= static_cast<float>(platform::Random::Range(1, 101));
}
}

platform::Routine IGBlitzSpawnPrisonEffect::Co_PlayEffect(BlitzStartBombEffect bomb)
{
    if (bomb.TargetIndex < 0)
        co_return;
    _reservedCell = bomb.TargetIndex;
    if (!EScene::IsIGMTScene())
    {
        const EnemyListItem* sender = FindEnemy(bomb.SenderId);
        if (!sender)
            co_return;
        co_await Co_Shoot(IGResources::FX_BLOCK_SPECIAL_5L_BULLET, "FX1_Random_bullet", PositionOf(*sender),
                          CellPosition(bomb.TargetIndex));
    }
    if (IsShruggedOff())
    {
        // Freed before the clip, so that the cell doesn't stay busy while it plays.
        FreeCell();
        co_await Co_PlayOnce(DequeueAt(IGResources::FX_ROYAL_ATTACK_IMMUNE, bomb.TargetIndex),
                             "FX1_RoyalAttackImmune");
        co_return;
    }
    // Forgetting the cell without freeing it keeps Dispose from releasing it under the new bomb.
    _reservedCell.reset(); // The cell stays reserved until the bomb is there.
    EngineExtension::CreateEntityData(SpawnTileObject{
        .Index = bomb.TargetIndex,
        .TileObjectAttr = ETileObjectAttr::BLOCK,
        .TileObjectType = bomb.IsCounter ? EBlockObjectType::COUNTER_BOMB : EBlockObjectType::BOMB,
        .TileObjectTypeValue = 1,
        .TileObjectSubTypeValue = static_cast<uint8_t>(bomb.AttackBlockType),
        .AdditionalInfo = bomb.SenderId});
}

void IGBlitzSpawnPrisonEffect::FreeCell()
{
    // The field is emptied as it is read, so a second call, as when Dispose follows a bomb
    // shrugged off, does nothing.
    if (const auto cell = std::exchange(_reservedCell, std::nullopt); cell && Mono().SharedBoard())
        SharedBoard().SetTileAsBusy(*cell, false);
}

void IGBlitzSpawnPrisonEffect::Dispose()
{
    FreeCell();
    ShotEffect::Dispose();
}
}
