// What obstacles do when they are hit.
#include "platform/time/Random.h"
#include "puzzle/effects/Answers.h"
#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/IGDataCoordinate.h"
#include "puzzle/model/IGDataGame.h"
#include "puzzle/model/IGDataResult.h"
#include "puzzle/model/IGIndexBuffer.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETileObjectComponent.h"
#include "puzzle/model/records/Influence.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"
#include "puzzle/view/headless/HeadlessView.h"

namespace game
{
using Component = TileObjectComponentData;
using Coordinate = IGData::Coordinate;
using Obstacle = EObstacleObjectType;

// Picks the routine by kind and returns it for Remove to play. TypeValue counts the layers here,
// so 1 means that this hit takes the last one.
platform::Routine HeadlessView::ObstacleRemoval(TileObject& obstacle, const RequestRemoveEffect& request)
{
    const bool isLast = obstacle.TypeValue() == 1;
    switch (obstacle.Type())
    {
    case Obstacle::BOX:
    case Obstacle::TEMP:
        return Co_OpenBox(obstacle);
    case Obstacle::FIRE_CRACKER:
        return Co_BurstFireCracker(obstacle);
    case Obstacle::INSTRUMENT:
        return Co_Spread(obstacle, EBlockObjectSubType::NOTE);
    case Obstacle::WASHING_MACHINE:
        return Co_Spread(obstacle, EBlockObjectSubType::BUBBLE);
    case Obstacle::CANDLE:
        return Co_HitCandle(obstacle);
    case Obstacle::CHAIN_POP_BOX:
        return Co_HitChainPopBox(obstacle, request.RemoveInfo->CombineIndex);
    case Obstacle::LUNCH_BOX:
        return Co_HitLunchBox(obstacle);
    case Obstacle::FRUIT_BASKET:
        return Co_HitFruitBasket(obstacle);
    case Obstacle::COLOR_BOX:
        return Co_HitColorBox(obstacle, request.RemoveInfo);
    case Obstacle::FISH_BOWL:
        return Co_HitFishBowl(obstacle);
    case Obstacle::ACCORDION:
        return Co_FoldAccordion(obstacle);
    case Obstacle::ROCKET_BOX:
        // The targets are read and hit at once, while the buffer id is still in the request;
        // Remove takes it out right after this call. The box itself then leaves in its own time.
        for (const int target : _indexBuffer->Get(request.ProjTargetIndexBufferId))
        {
            PostHit(target, {});
            PostArrival(target);
        }
        return Co_RemoveWithSensors(obstacle, request.RemoveInfo);
    case Obstacle::NUMBER_BOX:
        // A number box completes as if on its last layer, whatever its TypeValue.
        return Co_Remove(obstacle, true);
    default:
        return Co_Remove(obstacle, isLast);
    }
}

// A hit that comes to nothing.
void HeadlessView::Free(TileObject& object)
{
    // Both marks have to be undone together: an idle object on a tile that is still busy would go
    // on being passed over, as in the neighbour check of Co_HitChainPopBox.
    object.ChangeStateTo(ETileObjectState::IDLE);
    _board->SetTileAsBusy(object.Index(), false);
}

// The last layer lets out what the stage has put into the box.
platform::Routine HeadlessView::Co_OpenBox(TileObject& box)
{
    // Read before the waits, as other hits may change TypeValue while this routine is suspended.
    const bool isLast = box.TypeValue() == 1;
    std::vector<const SpawnAssignData*> contents;
    if (const auto& spawns = IGData::CurrentStageViewData()->SpawnData; spawns && isLast)
    {
        for (const SpawnAssignData& assigned : spawns->AssignData)
        {
            // Several entries may name the same cell. They are alternatives, and one of them is
            // drawn further down.
            if (assigned.Index == box.Index())
                contents.push_back(&assigned);
        }
    }
    // A box with layers left, or one for which the stage has no entry, goes the common way.
    if (contents.empty())
    {
        co_await Co_Remove(box, isLast);
        co_return;
    }

    // This is a copy, so filling in a random colour below doesn't alter the stage data.
    auto content = contents[platform::Random::Range(0, static_cast<int>(contents.size()))]->ObjectData;
    // Without a list of colours the TypeValue from the stage stays as it is.
    if (EBlockObjectType::IsRandom(content.Type) && _colours && !_colours->empty())
        content.TypeValue = (*_colours)[platform::Random::Range(0, static_cast<int>(_colours->size()))];
    co_await Step();
    // The content is requested before the box is triggered, and the box completes one step later.
    EngineExtension::CreateEntityData(SpawnTileObject{.Index = box.Index(),
                                                      .TileObjectAttr = content.Attribute,
                                                      .TileObjectType = content.Type,
                                                      .TileObjectTypeValue = content.TypeValue,
                                                      .TileObjectSubType = content.SubType,
                                                      .TileObjectSubTypeValue = content.SubTypeValue});
    PostTrigger(box);
    co_await Step();
    PostComplete(box);
}

// The last layer goes off like a special block.
platform::Routine HeadlessView::Co_BurstFireCracker(TileObject& cracker)
{
    const bool isLast = cracker.TypeValue() == 1;
    co_await Step();
    if (isLast)
    {
        // The blast is requested a step ahead of the trigger. Hits on earlier layers skip both the
        // blast and its extra step.
        EngineExtension::CreateEntityData(SpecialBlockRemoveEffect{
            .Index = cracker.Index(), .TypeValue = EBlockObjectTypeValue::Special::SPECIAL_22});
        co_await Step();
    }
    PostTrigger(cracker);
    PostComplete(cracker, isLast);
}

// ---- Candles leave together, once all of a group are out

platform::Routine HeadlessView::Co_HitCandle(TileObject& candle)
{
    // A candle that is already out loses nothing more. The hit is still triggered, and the group
    // is then asked again whether it can leave. A burning candle is removed in the common way.
    if (EObstacleObjectTypeValue::Candle::IsLightOff(candle.TypeValue()))
    {
        PostTrigger(candle);
        // The others may have gone out while this one was hit.
        co_await Step();
        AnswerCandle(candle);
        co_return;
    }
    co_await Co_Remove(candle, true);
}

namespace
{
int GroupOf(const TileObject& object)
{
    // An object without sub data forms a group of its own, with its cell as the number: one at
    // cell 12 answers 12. Co_HitFishBowl uses the same answer as the cell of the parent.
    const TileObjectSubData* data = object.Look().SubData();
    return data ? data->GroupData.ParentIndex : object.Index();
}
}

void HeadlessView::AnswerCandle(const TileObject& candle)
{
    const int group = GroupOf(candle);
    std::vector<TileObject*> candles = _board->GetTileObjectsListInLayer<TileObject>(
        ObstacleObject::LAYER, [group](TileObject& object)
        { return Obstacle::IsCandle(object.Type()) && GroupOf(object) == group; });
    // A candle that is already being destroyed doesn't count as out. This keeps a group from being
    // sent off a second time while Co_PutOutCandles is waiting.
    const auto isOut = [](const TileObject* object)
    {
        return EObstacleObjectTypeValue::Candle::IsLightOff(object->TypeValue()) &&
               !ETileObjectState::IsDestroyingState(object->State());
    };
    // The test for empty is needed because all_of is true for an empty list.
    if (!candles.empty() && std::ranges::all_of(candles, isOut))
        Play(Co_PutOutCandles(std::move(candles)));
}

platform::Routine HeadlessView::Co_PutOutCandles(std::vector<TileObject*> candles)
{
    for (TileObject* candle : candles)
    {
        // The states change before the wait, so that a later AnswerCandle sees the group as
        // leaving.
        candle->ChangeStateTo(ETileObjectState::DESTROYING);
        _board->SetTileAsBusy(candle->Index(), true);
    }
    co_await Step();
    // The list is moved into the record and must not be used in this routine afterwards.
    EngineExtension::CreateEntityData(FinishedInfluenceToCandleEffect{.TileObjects = std::move(candles)});
}

// ---- Boxes, baskets and bowls from which something is collected

platform::Routine HeadlessView::Co_HitLunchBox(TileObject& box)
{
    PostTrigger(box);
    co_await Step();
    PostCollected(box);
    co_await Step();
    // The box stays on the board after the hit, so it completes as not being on its last layer.
    PostComplete(box, false);
}

// The hit goes on to its neighbours, but not back to where it came from.
platform::Routine HeadlessView::Co_HitChainPopBox(TileObject& box, int from)
{
    co_await Step();
    PostCollected(box);
    for (const uint32_t direction : IGIndexFindHelper::WAY_4_DIRECTIONS)
    {
        // With the box at cell 20, its neighbours are hit with CombineIndex 20. ObstacleRemoval
        // passes that on as their from, so they leave cell 20 out when they spread the hit in
        // turn.
        const int neighbour = Coordinate::GetWorldIndexByDirection(box.Index(), direction);
        const auto* next = _board->Get<ObstacleObject>(neighbour);
        // The null test has to come first, since the type is read through the pointer. Busy,
        // invalid and off-screen cells end the chain in their direction.
        if (!next || !Obstacle::IsChainPopBox(next->Type()) || neighbour == from ||
            !Coordinate::ContainsScreen(neighbour) || _board->IsBusyTile(neighbour) ||
            !_board->IsValidTile(neighbour))
            continue;
        RemoveInfo info{.CombineIndex = box.Index()};
        EngineExtension::CreateEntityData(
            RequestSingleRemove{.Index = neighbour,
                                .Attribute = ObstacleObject::LAYER,
                                .RemoveInfo = IGEntityManager::MakeRecord<RemoveInfo>(std::move(info))});
    }
    co_await Step();
    PostTrigger(box);
}

namespace
{
// Takes the wanted colour out of the box, or any. Answers 0 when there is none.
uint8_t TakeColour(std::vector<int32_t>& colours, const RemoveInfo& info)
{
    std::vector<int32_t*> slots;
    // A removal in sequence, or a wanted colour of 0, accepts whatever colour is left.
    const bool isWanted = !info.SequenceRemove && info.DstTypeValue;
    for (int32_t& colour : colours)
    {
        // A slot with 0 has been emptied already. From {3, 0, 5} a wanted 5 matches the last slot,
        // while a free choice has the slots of 3 and 5.
        if (isWanted ? colour == info.DstTypeValue : colour != 0)
            slots.push_back(&colour);
    }
    if (slots.empty())
        return 0;
    // Slots that match a wanted colour are all alike, so the first will do. The pointers hold
    // because the list keeps its size; taking the 5 leaves {3, 0, 0}.
    const int taken = isWanted ? 0 : platform::Random::Range(0, static_cast<int>(slots.size()));
    return static_cast<uint8_t>(std::exchange(*slots[taken], 0));
}
}

platform::Routine HeadlessView::Co_HitColorBox(TileObject& box, Info info)
{
    TileObjectSubData* data = box.Look().SubData();
    // The colour is taken before the first wait, so hits that overlap can't collect the same slot
    // twice.
    const uint8_t colour = data ? TakeColour(data->ColorDamageData.ColorValueArr, *info) : 0;
    if (!colour)
    {
        // The box is set free only if this is its sole effect. While others are working on it, its
        // state is left to them.
        if (CountEffects(box) == 1)
            Free(box);
        co_return;
    }
    co_await Step();
    PostCollected(box, box.Index(), 1, colour);
    co_await Step();
    PostTrigger(box);
}

// One fruit a hit. Several hits may be under way.
platform::Routine HeadlessView::Co_HitFruitBasket(TileObject& basket)
{
    // The number of hits under way may not exceed the fruit left. With a TypeValue of 2, a count
    // of 3 ends this routine before it collects or triggers anything.
    if (CountEffects(basket) > basket.TypeValue())
        co_return;
    co_await Step();
    PostCollected(basket);
    co_await Step();
    PostTrigger(basket);
}

// The parent takes the hit for the part that was hit, unless it is empty or about to change.
platform::Routine HeadlessView::Co_HitFishBowl(TileObject& part)
{
    // A part finds its bowl through the group number, which is the cell of the parent.
    auto* bowl = _board->Get<ObstacleObject>(GroupOf(part));
    if (!bowl)
        co_return;
    if (bowl->TypeValue() == 0 || ETileObjectState::IsIgnoreState(bowl->State()))
    {
        // The bowl is set idle here, not the part that was hit.
        Free(*bowl);
        co_return;
    }
    // Kept from before the wait, so that the collected record names the cell that was hit instead
    // of the bowl's own.
    const int index = part.Index();
    co_await Step();
    // Tested again because another hit may have emptied the bowl during the step. The trigger
    // follows in either case.
    if (bowl->TypeValue() != 0)
        PostCollected(*bowl, index, bowl->TypeValue(), bowl->SubTypeValue());
    PostTrigger(*bowl);
}

// ---- An accordion folds from its last part towards its first

// Every part of an accordion knows its last one, which folds first.
void HeadlessView::LinkAccordions()
{
    for (const auto& group : IGData::CurrentStageViewData()->FindDataAll<ObjectGroupIndicesData>())
    {
        const auto isThere = [this](int cell) { return _board->Get<ObstacleObject>(cell) != nullptr; };
        // Searches from the back for the last cell that holds an obstacle. For {4, 5, 6} with
        // nothing at 6, the parts at 4 and 5 both get 5 as their ExtraId.
        const auto last = std::find_if(group->Indices.rbegin(), group->Indices.rend(), isThere);
        if (last == group->Indices.rend())
            continue;
        for (const int cell : group->Indices)
        {
            auto* part = _board->Get<ObstacleObject>(cell);
            if (!part || !EObstacleObjectType::IsAccordion(part->Type()))
                continue;
            part->ExtraId = *last;
            // Co_FoldAccordion reads the order of the parts from here, so both fields must be set
            // before an accordion can fold.
            part->Look().ExtraData = group;
        }
    }
}

platform::Routine HeadlessView::Co_FoldAccordion(TileObject& part)
{
    // The part that was hit is released at once, since the fold works on the last part, which may
    // be a different one.
    Free(part);
    auto* last = _board->Get<ObstacleObject>(part.ExtraId);
    const auto group = std::dynamic_pointer_cast<ObjectGroupIndicesData>(part.Look().ExtraData);
    // COMMUNITY marks a last part that hasn't begun to fold. It is taken off before the wait, so a
    // second hit during the fold stops here.
    if (!last || !group || !last->MainComponent().Has(Component::COMMUNITY))
        co_return;
    last->ChangeTypeComponents(last->MainComponent().Value() & ~Component::COMMUNITY);

    const std::vector<int32_t>& cells = group->Indices;
    // For cells {4, 5, 6, 7} with the last part at 7, place is 3 and next is the part at 6.
    const auto place = std::ranges::find(cells, last->Index()) - cells.begin();
    auto* next = place > 0 ? _board->Get<ObstacleObject>(cells[place - 1]) : nullptr;
    co_await Step();
    // The final two parts leave together, and this is where the accordion is collected, once for
    // the whole of it. Longer ones lose a single part per fold and collect nothing yet.
    if (place < 2)
    {
        PostCollected(*last, -1, 1, 0);
        PostTrigger(*last);
        if (next)
            PostTrigger(*next);
        PostComplete(*last);
        if (next)
            PostComplete(*next);
        co_return;
    }
    PostTrigger(*last);
    PostComplete(*last);
    // The parts before the folded one now point to the new last part. In the example 4, 5 and 6
    // get ExtraId 6, the next fold turns 4 and 5 to 5, and the one after that removes both.
    for (int i = 0; next && i < place; ++i)
    {
        if (auto* left = _board->Get<ObstacleObject>(cells[i]))
            left->ExtraId = next->Index();
    }
}

// ---- Music boxes and washing machines put notes and bubbles onto blocks

namespace
{
// Names the bubble entry of the mission, a normal block with one bubble. CountBubbles and
// Co_Spread must use the same key to read the same count.
std::string BubbleKey()
{
    return IGMissionController::GetMissionItemSecurityKey(BlockObject::LAYER, EBlockObjectType::NORMAL, 0,
                                                          EBlockObjectSubType::BUBBLE, 1);
}
}

// The washing machines make the bubbles that the mission asks for and the board doesn't hold.
void HeadlessView::CountBubbles()
{
    const auto bubbles = _board->GetTileObjectsListInLayer<BlockObject>(
        BlockObject::LAYER,
        [](BlockObject& block) { return EBlockObjectSubType::IsBubble(block.SubType()); });
    // If the mission asks for 10 and the board holds 3, the machines may make 7. The result is 0
    // or less when the board already has enough.
    IGData::Result::BubbleMakeableCount = IGData::Result::Get(BubbleKey()) - static_cast<int>(bubbles.size());
}

platform::Routine HeadlessView::Co_Spread(TileObject& source, uint8_t subType)
{
    const bool isBubble = EBlockObjectSubType::IsBubble(subType);
    const std::string key = BubbleKey();
    // Machines that are leaving already had their state set by Co_RemoveAll, so it isn't touched
    // here.
    if (isBubble && IsLeaving(Obstacle::WASHING_MACHINE))
        co_return;
    // Has comes first so that a mission without bubbles isn't taken for one that is finished.
    if (isBubble && IGData::Result::Has(key) && IGData::Result::Get(key) < 1)
    {
        Free(source);
        co_return;
    }
    co_await Step();
    PostTrigger(source);

    CellList carrying;
    CellList picked;
    IGIndexFindHelper::GetSubTypeBlockCount(*_board, subType, carrying, picked, _spawnTileObjectUsedList, 1);
    // The source has been triggered by now, so finding no block to put something on just ends the
    // routine.
    if (picked.Length() == 0)
        co_return;
    const int target = picked[0];
    // Notes have no limit. Bubbles stop once the board carries what the mission still asks for:
    // with 4 asked and 4 carried, nothing is made.
    if (!isBubble || carrying.Length() < IGData::Result::Get(key))
    {
        IGData::SpawnInfo::Add(target);
        // Counted before the wait, so that other machines at work include this bubble in their
        // comparison at the end.
        if (isBubble)
            IGData::Result::BubbleMakedCount += 1;
        co_await Step();
        EngineExtension::CreateEntityData(SpawnTileObject{.Index = target,
                                                          .TileObjectAttr = ETileObjectAttr::BLOCK_SUB,
                                                          .TileObjectSubType = subType,
                                                          .TileObjectSubTypeValue = 1});
        co_await platform::NextFrame();
    }
    // Reached whether or not anything was spawned, so the cell doesn't stay in the used list.
    std::erase(_spawnTileObjectUsedList, target);
    // The machine that makes the last permitted bubble sends all of them away. IsLeaving keeps
    // overlapping routines from starting that twice.
    if (isBubble && IGData::Result::BubbleMakedCount >= IGData::Result::BubbleMakeableCount &&
        !IsLeaving(Obstacle::WASHING_MACHINE))
        Play(Co_RemoveAll(Obstacle::WASHING_MACHINE));
}

// ---- The mission is done with a kind of obstacle

void HeadlessView::EmptyFinished(uint8_t layer, uint8_t type, uint8_t subType, int left)
{
    if (left > 0)
        return;
    // The mission counts bubbles on blocks, but what has to leave is the machine that makes them,
    // so the type is exchanged. Other layers are ignored, as are obstacles that don't empty with
    // their mission.
    if (layer == BlockObject::LAYER && EBlockObjectSubType::IsBubble(subType))
        type = Obstacle::WASHING_MACHINE;
    else if (layer != ObstacleObject::LAYER || !Obstacle::IsToEmptyMissionCompleted(type))
        return;
    if (!IsLeaving(type))
        Play(Co_RemoveAll(type));
}

bool HeadlessView::IsLeaving(uint8_t obstacleType) const
{
    return std::ranges::find(_leavingTypes, obstacleType) != _leavingTypes.end();
}

platform::Routine HeadlessView::Co_RemoveAll(uint8_t obstacleType)
{
    const auto isMeant = [obstacleType](ObstacleObject& obstacle) { return obstacle.Type() == obstacleType; };
    // Entered before the wait and erased at the very end, so IsLeaving holds for the whole
    // removal.
    _leavingTypes.push_back(obstacleType);
    for (auto* obstacle : _board->GetTileObjectsListInLayer<ObstacleObject>(ObstacleObject::LAYER, isMeant))
    {
        obstacle->ChangeStateTo(ETileObjectState::DESTROYING);
        // A headless look answers TO_EMPTY by setting the obstacle idle a frame later. Kinds that
        // stay on the board as empty ones therefore don't remain in DESTROYING.
        obstacle->Look().DrawType(ETileDrawType::TO_EMPTY);
    }
    co_await Step();
    if (Obstacle::IsDestroyableMissionCompleted(obstacleType))
    {
        // The list is fetched anew, because obstacles may have gone or changed during the step.
        for (auto* obstacle :
             _board->GetTileObjectsListInLayer<ObstacleObject>(ObstacleObject::LAYER, isMeant))
        {
            // Read first, since the obstacle may no longer be usable after its cell has been
            // cleared.
            const int index = obstacle->Index();
            _board->ClearTileObject(ObstacleObject::LAYER, index);
            _board->SetTileAsBusy(index, false);
        }
    }
    std::erase(_leavingTypes, obstacleType);
}
}
