/*
 * Answers the engine's requests without drawing anything: each frame AdvanceTime consumes the
 * waiting records type by type and replies with new ones, either at once or from a routine that
 * waits first. Work that takes time goes through Play, which lists it in _effects until it ends,
 * so that the effects still under way can be counted. Requests are left alone until a created
 * board is known, from ReadyToStartGame or from a ChangedSharedBoard record. A stopped routine
 * never reaches its own clean-up, so StopEffects settles the list in its place.
 */
#include "puzzle/view/headless/HeadlessView.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/effects/Answers.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/ConsumeRecords.h"
#include "puzzle/model/EConfig.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/IGDataCoordinate.h"
#include "puzzle/model/IGDataGame.h"
#include "puzzle/model/IGDataResult.h"
#include "puzzle/model/IGIndexBuffer.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Influence.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Skill.h"
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/records/Swap.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/stage/ViewData.h"
#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/TileDisplayObject.h"

namespace game
{
FIELDS(HeadlessView)

// ---- Effects

void HeadlessView::Play(platform::Routine steps, TileObject* object, uint32_t listId)
{
    // Listed before the routine starts, so that Co_Play finds the entry even if the steps end
    // without waiting.
    _effects.push_back({++_lastEffect, object, listId});
    StartRoutine(Co_Play(_lastEffect, std::move(steps)));
}

platform::Routine HeadlessView::Co_Play(int id, platform::Routine steps)
{
    co_await std::move(steps);
    // Searched by id only after the wait, because effects that came or went meanwhile may have
    // moved the entries. The entry is still there: StopEffects stops the routines before it
    // empties the list.
    const auto effect = std::ranges::find(_effects, id, &Effect::id);
    if (effect->listId)
        _indexBuffer->Release(effect->listId);
    _effects.erase(effect);
}

void HeadlessView::StopEffects()
{
    StopRoutines();
    // The stopped routines can't give back their index lists any more, so it is done here; a
    // listId of 0 means that there is none.
    for (const Effect& effect : std::exchange(_effects, {}))
    {
        if (effect.listId)
            _indexBuffer->Release(effect.listId);
    }
    _bonusTurns.reset();
    _leavingTypes.clear();
}

int HeadlessView::CountEffects(const TileObject& object) const
{
    // Compares addresses, so an object with two effects under way gives 2.
    return static_cast<int>(std::ranges::count(_effects, &object, &Effect::object));
}

// ---- A game's life

void HeadlessView::ReadyToStartGame(const ControllerData& data)
{
    const auto boards = IGEntityManager::GetDataList<Board>();
    _board = boards.empty() ? nullptr : boards.front().get();
    // The arguments go by position, and any_cast throws unless the type matches exactly, const
    // included. Only pointers are kept, so both vectors must outlive their use here. A shorter
    // list leaves the earlier pointers as they were.
    if (data.size() > 0)
        _colours = std::any_cast<const std::vector<uint8_t>*>(data[0]);
    if (data.size() > 1)
        _projectileUsedList = std::any_cast<std::vector<int>*>(data[1]);
    if (_board && IGData::CurrentStageViewData())
    {
        LinkAccordions();
        CountBubbles();
    }
    SetActiveController(true);
}

void HeadlessView::ClearController()
{
    // The routines are stopped before _board is dropped, so that none of them resumes without a
    // board.
    StopEffects();
    SetActiveController(false);
    ClearState();
    _board = nullptr;
    _spawnTileObjectUsedList.clear();
}

// What is being removed is gone at once.
void HeadlessView::OnSkipController()
{
    // Copied first, because StopEffects empties the list and the objects are still needed below.
    const std::vector<Effect> effects = _effects;
    StopEffects();
    ClearState();
    for (const Effect& effect : effects)
    {
        TileObject* object = effect.object;
        if (!_board || !object)
            continue;
        // An object that still stands in its cell is cleared through the board. Otherwise the cell
        // is empty or holds another object, which must not be cleared in its place, so only the
        // object itself is enqueued.
        if (_board->GetTileObject(object->Attribute(), object->Index()) == object)
            _board->ClearTileObject(object->Attribute(), object->Index());
        else
            _board->EnqueueTileObject(*object);
    }
}

platform::Routine HeadlessView::Co_PlayIntroAnimation(ControllerData)
{
    return Co_PlayIntroAnimationEffect();
}

platform::Routine HeadlessView::Co_PlayIntroAnimationEffect()
{
    IGEntityManager::RemoveDataToType<ClickPauseButton>();
    co_return;
}

// ---- A frame

void HeadlessView::AdvanceTime(float)
{
    // Comes before the check below, so that a board can still arrive while there is none.
    ConsumeRecords<ChangedSharedBoard>([this](ChangedSharedBoard& changed) { _board = changed.SharedBoard; });
    if (!_board || !_board->IsCreated())
        return;
    AnswerHud();
    ConsumeRecords<SpawnEventData>(
        [](SpawnEventData& event)
        {
            for (const SpawnEventData::Spawn& spawn : event.Data)
                spawn.TileObject->Look().Draw(ETileDrawType::SPAWNED);
        });
    AnswerSwaps();
    AnswerRemovals();
    AnswerEnds();
}

// Ends with a record of type Answer, which lets the start and the return of a swap share these
// steps. The info is taken by value because the routine outlives the request. It waits for the
// game's swapping time, not for Step, so SetPace has no influence on it.
template <class Answer>
platform::Routine HeadlessView::Co_Swap(SwapInfo info)
{
    co_await platform::Seconds(EConfig::Config::SWAPPING_TIME);
    const auto place = [](TileObject* block, int index)
    {
        if (!block)
            return;
        const platform::Vec2 position = IGData::Coordinate::WorldIndexToPosition(index);
        block->SetPosition({position.x, position.y, block->Position().z});
    };
    place(info.PrevBlockObject, info.CurrIndex);
    // For a swap between cells 10 and 11, the first block goes to 11 and the second to 10. When
    // they combine, the second isn't moved.
    if (!info.CombineBlock)
        place(info.CurrBlockObject, info.PrevIndex);
    EngineExtension::CreateEntityData(Answer(&info));
}

void HeadlessView::AnswerSwaps()
{
    ConsumeRecords<RequestSwapStartEffect>([this](RequestSwapStartEffect& request)
                                           { Play(Co_Swap<FinishedSwapStartEffect>(request)); });
    ConsumeRecords<RequestSwapReturnEffect>(
        [this](RequestSwapReturnEffect& request)
        {
            // Cleared so that Co_Swap puts both blocks in place on the way back.
            request.CombineBlock = false;
            Play(Co_Swap<FinishedSwapReturnEffect>(request));
        });
}

void HeadlessView::AnswerRemovals()
{
    ConsumeRecords<RequestRemoveEffect>([this](RequestRemoveEffect& request) { Remove(request); });
    ConsumeRecords<RequestInfluenceToCandle>([this](const RequestInfluenceToCandle& request)
                                             { AnswerCandle(*request.ToObject); });
    ConsumeRecords<RequestChangeEffect>([this](const RequestChangeEffect& request)
                                        { ChangeType(request.Index, *request.Info); });
    ConsumeRecords<RequestRemoveRangeEffect>([this](const RequestRemoveRangeEffect& request)
                                             { Play(Co_RemoveRange(request)); });
    ConsumeRecords<RequestRemoveRangeTileEffect>();
    ConsumeRecords<RequestMatchEdgeEffect>();
}

void HeadlessView::ChangeType(int index, const ChangeInfo& info)
{
    auto* block = _board->Get<BlockObject>(index);
    if (!block)
        return;
    const auto type = static_cast<uint8_t>(info.ChangeType);
    // The sub type goes only when the type really changes; a new value for the same type keeps it.
    if (type != block->Type())
        block->ChangeSubTypeTo(TileObject::NONE_TYPE, TileObject::NONE_TYPE_VALUE, ETileDrawType::NONE);
    block->ChangeTypeTo(type, static_cast<uint8_t>(info.ChangeTypeValue), ETileDrawType::CREATED);
    block->ChangeStateTo(ETileObjectState::IDLE);
    _board->SetTileAsBusy(index, false);
}

// Only projectiles that come from no block have a say in the game here.
platform::Routine HeadlessView::Co_RemoveRange(RequestRemoveRangeEffect request)
{
    // SpawnObjectFix is posted for every request, before the wait; what follows the wait is for
    // this type alone.
    constexpr uint8_t PROJECTILE = EBlockObjectTypeValue::Special::SPECIAL_22;
    EngineExtension::CreateEntityData(SpawnObjectFix{});
    co_await Step();
    if (request.TypeValue != PROJECTILE)
        co_return;
    EngineExtension::CreateEntityData(RequestSingleRemove{.Index = request.TargetIndex});
    PostArrival(request.TargetIndex);
    // A projectile combined with another one ends with the single removal; combined with a
    // different type, it also sets off that type's effect on the target cell.
    if (request.CombineTypeValue != PROJECTILE)
        EngineExtension::CreateEntityData(SpecialBlockRemoveEffect{
            .Index = request.TargetIndex, .TypeValue = request.CombineTypeValue, .DrawRangeEffect = true});
}

void HeadlessView::AnswerHud()
{
    ConsumeRecords<RequestRemoveMissionCollectEffect>(
        [this](const RequestRemoveMissionCollectEffect& collected)
        {
            if (collected.IsCollect)
                EngineExtension::CreateEntityData(Score(EScore::MISSION_OBJECT));
            // Runs for uncollected objects too, as does the answer after it; only the score
            // depends on IsCollect.
            EmptyFinished(collected.Attribute, collected.Type, collected.SubType, collected.Count);
            EngineExtension::CreateEntityData(FinishedRemoveMissionObjectEffect{});
        });
    ConsumeRecords<SkillTurnEffect>([](SkillTurnEffect&)
                                    { EngineExtension::CreateEntityData(FinishedSkillEffect{}); });
    ConsumeRecords<FinishedSkill>([](FinishedSkill&)
                                  { IGData::State::RemoveState(IGData::State::SELECT_SKILL); });
    ConsumeRecords<RequestSkillFocusEffect>([this](RequestSkillFocusEffect& focus)
                                            { focus.Dispose(*_indexBuffer); });

    // Shown, and that is all.
    ConsumeRecords<ChangedScore>();
    ConsumeRecords<ChangedTime>();
    ConsumeRecords<CostTurnEffect>();
    ConsumeRecords<BonusTurnEffect>();
    ConsumeRecords<ShowSkillCastEffect>();
    ConsumeRecords<RequestCharacterSkillEffect>();
    ConsumeRecords<ShowShuffleUI>();
    ConsumeRecords<ShowCameraShakeEX>();
    ConsumeRecords<ClickPauseButton>();
    ConsumeRecords<RequestShowMissionNotifyEffect>();
    ConsumeRecords<RequestHideMissionNotifyEffect>();
    ConsumeRecords<RequestHideHintEdgeEffect>();
}
}
