/*
 * Leads a stage from its clear or fail request to the record that ends or resumes it. AdvanceTime
 * takes the request records and starts a routine or effect for each step. A clear runs through the
 * banner and the conversion of turns to RequestWaitMovementToBonusTime;
 * FinishedWaitStableToBonusTime then leads to EndBonusTime, which this controller also consumes
 * before it posts ClearGame. _hasBegunToConvert links the clear routine with StopBonusTurns.
 */
#include "puzzle/effects/controllers/IGMonoMissionController.h"

#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/effects/flow/IGBonusTimeCreateSpecialBlockEffect.h"
#include "puzzle/effects/flow/IGIntroEffect.h"
#include "puzzle/effects/flow/IGMissionClearBeginEffect.h"
#include "puzzle/effects/flow/IGMissionFailEffect.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/clear/IGSkipButtonUI.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/view/Sounds.h"

namespace game
{
using platform::Routine;

namespace
{
void Resume()
{
    PlayStageMusic();
    EngineExtension::CreateEntityData(ContinueGame{});
}
}

void IGMonoMissionController::AdvanceTime(float)
{
    const bool hasBoard = CreatedBoard() != nullptr;
    ConsumeRecords<RequestMissionFailEffect>(
        [&](const RequestMissionFailEffect& request)
        {
            if (hasBoard)
                ProcessMissionFailEffect(request);
        });
    // The count comes first in the condition, so the records are used up even without a board and
    // cannot fire later. Three records of one kind still start a single routine.
    if (ConsumeRecords<RequestMissionClearEffect>() > 0 && hasBoard)
        StartRoutine(Co_ProcessMissionClearEffect());
    if (ConsumeRecords<EndBonusTime>() > 0 && hasBoard)
        StartRoutine(Co_ProcessEndBonusTime());
    if (ConsumeRecords<FinishedWaitStableToBonusTime>() > 0 && hasBoard)
        StartRoutine(Co_ProcessFinishedWaitStableToBonusTime());
}

void IGMonoMissionController::ClearController()
{
    IGViewController::ClearController();
    // Left set, it would make StopBonusTurns answer 0 in the next stage before any turn was
    // converted.
    _hasBegunToConvert = false;
}

// ---- Fail

void IGMonoMissionController::ProcessMissionFailEffect(const RequestMissionFailEffect& request)
{
    Mono().UIController().HideItemPopUI();
    Effects().ShowEffect<IGMissionFailEffect>(nullptr, [this] { AfterFailEffect(); }, request);
}

// Runs also when the player has declined: the game is then cleared before any of this comes to pass.
void IGMonoMissionController::AfterFailEffect()
{
    // With a ContinueCount of 0 the game resumes at once. From 1 on, the intro effect plays first
    // and resumes the game when it calls back.
    if (IGData::Result::ContinueCount < 1)
        Resume();
    else
        Effects().ShowEffect<IGIntroEffect>(nullptr, Resume, false);
}

// ---- Clear

Routine IGMonoMissionController::Co_ProcessMissionClearEffect()
{
    IGUIController& hud = Mono().UIController();
    hud.HideItemPopUI();
    co_await Co_WaitForEffects(0);
    hud.TurnUI().PlayAnimator(IGTurnUI::NONE); // No alarm rings through the banner.
    co_await Effects().Co_ShowEffect<IGMissionClearBeginEffect>(nullptr);

    if (!IGMissionClearBeginEffect::PlayerHasBonusTime())
    {
        EngineExtension::CreateEntityData(SkipBonusTime{});
        IGData::State::AddState(IGData::State::SKIP_BONUS_TIME);
        hud.SkipBonusTimeUI().PlayAnimator(IGSkipButtonUI::ACTIVE);
    }
    // Asks the state, not the player again, so a skip set elsewhere during the banner counts too.
    if (!IGData::State::HasState(IGData::State::SKIP_BONUS_TIME))
    {
        // Set before the effect is shown, because from here on RemainTurn no longer answers for
        // the turns left.
        _hasBegunToConvert = true;
        co_await Effects().Co_ShowEffect<IGBonusTimeCreateSpecialBlockEffect>(nullptr);
    }
    hud.TurnUI().PlayAnimator(IGTurnUI::NONE);
    EngineExtension::CreateEntityData(RequestWaitMovementToBonusTime{});
}

// The result keeps the turns that were left at the clear, converted or not.
int IGMonoMissionController::StopBonusTurns()
{
    // The banner is asked first, then a running conversion, which is removed so that it takes no
    // more turns. With neither, the flag decides: a conversion that has begun and gone leaves 0,
    // one that never began leaves all of RemainTurn.
    if (const auto* banner = Effects().FindEffect<IGMissionClearBeginEffect>())
        return banner->Turn();
    auto* conversion = Effects().FindEffect<IGBonusTimeCreateSpecialBlockEffect>();
    if (!conversion)
        return _hasBegunToConvert ? 0 : IGData::Result::RemainTurn.Get();
    // Read before the removal, after which the effect must not be used.
    const int turns = conversion->Turn();
    Effects().RemoveEffect(conversion);
    return turns;
}

Routine IGMonoMissionController::Co_ProcessFinishedWaitStableToBonusTime()
{
    AwaitedCallbacks hidden;
    Mono().UIController().SkipBonusTimeUI().PlayAnimator(IGSkipButtonUI::HIDE, hidden.Expect());
    co_await hidden.WaitForGame();
    // One effect may still be running here; the wait for none follows in Co_ProcessEndBonusTime.
    co_await Co_WaitForEffects(1);
    EngineExtension::CreateEntityData(EndBonusTime{});
}

Routine IGMonoMissionController::Co_ProcessEndBonusTime()
{
    co_await Co_WaitForEffects(0);
    EngineExtension::CreateEntityData(ClearGame{});
}

Routine IGMonoMissionController::Co_WaitForEffects(int allowed)
{
    // Tested before the first wait, so no frame passes when the count is already low enough.
    while (Effects().ActivedEffectCount() > allowed)
        co_await platform::NextFrame();
}
}
