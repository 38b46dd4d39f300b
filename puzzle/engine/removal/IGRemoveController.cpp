/*
 * Turns matches, single requests, blasts and combinations of special blocks into removals, and
 * also handles the creation of special blocks and changes of type. AdvanceTime consumes the
 * waiting records kind by kind and hands each to its method. The removal requests built here end
 * in Co_RequestRemoveEffect, which gets a RemoveInfo with the circumstances and two parallel
 * lists, of cells and of their attributes. Type changes go to Co_RequestChangeEffect in the same
 * way, while a new special block is put on the board at once. Lists travel as the UIDs of index
 * buffers, not as containers.
 */
#include "puzzle/engine/removal/IGRemoveController.h"

#include "assets/sound/SoundManager.h"
#include "framework/core/settings/EScene.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/Influence.h"
#include "puzzle/model/records/Swap.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/state/IGDataCoordinate.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/model/store/IGIndexBuffer.h"
#include "puzzle/ports/VersusPort.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
using Component = TileObjectComponentData;
using Special = EBlockObjectTypeValue::Special;

namespace
{
bool IsPainted(const BoardObject* ground)
{
    return ground && ground->IsPainted();
}

bool IsWhole(const BlockObject* block)
{
    return block && !ETileObjectState::IsDestroyingState(block->State());
}

// The block that stays takes on what the other can do.
void MergeInto(BlockObject& stays, const BlockObject& other)
{
    const bool fires = other.MainComponent().Has(Component::PROJECTILE);
    // SPECIAL_5L wins over any other value, whichever of the two blocks had it. The block that
    // stays then takes the type as well as the value.
    if (other.TypeValue() == Special::SPECIAL_5L && stays.TypeValue() != Special::SPECIAL_5L)
        stays.ChangeTypeTo(other.Type(), other.TypeValue(), ETileDrawType::IDLE);
    if (stays.TypeValue() == Special::SPECIAL_4L && other.TypeValue() == Special::SPECIAL_5TL)
        stays.ChangeTypeTo(stays.Type(), other.TypeValue(), ETileDrawType::NONE);
    // Added last, on top of the components that the block has after its type changes.
    if (fires)
        stays.ChangeTypeComponents(stays.MainComponent().Value() | Component::PROJECTILE);
}
}

void IGRemoveController::ClearController()
{
    IGRuleController::ClearController();
    _projectileUsedList.clear();
    // The member is emptied before the lists are released, so a second call finds nothing to
    // release again.
    for (const uint32_t list : std::exchange(_heldLists, {}))
        IndexBuffer().Release(list);
}

template <class Record>
void IGRemoveController::Consume(void (IGRemoveController::*process)(Record&))
{
    // Most of the methods take a const reference, which makes Record a const type. The records are
    // consumed under the plain type, hence remove_const_t.
    ConsumeRecords<std::remove_const_t<Record>>([&](Record& record) { (this->*process)(record); });
}

void IGRemoveController::AdvanceTime(float)
{
    // The order matters: a matched block leaves its cell before the special block appears there.
    Consume(&IGRemoveController::ProcessToMatchedObjects);
    Consume(&IGRemoveController::ProcessToRequestSingleRemove);
    Consume(&IGRemoveController::ProcessToPostedRemove);
    Consume(&IGRemoveController::ProcessToStartRemoveEffect);
    Consume(&IGRemoveController::ProcessToRemoveIndex);
    Consume(&IGRemoveController::ProcessToSpecialRemove);
    Consume(&IGRemoveController::ProcessToSpecialCombine);
    Consume(&IGRemoveController::ProcessToCreateSpecialBlock);
    Consume(&IGRemoveController::ProcessToRemoveObject);
    Consume(&IGRemoveController::ProcessFinishedInfluenceToCandleEffect);
    Consume(&IGRemoveController::ProcessToSingleChangeType);
    Consume(&IGRemoveController::ProcessToChangeType);
    Consume(&IGRemoveController::ProcessToRemoveProjectileUsedList);
}

