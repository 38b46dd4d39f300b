/*
 * Turns the remaining turns into special blocks, one per pass of the loop. A pass first tries to
 * convert a normal idle block; if there is none, it sets off a special block to free space, and if
 * that fails too, it waits a frame and tries again. Changes to the board, the turn count and the
 * score are only requested as entity data, while _turn counts down here and ends the loop.
 */
#include "puzzle/effects/flow/IGBonusTimeCreateSpecialBlockEffect.h"

#include "platform/time/Random.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/Sounds.h"

namespace game
{
platform::Routine IGBonusTimeCreateSpecialBlockEffect::Co_PlayEffect()
{
    constexpr float AFTER_CONVERSION = 0.2f;
    constexpr float AFTER_BLAST = 0.4f;
    // Read once; from here on the loop relies on its own count.
    _turn = IGData::Result::RemainTurn;
    PlayBgm("bgm_result_lastquib");
    while (_turn > 0)
    {
        if (ConvertTurn())
            co_await platform::Seconds(AFTER_CONVERSION);
        else if (FireSpecialBlock()) // Makes room for the next one.
            co_await platform::Seconds(AFTER_BLAST);
        else
            co_await platform::NextFrame();
    }
}

bool IGBonusTimeCreateSpecialBlockEffect::ConvertTurn()
{
    using Special = EBlockObjectTypeValue::Special;
    constexpr uint8_t KINDS[] = {Special::SPECIAL_22, Special::SPECIAL_4L, Special::SPECIAL_5TL};
    CellList cells;
    IGIndexFindHelper::GetNormalIdleBlockIndex(SharedBoard(), cells, 1);
    // Leaves before anything is requested, so a failed try costs no turn.
    if (cells.Length() == 0)
        return false;
    SendRay(cells[0]);
    // The upper bound of Range is the array's size and isn't drawn itself, so the index stays
    // within 0 to 2.
    const ChangeInfo change{.ChangeAttribute = ETileObjectAttr::BLOCK,
                            .ChangeType = EBlockObjectType::SPECIAL,
                            .ChangeTypeValue = KINDS[platform::Random::Range(0, std::ssize(KINDS))]};
    EngineExtension::CreateEntityData(
        RequestSingleChangeType{.Index = cells[0], .ChangeInfo = IGEntityManager::MakeRecord(change)});
    // Goes with the decrement of _turn below: one takes the turn from the game's count, the other
    // from the loop's. Dropping either would let them drift apart.
    EngineExtension::CreateEntityData(BonusTurn(-1));
    EngineExtension::CreateEntityData(Score(EScore::REMAIN_TURN));
    --_turn;
    return true;
}

void IGBonusTimeCreateSpecialBlockEffect::SendRay(int cell)
{
    const platform::Vec2 counter = Mono().UIController().TurnUI().GetObject().WorldPosition();
    const EffectPiece ray = DequeueAt(IGResources::FX_BLOCK_SPECIAL_5L_BULLET, counter);
    AimBeam(ray, counter, CellPosition(cell));
    // Not awaited, so the change is requested while the ray is still on its way.
    StartRoutine(Co_PlayOnce(ray, "FX1_Random_BonusTurn"));
}

bool IGBonusTimeCreateSpecialBlockEffect::FireSpecialBlock()
{
    CellList cells;
    IGIndexFindHelper::GetSpecialBlockIndex(SharedBoard(), cells, 1);
    if (cells.Length() == 0)
        return false;
    EngineExtension::CreateEntityData(
        RequestSingleRemove{.Index = cells[0], .Attribute = ETileObjectAttr::BLOCK});
    return true;
}
}
