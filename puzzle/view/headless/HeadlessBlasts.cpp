// Special blocks that go off, alone or combined.
#include "puzzle/effects/Answers.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/IGIndexBuffer.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/records/Swap.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/headless/HeadlessView.h"

namespace game
{
using Special = EBlockObjectTypeValue::Special;

namespace
{
// Announces the range that the block clears. The paint flag is passed separately because Co_Beams
// and Co_BigBang give false here even if info asks for paint; they send that wish with their other
// records.
void PostRange(const BlockObject& block, const RemoveInfo& info, bool includePaint)
{
    EngineExtension::CreateEntityData(SpecialBlockRemoveEffect{.Index = block.Index(),
                                                               .TypeValue = block.TypeValue(),
                                                               .CombineTypeValue = info.CombineTypeValue,
                                                               .IncludePaint = includePaint});
}
}

// Chooses the routine for the block's kind or, when combined, for the combination. It is no
// coroutine itself, so the ground is painted during the call. The routines take info and targets
// by value, which keeps both alive across their pauses, but the block is only referred to and has
// to outlive them.
platform::Routine HeadlessView::Co_GoOff(BlockObject& block, Info info, std::vector<int> targets)
{
    // A mirror ball that was swapped with a normal block goes off on its own.
    const bool isCombined = info->CombineTypeValue && info->CombineTypeValue != Special::SPECIAL_5L;
    if (info->IncludePaint)
    {
        PaintUnder(block.Index());
        if (isCombined)
            PaintUnder(info->CombineIndex);
    }
    // A block with a CombineTypeValue of 0 goes by its own type. So does one whose
    // CombineTypeValue is SPECIAL_5L, and then the cell at CombineIndex isn't painted either.
    switch (isCombined ? info->CombineTypeValue : block.TypeValue())
    {
    case Special::SPECIAL_22:
    case Special::SPECIAL_22_22:
    case Special::SPECIAL_22_4L:
    case Special::SPECIAL_22_5TL:
        return Co_Fly(block, std::move(info), std::move(targets));
    case Special::SPECIAL_5L:
    case Special::SPECIAL_22_5L:
    case Special::SPECIAL_4L_5L:
    case Special::SPECIAL_5TL_5L:
        return Co_Beams(block, std::move(info), std::move(targets));
    case Special::SPECIAL_5L_5L:
        return Co_BigBang(block, std::move(info), std::move(targets));
    // What is left needs no targets: Co_Blast only announces its range.
    default:
        return Co_Blast(block, std::move(info));
    }
}

// Clears what stands around it and sends projectiles to its targets.
platform::Routine HeadlessView::Co_Fly(BlockObject& block, Info info, std::vector<int> targets)
{
    const bool includePaint = info->IncludePaint;
    const uint8_t range = IGIndexFindHelper::GetProjectileTargetRangeType(info->CombineTypeValue);
    // Both records come before the change of type below, since PostRange reads the block's type.
    // After the change it would announce SPECIAL_22 instead of what the block was.
    PostStart(block, *info);
    PostRange(block, *info, includePaint);
    if (block.TypeValue() != Special::SPECIAL_22)
        block.ChangeTypeTo(EBlockObjectType::SPECIAL, Special::SPECIAL_22, ETileDrawType::NONE);
    co_await Step();
    PostTrigger(block, info->CombineIndex);
    co_await Step();
    PostComplete(block);

    // The hits come only after the block itself is complete. Each target gets its hit and then its
    // arrival, and a cell listed twice gets both twice.
    for (const int target : targets)
    {
        PostHit(target, {.IncludePaint = includePaint});
        PostArrival(target);
    }
    // The first one opens a range of its own.
    if (range && !targets.empty())
        EngineExtension::CreateEntityData(SpecialBlockRemoveEffect{.Index = targets.front(),
                                                                   .TypeValue = range,
                                                                   .DrawRangeEffect = true,
                                                                   .IncludePaint = includePaint});
}

// Lines, circles and the explosion of the whole board.
platform::Routine HeadlessView::Co_Blast(BlockObject& block, Info info)
{
    // Unlike Co_Fly, which starts at once, this waits a step before its first record. Start,
    // trigger and completion then follow a step apart.
    co_await Step();
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    PostStart(block, *info);
    PostRange(block, *info, info->IncludePaint);
    co_await Step();
    PostTrigger(block, info->CombineIndex);
    co_await Step();
    PostComplete(block);
}

// The mirror ball hits all its targets at once. Combined, it turns them into special blocks before.
platform::Routine HeadlessView::Co_Beams(BlockObject& block, Info info, std::vector<int> targets)
{
    // Is 0 if the combination makes no special blocks; then the loop below changes nothing and the
    // targets are only hit.
    const uint8_t kind = IGIndexFindHelper::ConvertCombineToChangeTypeValue(info->CombineTypeValue);
    co_await Step();
    for (const int target : targets)
    {
        auto* hit = _board->Get<BlockObject>(target);
        const auto* obstacle = _board->Get<ObstacleObject>(target);
        // A block inside an obstacle that has INCLUDE_BLOCK keeps its type. Its cell is still hit
        // with the others further down.
        const bool isHeld = obstacle && obstacle->MainComponent().Has(TileObjectComponentData::INCLUDE_BLOCK);
        if (kind && hit && !isHeld)
            hit->ChangeTypeTo(EBlockObjectType::SPECIAL, kind, ETileDrawType::IDLE);
    }
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    PostRange(block, *info, false);
    // Gives the changed targets a step as special blocks before they are hit.
    co_await Step();

    // Read after the pauses, so paint that has reached the ball's cell by now counts. If that cell
    // is painted, the hits on all targets carry paint even when info doesn't ask for it, while the
    // record for the ball itself follows info alone. A cell without a BoardObject counts as
    // unpainted.
    const auto* ground = _board->Get<BoardObject>(block.Index());
    const bool isPainted = ground && ground->IsPainted();
    EngineExtension::CreateEntityData(
        StartRemoveEffect{.TargetObject = &block, .SensorCheck = true, .IncludePaint = info->IncludePaint});
    PostTrigger(block, info->CombineIndex);
    for (const int target : targets)
        PostHit(target, {.SensorCheck = true, .IncludePaint = isPainted || info->IncludePaint});
    co_await Step();
    PostComplete(block);
}

// Two mirror balls remove everything, ring by ring.
platform::Routine HeadlessView::Co_BigBang(BlockObject& block, Info info, std::vector<int> targets)
{
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    // The targets aren't hit one by one as in Co_Beams. One request covers them all, with the
    // block's cell as the centre, and carries the wish for paint.
    RemoveInfo blast{.CenterIndex = block.Index(),
                     .SequenceRemove = true,
                     .SpecialRemoveRange = true,
                     .IncludePaint = info->IncludePaint};
    // The request doesn't hold the cells but names them by the UID of an index buffer made from
    // the targets.
    EngineExtension::CreateEntityData(
        RequestRemove{.IndexBufferId = _indexBuffer->Create(targets).UID(),
                      .RemoveInfo = IGEntityManager::MakeRecord<RemoveInfo>(std::move(blast))});
    EngineExtension::CreateEntityData(
        StartRemoveEffect{.TargetObject = &block, .IncludePaint = info->IncludePaint});
    PostRange(block, *info, false);
    co_await Step();
    PostTrigger(block, info->CombineIndex);
    // CombineDoubleMirrorBall stays in place through the first step and is removed only once the
    // trigger has been posted, a step before the block completes.
    IGEntityManager::RemoveDataToType<CombineDoubleMirrorBall>();
    co_await Step();
    PostComplete(block);
}
}