void IGRemoveController::ProcessToMatchedObjects(const MatchInfo& match)
{
    auto info = IGEntityManager::MakeRecord<RemoveInfo>();
    info->PatternId = match.PatternId;
    info->CenterIndex = match.CenterIndex;
    info->SensorCheck = true;

    if (const Board* board = CreatedBoard())
    {
        for (const int cell : IndexBuffer().Get(match.BufferId))
        {
            // One painted cell is enough to set the flag for the whole match, and later cells
            // can't clear it. The bubble flag works alike, but only for large matches.
            info->IncludePaint |= IsPainted(board->Get<BoardObject>(cell));
            const auto* block = board->Get<BlockObject>(cell);
            info->IncludeBubble |=
                IsLargeMatch(match.PatternId) && block && EBlockObjectSubType::IsBubble(block->SubType());
        }
    }
    // Called directly instead of posting a record, so the removal starts within this step and
    // doesn't pass through ProcessToPostedRemove.
    ProcessToRequestRemove({.IndexBufferId = match.BufferId, .RemoveInfo = std::move(info)});
    if (!EScene::IsTestIGScene())
        VersusPort::Current().AddMatchAttackPoint();
}

void IGRemoveController::ProcessToRequestSingleRemove(const RequestSingleRemove& request)
{
    // An info that comes with the request is shared, not copied: the centre set below is seen by
    // whoever else holds it.
    auto info = request.RemoveInfo ? request.RemoveInfo : IGEntityManager::MakeRecord<RemoveInfo>();
    info->CenterIndex = request.Index;
    // CheckBlockOnActivatedPaint assigns the flag, so without this test it could clear paint that
    // the requester has already set.
    if (!info->IncludePaint)
        CheckBlockOnActivatedPaint(request.Index, *info);
    const RemoveList list{.IndexBufferId = IndexBuffer().Create({&request.Index, 1}).UID(),
                          .AttributeBufferId = IndexBuffer().Create({&request.Attribute, 1}).UID()};
    StartRoutine(Co_RequestRemoveEffect(std::move(info), list));
}

void IGRemoveController::ProcessToRequestRemove(const RequestRemove& request)
{
    auto info = request.RemoveInfo ? request.RemoveInfo : IGEntityManager::MakeRecord<RemoveInfo>();
    RemoveList list{.IndexBufferId = request.IndexBufferId, .AttributeBufferId = request.AttributeBufferId};
    FixedArray<int> layers =
        list.AttributeBufferId ? list.GetAttributes(IndexBuffer()) : IndexBuffer().Create();
    list.AttributeBufferId = layers.UID();
    // Every cell needs an attribute at the same position. With five cells and two attributes
    // given, three zeros are added; without an attribute list, all five are zeros.
    for (int i = layers.Length(); i < list.GetIndices(IndexBuffer()).Length(); ++i)
        layers.Add(0);
    StartRoutine(Co_RequestRemoveEffect(std::move(info), list));
}

// What skills and the view ask for. The only range among it is the blast of two mirror balls, which have
// reserved its cells.
void IGRemoveController::ProcessToPostedRemove(const RequestRemove& request)
{
    // Ranges built by ProcessToSpecialRemove carry the same flag but go straight to
    // ProcessToRequestRemove, so they aren't delayed here.
    if (request.RemoveInfo && request.RemoveInfo->SpecialRemoveRange)
        request.RemoveInfo->DelayedRemove = true;
    ProcessToRequestRemove(request);
}

bool IGRemoveController::IsLargeMatch(int patternId)
{
    constexpr int THREE_IN_A_ROW = 301;
    constexpr int THREE_IN_A_COLUMN = 302;
    // A pattern id of 0 doesn't count as large, and neither do the two plain rows of three.
    return patternId != 0 && patternId != THREE_IN_A_ROW && patternId != THREE_IN_A_COLUMN;
}

void IGRemoveController::CheckBlockOnActivatedPaint(int index, RemoveInfo& info) const
{
    const Board* board = CreatedBoard();
    // Overwrites the flag, with false if there is no board. Paint from another source has to be
    // added after this call.
    info.IncludePaint = board && IGIndexFindHelper::GivesPaint(*board, index);
}

