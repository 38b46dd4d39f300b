// How blocks, the ground and walls are removed.
#include "puzzle/effects/Answers.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/IGDataGame.h"
#include "puzzle/model/IGDataResult.h"
#include "puzzle/model/IGDirectionManager.h"
#include "puzzle/model/IGIndexBuffer.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/headless/HeadlessView.h"

namespace game
{
namespace
{
// Bonus time counts special blocks only.
void PostScore(const BlockObject& block)
{
    const bool isBonusTime = IGData::State::HasState(IGData::State::BONUS_TIME);
    const int amount = EScore::ToScore(block.Type(), block.TypeValue());
    // A type worth 0 posts no score. In bonus time a normal block posts nothing at all, while a
    // special one adds a coin effect to its score.
    if (amount > 0 && !(isBonusTime && EBlockObjectType::IsNormal(block.Type())))
        EngineExtension::CreateEntityData(Score(amount));
    if (isBonusTime && EBlockObjectType::IsSpecial(block.Type()))
        EngineExtension::CreateEntityData(CreateBonusCoinEffect{
            .Index = block.Index(), .Type = block.Type(), .TypeValue = block.TypeValue()});
}

constexpr float BUBBLE_TIME = 0.33333334f; // until the bubbles of a match have burst

bool IsLastLayer(const TileObject& object)
{
    return object.TypeValue() == 1;
}
}

void HeadlessView::Remove(RequestRemoveEffect& request)
{
    TileObject* object = _board->GetTileObject(request.Attribute, request.Index);
    // An empty cell gives an empty routine, which still goes to Play so that the request is
    // handled there like the others.
    platform::Routine removal = object ? Removal(*object, request) : platform::Routine();
    // Removal has read the buffer id by now. The exchange passes it on to Play and leaves 0 in the
    // request, so it is handed over once.
    Play(std::move(removal), object, std::exchange(request.ProjTargetIndexBufferId, 0));
}

// The attribute decides the cast, so an object in the block layer has to be a BlockObject.
// Attributes without a case get an empty routine.
platform::Routine HeadlessView::Removal(TileObject& object, const RequestRemoveEffect& request)
{
    switch (object.Attribute())
    {
    case ETileObjectAttr::BLOCK:
        return BlockRemoval(static_cast<BlockObject&>(object), request);
    case ETileObjectAttr::BOARD:
        return BoardRemoval(object);
    case ETileObjectAttr::OBSTACLE:
        return ObstacleRemoval(object, request);
    case ETileObjectAttr::BOUNDARY:
        return Co_BreakWall(object, request.RemoveInfo->CenterIndex);
    default:
        return {};
    }
}

platform::Routine HeadlessView::BlockRemoval(BlockObject& block, const RequestRemoveEffect& request)
{
    switch (block.Type())
    {
    case EBlockObjectType::NORMAL:
        // The score is posted as the routine is chosen, ahead of the waits of the removal itself.
        PostScore(block);
        return Co_RemoveNormalBlock(block, request.RemoveInfo);
    case EBlockObjectType::SPECIAL:
    {
        PostScore(block);
        // The routine gets its own copy of the targets and doesn't depend on the buffer while it
        // waits.
        std::vector<int> targets;
        if (request.ProjTargetIndexBufferId)
            for (const int target : _indexBuffer->Get(request.ProjTargetIndexBufferId))
                targets.push_back(target);
        return Co_GoOff(block, request.RemoveInfo, std::move(targets));
    }
    case EBlockObjectType::GOTO_GOAL:
        return Co_RemoveGoalBlock(block);
    case EBlockObjectType::GHOST:
        return Co_RemoveWithSensors(block, request.RemoveInfo);
    default:
        return Co_Remove(block, IsLastLayer(block));
    }
}

// The common case. Hits that leave the object where it is complete as well.
platform::Routine HeadlessView::Co_Remove(TileObject& object, bool isLast)
{
    // Trigger and completion are a step apart, and other removals here keep that order. With
    // isLast false the completion is that of an object that stays.
    co_await Step();
    PostTrigger(object);
    co_await Step();
    PostComplete(object, isLast);
}

platform::Routine HeadlessView::Co_RemoveWithSensors(TileObject& object, Info info)
{
    // The start is posted before the first wait of the common removal, and info must be set
    // because it is read here.
    PostStart(object, *info);
    co_await Co_Remove(object, true);
}

platform::Routine HeadlessView::Co_RemoveNormalBlock(BlockObject& block, Info info)
{
    using Special = EBlockObjectTypeValue::Special;
    // Cell and note are remembered now, since the block may be altered during the waits below.
    const int index = block.Index();
    const bool hasNote = EBlockObjectSubType::IsNote(block.SubType());
    // Matches of more than three blocks leave a special one at their centre.
    const uint8_t created = Special::ConvertBlockType(info->PatternId);
    // ConvertBlockType answers 0 for a pattern that makes nothing. With a centre at cell 14, the
    // block at 14 becomes the special one and the others of the match simply go.
    const bool isCenter = created && index == info->CenterIndex;
    if (created && info->IncludeBubble)
        co_await platform::Seconds(BUBBLE_TIME);
    // The sequence flag is dropped for matches that create a special block.
    PostStart(block, *info, !created && info->SequenceRemove);
    co_await Step();

    // A note goes off as a special block of its own, in addition to the one that the match may
    // create.
    if (hasNote)
        EngineExtension::CreateEntityData(
            SpecialBlockRemoveEffect{.Index = index, .TypeValue = Special::SPECIAL_22});
    PostTrigger(block, -1, isCenter);
    // Requested straight after the trigger of the centre and a step before the old block
    // completes.
    if (isCenter)
        EngineExtension::CreateEntityData(RequestCreateSpecialBlock{.Index = index, .TypeValue = created});
    co_await Step();
    PostComplete(block);
}

// Its bee flies off to hit something else.
platform::Routine HeadlessView::Co_RemoveGoalBlock(BlockObject& block)
{
    const auto* ground = _board->Get<BoardObject>(block.Index());
    // Looked up before the block leaves: the bee carries the paint of the ground it started from
    // to its target.
    const bool isPainted = ground && ground->IsPainted();
    CellList targets;
    if (EBlockObjectSubType::IsBee(block.SubType()))
    {
        // The target is chosen and marked before the removal begins, so that it is already taken
        // while the block is still going.
        IGIndexFindHelper::GetPriorityOrderIndex(*_board, targets, 1, *_projectileUsedList);
        IGIndexFindHelper::SetBusyOnProjectileTarget(*_board, targets);
    }
    co_await Co_Remove(block, true);
    // The flight is a routine of its own, so the removal of the block can end without waiting for
    // the landing.
    if (targets.Length() > 0)
        Play(Co_LandBee(targets[0], isPainted));
}

platform::Routine HeadlessView::Co_LandBee(int target, bool includePaint)
{
    co_await Step();
    // The hit is posted first and the arrival after it, as for the targets of a rocket box.
    PostHit(target, {.IncludePaint = includePaint});
    PostArrival(target);
}

// ---- The ground

platform::Routine HeadlessView::BoardRemoval(TileObject& ground)
{
    switch (ground.Type())
    {
    case EBoardObjectType::ICE:
        return Co_Remove(ground, IsLastLayer(ground));
    case EBoardObjectType::GRASS:
        return Co_RemoveGrass(ground);
    case EBoardObjectType::PAINT:
        return Co_Paint(ground);
    default:
        // Other kinds of ground have nothing to remove and give an empty routine.
        return {};
    }
}

platform::Routine HeadlessView::Co_RemoveGrass(TileObject& ground)
{
    // Read before the first wait, as the trigger may change the layers before completion needs the
    // answer.
    const bool isLast = IsLastLayer(ground);
    co_await Step();
    // Posted for the last layer alone, with the number of turns left at that moment.
    if (isLast)
        EngineExtension::CreateEntityData(
            ReduceInfo{.Turn = IGData::Result::RemainTurn, .Index = ground.Index()});
    PostTrigger(ground);
    co_await Step();
    PostComplete(ground, isLast);
}

platform::Routine HeadlessView::Co_Paint(TileObject& ground)
{
    // Ground that is already painted just goes back to idle, so it is neither collected nor
    // counted again.
    if (static_cast<BoardObject&>(ground).IsPainted())
    {
        ground.ChangeStateTo(ETileObjectState::IDLE);
        co_return;
    }
    // Painted before the wait, so that PaintUnder and a second hit find it done and don't collect
    // it twice.
    ground.ChangeTypeTo(ground.Type(), EBoardObjectTypeValue::Paint::PAINT_ON, ETileDrawType::REMOVE);
    PostCollected(ground);
    co_await Step();
    PostTrigger(ground);
    EngineExtension::CreateEntityData(PaintChangeInfo{.Index = ground.Index()});
    PostComplete(ground);
}

void HeadlessView::PaintUnder(int index)
{
    auto* ground = _board->Get<BoardObject>(index);
    // Cells without ground, with another kind of ground or already painted are left alone.
    if (ground && EBoardObjectType::IsPaint(ground->Type()) && !ground->IsPainted())
        Play(Co_Paint(*ground), ground);
}

// A wooden wall loses the side that was hit.
platform::Routine HeadlessView::Co_BreakWall(TileObject& object, int from)
{
    auto& wall = static_cast<BoundaryObject&>(object);
    // The side is the direction from the wall's cell to the cell the hit came from, worked out
    // before the wait.
    const uint32_t side = IGDirectionManager::GetDirectionBetweenIndexes(wall.Index(), from);
    co_await Step();
    if (!EBoundaryObjectType::IsWoodWall(wall.Type()))
        co_return;
    wall.RemoveDirection(side);
    // The wall is cleared once it has no side left. One with two sides loses the one that was hit
    // and stands with the other.
    if (wall.DirectionValues().IsEmpty())
        _board->ClearTileObject(wall.Attribute(), wall.Index());
}
}
