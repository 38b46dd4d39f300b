/*
 * Sets off a special block, alone or together with the one it was swapped with. Co_Remove paints
 * the ground below and picks the path: Co_Single goes by the block's own kind, Co_Combination by
 * the CombineTypeValue of the request. Both tell the versus port about the attack and then start
 * the routine for that kind. PaintUnder, PostRange and Lift are the steps that touch the ground,
 * the rules and the drawing order.
 */
#include "puzzle/effects/specials/IGSpecialBlockEffect.h"

#include "platform/data/Format.h"
#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/ground/IGPaintBoardEffect.h"
#include "puzzle/effects/specials/SpecialPieces.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/ESortingLayer.h"
#include "puzzle/view/Sounds.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using platform::Routine;
using Special = EBlockObjectTypeValue::Special;

void IGSpecialBlockEffect::Dispose()
{
    GiveCameraBack();
    IGRemovalEffect::Dispose();
}

Routine IGSpecialBlockEffect::Co_Remove()
{
    // Done before the path is chosen, so that both have it. A combination paints the partner's
    // cell as well.
    PaintUnder(Target().Index());
    // A mirror ball that was swapped with a normal block goes off on its own.
    const uint8_t combination = Info().CombineTypeValue;
    return combination == Special::NONE || combination == Special::SPECIAL_5L ? Co_Single()
                                                                              : Co_Combination();
}

Routine IGSpecialBlockEffect::Co_Single()
{
    const uint8_t kind = Target().TypeValue();
    VersusPort::Current().RoyalAttack(Target().Index(), kind);
    PlaySfx(platform::Format("sfx_use_sb_{0}", kind));
    switch (kind)
    {
    case Special::SPECIAL_22:
        // A lone rocket carries no further range. The combinations below pass castType 2 and the
        // range to open at the target.
        return Co_Special22({.castType = 1, .bulletType = 1, .range = Special::NONE});
    case Special::SPECIAL_4L:
        return Co_Special4L();
    case Special::SPECIAL_5TL:
        return Co_Special5TL(1);
    case Special::SPECIAL_5L:
        return Co_Special5LFxBulletStart();
    case Special::SPECIAL_7T:
        return Co_Special7T();
    default:
        return {};
    }
}

Routine IGSpecialBlockEffect::Co_Combination()
{
    const uint8_t combination = Info().CombineTypeValue;
    PaintUnder(Info().CombineIndex);
    // Holds the combination back until the flash reaches its trigger. Without a flash it goes on
    // at once.
    co_await Co_FlashCombination();

    const uint8_t kind = Target().TypeValue();
    // A combination counts as two attacks from the same cell, one for each kind. If no partner is
    // found, neither is sent.
    if (const uint8_t partner = IGIndexFindHelper::GetSpecialTypeByCombine(combination, kind))
    {
        VersusPort::Current().RoyalAttack(Target().Index(), kind);
        VersusPort::Current().RoyalAttack(Target().Index(), partner);
    }

    switch (combination)
    {
    case Special::SPECIAL_22_22:
    case Special::SPECIAL_22_4L:
    case Special::SPECIAL_22_5TL:
    {
        // The range that the rocket carries decides its picture, and the picture its sound: a
        // bulletType of 2 plays sfx_mix_12.
        const uint8_t range = IGIndexFindHelper::GetProjectileTargetRangeType(combination);
        const int bulletType = BulletType(range);
        PlaySfx(platform::Format("sfx_mix_1{0}", bulletType));
        co_await Co_Special22({.castType = 2, .bulletType = bulletType, .range = range});
        break;
    }
    // A mirror ball with another special runs the same routine as a lone one. The partner can
    // still be told from Info().CombineTypeValue.
    case Special::SPECIAL_22_5L:
    case Special::SPECIAL_4L_5L:
    case Special::SPECIAL_5TL_5L:
        co_await Co_Special5LFxBulletStart();
        break;
    case Special::SPECIAL_4L_4L:
        co_await Co_Special4LMultiple(3);
        break;
    case Special::SPECIAL_4L_5TL:
        co_await Co_Special4LMultiple(5);
        break;
    case Special::SPECIAL_5TL_5TL:
        PlaySfx("sfx_mix_33");
        co_await Co_Special5TL(2);
        break;
    case Special::SPECIAL_5L_5L:
        co_await Co_Special5L_5LFxCast();
        break;
    }
}

// Lines and mirror balls have a build-up of their own, and a versus game has no time for one.
Routine IGSpecialBlockEffect::Co_FlashCombination()
{
    const uint8_t combination = Info().CombineTypeValue;
    const bool isLarge = combination == Special::SPECIAL_22_5TL || combination == Special::SPECIAL_5TL_5TL;
    // Depends on the order of the values: from SPECIAL_22_5L upwards there is no flash, except for
    // the two large combinations. A new value must be placed with this in mind.
    if (IsVersusGame() || (!isLarge && combination >= Special::SPECIAL_22_5L))
        co_return;
    const EffectPiece flash = DequeueAt(IGResources::FX_BLOCK_COMBINE_EFFECT, Target().Index());
    // Waits for the trigger and not the length, so the combination starts while the flash is still
    // playing.
    co_await platform::Seconds(
        flash.Play(isLarge ? "FX1_BlockCombine_effect2" : "FX1_BlockCombine_effect1").trigger);
}

void IGSpecialBlockEffect::PaintUnder(int index)
{
    auto* ground = SharedBoard().Get<BoardObject>(index);
    // Paints only if the request asks for it and the cell has paintable ground that is not painted
    // yet. The null check must stay ahead of the calls on the ground.
    if (!Info().IncludePaint || !ground || !EBoardObjectType::IsPaint(ground->Type()) || ground->IsPainted())
        return;
    // Started without a wait, so the paint spreads while the block goes off. The request names the
    // ground's layer, not the block's.
    Effects().ShowEffect<IGPaintBoardEffect>(
        ground, {}, RequestRemoveEffect{.Index = index, .Attribute = BoardObject::LAYER});
}

void IGSpecialBlockEffect::PostRange(bool includePaint)
{
    // Sends the block's own kind along with the combination, since the same combination can start
    // from either partner. Paint follows the argument here, not Info().IncludePaint.
    EngineExtension::CreateEntityData(SpecialBlockRemoveEffect{.Index = Target().Index(),
                                                               .TypeValue = Target().TypeValue(),
                                                               .CombineTypeValue = Info().CombineTypeValue,
                                                               .IncludePaint = includePaint});
}

void IGSpecialBlockEffect::Lift(bool lifted)
{
    // Raises the block to the effects' layer, or puts it back among the board's pieces. A caller
    // that lifts it has to call this again with false if the block is to return.
    Target().Look().SetLayer(lifted ? ESortingLayer::L_INGAME_EFFECT : ESortingLayer::L_INGAME);
}
}