// Starts the removal at once, without waiting for the record to be consumed in a later step.
void IGRemoveController::RemoveObject(const TileObject& object, std::shared_ptr<RemoveInfo> info)
{
    ProcessToRequestSingleRemove(
        {.Index = object.Index(), .Attribute = object.Attribute(), .RemoveInfo = std::move(info)});
}

void IGRemoveController::ProcessToSpecialRemove(const SpecialBlockRemoveEffect& effect)
{
    // The value of a combination takes precedence; 0 means that the block goes off by itself.
    const uint8_t kind = effect.CombineTypeValue ? effect.CombineTypeValue : effect.TypeValue;
    // Comes before the board is checked, so touches are accepted again even if the blast finds
    // nothing to remove.
    if (kind == Special::SPECIAL_5L_5L)
        Engine().TouchController()->TakeTouchesAgain();
    const Board* board = CreatedBoard();
    if (!board)
        return;

    CellList range;
    IGIndexFindHelper::GetSpecialRemoveRange(kind, range, effect.Index);
    if (range.Length() == 0)
        return;

    auto info = IGEntityManager::MakeRecord<RemoveInfo>();
    info->CenterIndex = effect.Index;
    info->SpecialTypeValue = kind;
    info->SpecialRemoveRange = true;
    info->SequenceRemove = true;
    // Selects the interval for the sequence: these two kinds use the circular one, all others the
    // linear one.
    const bool isCircular = kind == Special::SPECIAL_5TL || kind == Special::SPECIAL_5TL_5TL;
    info->SequenceType = isCircular ? CIRCULAR_INTERVAL : LINEAR_INTERVAL;
    CheckBlockOnActivatedPaint(effect.Index, *info);
    // Has to follow the check above, which assigns the flag. The blast includes paint if either
    // its centre or the effect brings it.
    info->IncludePaint |= effect.IncludePaint;
    if (!effect.IncludePaint)
    {
        // If the effect brings no paint of its own, the cells that can be painted are listed
        // separately. The test looks at the effect and not at info, so the list is made even when
        // the centre has just set the flag.
        CellList paintable;
        IGIndexFindHelper::GetPaintableIndices(*board, effect.Index, kind, paintable);
        info->PaintableIndices = paintable.ToArray();
    }
    if (effect.DrawRangeEffect)
        EngineExtension::CreateEntityData(RequestRemoveRangeEffect{
            .StartIndex = effect.Index, .TargetIndex = effect.Index, .TypeValue = kind});
    ProcessToRequestRemove(
        {.IndexBufferId = IndexBuffer().Create(range).UID(), .RemoveInfo = std::move(info)});
}

void IGRemoveController::ProcessToSpecialCombine(const RequestSpecialBlockCombine& request)
{
    Board* board = CreatedBoard();
    auto* stays = board ? board->Get<BlockObject>(request.PrevIndex) : nullptr;
    auto* other = board ? board->Get<BlockObject>(request.CurrIndex) : nullptr;
    // Covers a missing board, an empty cell and a block that is already being destroyed. From here
    // on both pointers can be used.
    if (!IsWhole(stays) || !IsWhole(other))
        return GoOffAlone(request);

    // Determined before MergeInto, which may change the type value of the block that stays and so
    // give another combination.
    const uint8_t combination =
        IGIndexFindHelper::GetSpecialCombineType(stays->TypeValue(), other->TypeValue());
    // A big bang does not combine: both go off on their own.
    const bool bothGoOff =
        stays->TypeValue() == Special::SPECIAL_7T || other->TypeValue() == Special::SPECIAL_7T;
    // Done while the other block is still on the board, since its cell may be cleared below
    // without a removal request of its own.
    CheckToRemovedMissionTileObject(*other);

    auto info = IGEntityManager::MakeRecord<RemoveInfo>();
    info->CenterIndex = request.PrevIndex;
    info->CombineTypeValue = combination;
    info->CombineIndex = request.CurrIndex;
    info->SensorCheck = true;
    CheckBlockOnActivatedPaint(request.PrevIndex, *info);
    // Paint under either of the two cells counts, although the centre is the cell of the block
    // that stays.
    info->IncludePaint |= IsPainted(board->Get<BoardObject>(request.CurrIndex));

    FixedArray<int> cells = IndexBuffer().Create({&request.PrevIndex, 1});
    FixedArray<int> layers = IndexBuffer().Create();
    layers.Add(BlockObject::LAYER);
    if (bothGoOff)
    {
        // Cell and layer are added in pairs to keep the two lists in step. Both blocks are then
        // removed by the same request.
        cells.Add(request.CurrIndex);
        layers.Add(BlockObject::LAYER);
    }
    else
    {
        // The abilities are taken over before the cell is cleared. Only the cell of the block that
        // stays is then requested, and the removal starts from there.
        MergeInto(*stays, *other);
        board->ClearTileObject(BlockObject::LAYER, request.CurrIndex);
    }
    ProcessToRequestRemove(
        {.IndexBufferId = cells.UID(), .AttributeBufferId = layers.UID(), .RemoveInfo = std::move(info)});
}

