/*
 * Turns the records that other code leaves in the store into changes of IGData::Result, and asks
 * for a clear or a fail. ReadyToStartGame writes the turns and the targets there once, then
 * AdvanceTime drains the records in each frame that has a board. A collected object lowers the
 * count under its key, and when an effect ends the counts are looked at again: with none above 0 a
 * RequestClear goes out. Turns that reach 0 send a RequestWaitToFail. Both requests come back to
 * AdvanceTime, which starts a routine that waits for the board to settle.
 */
#include "puzzle/engine/missions/IGMissionController.h"

#include "framework/core/settings/EScene.h"
#include "puzzle/engine/IGEngine.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/match/IGMatchableController.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/state/HarnessState.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataPort.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "server/statics/Statics.h"
#include "server/statics/stages/Stage.h"

namespace game
{
using Result = IGData::Result;

// Feeds the key from the same five values as Collect does for a removed object. The two must
// agree, or a removal would lower a count that belongs to no target.
std::string IGMissionController::KeyOf(const Target& target)
{
    return GetMissionItemSecurityKey(target.Attribute, target.Type, target.TypeValue, target.SubType,
                                     target.SubTypeValue);
}

// Without a stage, its mission data or the target map that ExtraId names, it returns before
// anything is written and the controller is not activated here.
void IGMissionController::ReadyToStartGame(const ControllerData&)
{
    constexpr int ENDLESS = 0xFFFF;
    const auto& stage = IGData::StageData();
    const auto mission = stage ? stage->FindData<MissionData>() : nullptr;
    const auto targets = mission ? stage->GetData<TileObjectMapData>(mission->ExtraId) : nullptr;
    if (!targets)
        return;
    _missionData = mission;
    _missionMapData = targets;
    std::ranges::for_each(targets->Data, SetMissionItem);

    // A versus game gets 65535 both as its turns and as its stage number, and FindTurns is not
    // asked.
    const bool isVersus = PlayedGame::Current().IsVersus();
    const int turns = isVersus ? ENDLESS : FindTurns();
    Result::StageNumber = isVersus ? ENDLESS : stage->StageNum;
    // All three start out equal. Of them, this class later changes RemainTurn alone.
    Result::RemainTurn = turns;
    Result::PrivateTurn = turns;
    Result::InitialTurn = turns;
    SetActiveController(true);
}

// A target on a layer that has no key is left out, since all such targets would otherwise share
// the empty name.
void IGMissionController::SetMissionItem(const Target& target)
{
    if (const std::string key = KeyOf(target); !key.empty())
        Result::Set(key, target.Count);
}

// The table can be changed without a new stage; testers play what they have drawn.
int IGMissionController::FindTurns()
{
    // ReadyToStartGame has made sure that there is a stage before it calls this.
    const auto& stage = *IGData::StageData();
    const HarnessState& harness = HarnessState::Current();
    // Outside the test scenes the table is asked. In a test scene that takes the IGMT scene, a
    // running harness and useStaticTurn together; if one is missing, the count of the stage itself
    // holds.
    const bool usesTable =
        !EScene::IsTestIGScene() || (EScene::IsIGMTScene() && harness.isRunning && harness.useStaticTurn);
    if (!usesTable)
        return stage.TurnCount;
    const auto row =
        ServerStatics::StageExtension::GetStageByGroupId(Statics::Instance().stage, stage.StageNum);
    // With 20 moves in the table and a TurnCount of 25 the game has 20 turns; a stage without a
    // row has its 25.
    return row ? row->moves : stage.TurnCount;
}

// Result keeps its values. Without the map HasMissionItem says no to everything, while
// IsMissionClear says yes as long as there is a board.
void IGMissionController::ClearController()
{
    IGRuleController::ClearController();
    _missionData = nullptr;
    _missionMapData = nullptr;
}

void IGMissionController::AdvanceTime(float deltaTime)
{
    // Without a board the play time stands still and the records are left in the store.
    if (!CreatedBoard())
        return;
    Result::PlayTime += deltaTime;

    // The clear comes first: it takes pending fails away.
    if (ConsumeRecords<RequestClear>() > 0)
    {
        // Several requests in one frame start one routine, and a later request replaces a wait
        // that still runs. Two at once would each save the result and ask for the effect.
        _clearing.Stop();
        _clearing = StartRoutine(Co_ProcessRequestClear());
    }
    if (ConsumeRecords<RequestWaitToFail>() > 0)
    {
        _failing.Stop();
        _failing = StartRoutine(Co_WaitStableToFail());
    }
    // What is handled from here on may raise a RequestClear or a RequestWaitToFail. Their checks
    // above are over by then, so they are taken up in the next call, again with the clear first.
    ConsumeRecords<Score>([this](const Score& score) { UpdateScore(score); });
    ConsumeRecords<CostTurn>([this](const CostTurn& turn) { UpdateCostTurnCount(turn); });
    ConsumeRecords<BonusTurn>([this](const BonusTurn& turn) { UpdateBonusTurnCount(turn); });
    ConsumeRecords<CheckCollectMissionObject>([this](const CheckCollectMissionObject& collected)
                                              { ProcessRemoveMissionObject(collected); });
    ConsumeRecords<FinishedRemoveMissionObjectEffect>([this](const FinishedRemoveMissionObjectEffect&)
                                                      { ProcessFinishedMissionObjectEffect(); });
    ConsumeRecords<RequestQuit>([this](const RequestQuit&) { ProcessRequestQuit(); });
    // Many fails in one frame count as one; handled singly, each would raise FAIL_COUNT.
    if (ConsumeRecords<RequestFail>() > 0)
        ProcessRequestFail();
    ConsumeRecords<RequestRetry>([this](const RequestRetry&) { ProcessRequestRetry(); });
    ConsumeRecords<RequestContinue>([this](const RequestContinue&) { ProcessRequestContinue(); });
}

void IGMissionController::UpdateScore(const Score& score)
{
    // The record carries the new total, not the gain: 300 points and an Amount of 50 send 350.
    Result::Score += score.Amount;
    EngineExtension::CreateEntityData(ChangedScore(Result::Score));
}

void IGMissionController::UpdateCostTurnCount(const CostTurn& turn)
{
    // With no turn left further costs are ignored, so the last turn asks only once for the wait to
    // fail.
    if (IGDataPort::Current().IsVersusPlaying() || Result::RemainTurn <= 0)
        return;
    // The count is added, so a turn that is spent comes as a negative one: 1 left and a count of
    // -1 make 0.
    Result::RemainTurn += turn.Count;
    Result::UsedTurn += turn.Count; // Turns can be below 0: the logs count them that way.
    const int left = Result::RemainTurn;
    // Both records carry the turns that are left after this one, not the cost.
    EngineExtension::CreateEntityData(SpreadInfo{.Turn = left});
    EngineExtension::CreateEntityData(ActivateInfo{.Turn = left});
    EngineExtension::CreateEntityData(CostTurnEffect(turn.Count));
    if (left == 0)
    {
        // Touch ends at once, although the verdict waits for the board to rest: no move may begin
        // without a turn.
        Engine().TouchController()->SetActiveController(false);
        EngineExtension::CreateEntityData(RequestWaitToFail{});
    }
}

// The turns stay as they are: the clear has counted them already.
void IGMissionController::UpdateBonusTurnCount(const BonusTurn& turn)
{
    EngineExtension::CreateEntityData(BonusTurnEffect(turn.Count));
}

// ---- What is collected

// A block that carries something counts for the mission of what it carries and for its own.
void IGMissionController::ProcessRemoveMissionObject(const CheckCollectMissionObject& collected)
{
    if (!collected.Attribute)
        return;
    // A normal block of value 3 that carries sub type 5 lowers COLLECT_BLOCK_SUB_5 first. The
    // zeros of the second call then lead to COLLECT_BLOCK_NORMAL_3.
    Collect(collected, collected.SubType, collected.SubTypeValue);
    if (EBlockObjectSubType::IsLocateOnBlock(collected.SubType))
        Collect(collected, 0, 0);
}

void IGMissionController::Collect(const CheckCollectMissionObject& collected, uint8_t subType,
                                  uint8_t subTypeValue)
{
    const std::string key = GetMissionItemSecurityKey(collected.Attribute, collected.Type,
                                                      collected.TypeValue, subType, subTypeValue);
    const int before = Result::Get(key);
    // A target that is already complete gets neither a lower count nor an effect.
    if (before <= 0)
        return;
    // The count may drop below 0: 1 left and 2 collected make -1. IsMissionClear asks for counts
    // above 0, so that is complete as well.
    Result::Set(key, before - collected.Count);
    // Count is what remains, not what was taken: 5 left and 2 collected send 3. The sub type is
    // the one counted under, so a block that counts twice sends two different records.
    EngineExtension::CreateEntityData(
        RequestRemoveMissionCollectEffect{.Index = collected.Index,
                                          .Attribute = collected.Attribute,
                                          .Type = collected.Type,
                                          .TypeValue = collected.TypeValue,
                                          .SubType = subType,
                                          .SubTypeValue = subTypeValue,
                                          .Count = before - collected.Count,
                                          .IsCollect = true,
                                          .EffectPosition = collected.EffectPosition});
}

// Something has reached the mission panel. The stage is cleared when it was the last.
void IGMissionController::ProcessFinishedMissionObjectEffect()
{
    // The counts fell in Collect already, so several effects may still end after the last one
    // reached 0. CLEAR_GAME lets only the first of them ask for the clear.
    if (!IsMissionClear(EMissionMode::COLLECT_MISSION_OBJECT) ||
        IGData::State::HasState(IGData::State::CLEAR_GAME))
        return;
    Engine().TouchController()->SetActiveController(false);
    Engine().MatchableController()->SetActiveController(false);
    IGData::State::AddState(IGData::State::CLEAR_GAME);
    EngineExtension::CreateEntityData(RequestClear{});
}

bool IGMissionController::IsMissionClear(int mode) const
{
    if (!CreatedBoard())
        return false;
    // A mode other than COLLECT_MISSION_OBJECT, a missing map and a map without targets all count
    // as clear.
    return mode != EMissionMode::COLLECT_MISSION_OBJECT || !_missionMapData ||
           std::ranges::none_of(_missionMapData->Data,
                                [](const Target& target) { return Result::Get(KeyOf(target)) > 0; });
}

// Goes by the targets of the stage and not by what is left, so the answer stays true after a
// target is complete.
bool IGMissionController::HasMissionItem(int layer, uint8_t type, uint8_t typeValue, uint8_t subType,
                                         uint8_t subTypeValue) const
{
    if (!_missionMapData)
        return false;
    const auto matches = [&](const Target& target)
    {
        const bool isSameType = target.Type == type && target.TypeValue == typeValue;
        const bool isSameSubType = target.SubType == subType && target.SubTypeValue == subTypeValue;
        // A numbered box counts whatever its number and its colour are.
        if (layer == ETileObjectAttr::OBSTACLE && EObstacleObjectType::IsNumberBox(type) && isSameSubType)
            return true;
        // Blocks match more widely than by equal fields: one goal type stands for another, and a
        // carrying block fits by what it carries or by its own type, as Collect counts both.
        if (layer == ETileObjectAttr::BLOCK && target.Attribute == layer)
        {
            if (EBlockObjectType::IsGotoGoal(type) && EBlockObjectType::IsGotoGoal(target.Type))
                return true;
            if (EBlockObjectSubType::IsLocateOnBlock(subType) && (isSameSubType || isSameType))
                return true;
        }
        return target.Attribute == layer && isSameType && isSameSubType;
    };
    return std::ranges::any_of(_missionMapData->Data, matches);
}
}
