// The clear with its bonus time, and the offer to go on after a fail.
#include "platform/time/Random.h"
#include "puzzle/effects/Answers.h"
#include "puzzle/engine/ports/LobbyPort.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/Board.h"
#include "puzzle/model/ConsumeRecords.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/IGDataGame.h"
#include "puzzle/model/IGDataResult.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/records/Change.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/view/headless/HeadlessView.h"

namespace game
{
using platform::NextFrame;
using Special = EBlockObjectTypeValue::Special;

void HeadlessView::AnswerEnds()
{
    // The fail offer runs once per record, while the two counts below start a single routine
    // however many records of their kind were waiting.
    ConsumeRecords<RequestMissionFailEffect>([this](RequestMissionFailEffect&) { OfferToContinue(); });
    if (ConsumeRecords<RequestMissionClearEffect>() > 0)
        StartRoutine(Co_Clear());
    if (ConsumeRecords<FinishedWaitStableToBonusTime>() > 0)
        StartRoutine(Co_EndBonusTime());
}

// The remaining turns become special blocks, which the game then sets off.
platform::Routine HeadlessView::Co_Clear()
{
    // Effects still under way end first, and the remaining turns are read only after that.
    while (ActivedEffectCount() > 0)
        co_await NextFrame();
    // The saved turns count towards the stars even when bonus time is skipped: with 3 turns left,
    // 3 * SAVED_TURN is added to the reckoning.
    IGData::Result::UpdateStarCount(IGData::Result::RemainTurn * EScore::SAVED_TURN);
    if (!IGData::State::HasState(IGData::State::SKIP_BONUS_TIME))
    {
        // The optional doubles as the signal between the two routines. The wait below tests
        // whether it holds a value, not whether that value is 0, so it ends when the maker resets
        // it or StopBonusTurns takes it away.
        _bonusTurns = IGData::Result::RemainTurn;
        Play(Co_MakeSpecialBlocks());
        while (_bonusTurns)
            co_await NextFrame();
    }
    EngineExtension::CreateEntityData(RequestWaitMovementToBonusTime{});
}

platform::Routine HeadlessView::Co_MakeSpecialBlocks()
{
    constexpr uint8_t KINDS[] = {Special::SPECIAL_22, Special::SPECIAL_4L, Special::SPECIAL_5TL};
    // value_or covers a stop during the step below: the optional is then empty, counts as 0 and
    // ends the loop.
    while (_bonusTurns.value_or(0) > 0)
    {
        CellList cells;
        IGIndexFindHelper::GetNormalIdleBlockIndex(*_board, cells, 1);
        if (cells.Length() > 0)
        {
            ChangeInfo info{.ChangeAttribute = BlockObject::LAYER,
                            .ChangeType = EBlockObjectType::SPECIAL,
                            .ChangeTypeValue = KINDS[platform::Random::Range(0, std::ssize(KINDS))]};
            EngineExtension::CreateEntityData(RequestSingleChangeType{
                .Index = cells[0], .ChangeInfo = IGEntityManager::MakeRecord<ChangeInfo>(info)});
            EngineExtension::CreateEntityData(BonusTurn(-1));
            EngineExtension::CreateEntityData(Score(EScore::REMAIN_TURN));
            // A turn is used up only when a block was changed. Passes that merely make room, or
            // find nothing to do, cost no turn and try again after the step.
            --*_bonusTurns;
        }
        else
        {
            // No room is left: one of the special blocks makes some.
            IGIndexFindHelper::GetSpecialBlockIndex(*_board, cells, 1);
            if (cells.Length() > 0)
                EngineExtension::CreateEntityData(
                    RequestSingleRemove{.Index = cells[0], .Attribute = BlockObject::LAYER});
        }
        co_await Step();
    }
    _bonusTurns.reset();
}

std::optional<int> HeadlessView::StopBonusTurns()
{
    // Hands over the turns not yet used and ends both bonus routines at their next check. With 5
    // turns and 2 already changed it answers 3; outside bonus time it answers nullopt.
    return std::exchange(_bonusTurns, std::nullopt);
}

platform::Routine HeadlessView::Co_EndBonusTime()
{
    while (ActivedEffectCount() > 0)
        co_await NextFrame();
    EngineExtension::CreateEntityData(ClearGame{});
}

void HeadlessView::OfferToContinue()
{
    // The outcome arrives through the callback, so nothing is decided when this method returns.
    LobbyPort::Current().OfferContinue(nullptr,
        [](const platform::JsonNode& result)
        {
            if (!result["continue"].Bool())
            {
                EngineExtension::CreateEntityData(FailGame{});
                return;
            }
            constexpr int TURNS = 5;
            // Both counters grow before ContinueGame is posted, so its handler already finds the
            // new turns. From 0 left, RemainTurn becomes 5.
            IGData::Result::RemainTurn += TURNS;
            IGData::Result::PrivateTurn += TURNS;
            EngineExtension::CreateEntityData(ContinueGame{});
        });
}
}