// A blast has reached one of the two as they changed places.
void IGRemoveController::GoOffAlone(const RequestSpecialBlockCombine& request)
{
    const Board* board = CreatedBoard();
    for (const int cell : {request.PrevIndex, request.CurrIndex})
    {
        // Each cell is checked on its own, so the block that is still whole goes off even if the
        // other is gone.
        if (const auto* block = board ? board->Get<BlockObject>(cell) : nullptr; IsWhole(block))
            RemoveObject(*block);
    }
    // Touches have waited for the big bang of two mirror balls.
    if (!IGEntityManager::HasData<CombineDoubleMirrorBall>())
        return;
    // The waiting record is removed along with the release of the touches, so a later call doesn't
    // find it and release them again.
    IGEntityManager::RemoveDataToType<CombineDoubleMirrorBall>();
    Engine().TouchController()->TakeTouchesAgain();
}

void IGRemoveController::ProcessToCreateSpecialBlock(const RequestCreateSpecialBlock& request)
{
    Board* board = CreatedBoard();
    if (!board)
        return;
    // Created and entered in the board before it is drawn; the cell stops being busy only at the
    // end.
    auto& block = Engine().CreateTileObject<BlockObject>(IGResources::BLOCK, request.Index,
                                                         EBlockObjectType::SPECIAL, request.TypeValue);
    board->SetTileObject(BlockObject::LAYER, request.Index, &block);
    if (request.TypeValue == Special::SPECIAL_7T)
        EngineExtension::CreateEntityData(ShowCameraShakeEX{});
    block.Look().Draw(ETileDrawType::CREATED);
    board->SetTileAsBusy(request.Index, false);
}

void IGRemoveController::ProcessToSingleChangeType(const RequestSingleChangeType& request)
{
    auto info = request.ChangeInfo ? request.ChangeInfo : IGEntityManager::MakeRecord<ChangeInfo>();
    // As with a single removal, an info that came with the request is altered in place and not
    // copied.
    info->CenterIndex = request.Index;
    SoundManager::Instance().Play("sfx_last_change");
    StartRoutine(Co_RequestChangeEffect(std::move(info), {IndexBuffer().Create({&request.Index, 1}).UID()}));
}

// Takes the list of cells and the centre as the requester has set them, unlike the change of a
// single cell.
void IGRemoveController::ProcessToChangeType(const RequestChangeType& request)
{
    auto info = request.ChangeInfo ? request.ChangeInfo : IGEntityManager::MakeRecord<ChangeInfo>();
    StartRoutine(Co_RequestChangeEffect(std::move(info), {request.IndexBufferId}));
}

void IGRemoveController::ProcessToRemoveProjectileUsedList(const RemoveProjectileUsedList& arrived)
{
    // Erases one entry for each arrival. If the list holds 12, 30 and 12, an arrival at 12 leaves
    // 30 and 12, so a second projectile to the same cell stays registered. An index that isn't
    // listed changes nothing.
    const auto used = std::ranges::find(_projectileUsedList, arrived.Index);
    if (used != _projectileUsedList.end())
        _projectileUsedList.erase(used);
}
}
