// The HUD's frame: the order in which it takes its records, and those that need few words.
#include "puzzle/hud/IGUIController.h"

#include "puzzle/effects/IGEffectController.h"
#include "puzzle/effects/cameras/IGCameraShakeEXEffect.h"
#include "puzzle/effects/moves/IGMatchEdgeEffect.h"
#include "puzzle/hud/overlays/IGShuffleUI.h"
#include "puzzle/hud/top/IGScoreUI.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/records/Hud.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/records/View.h"
#include "puzzle/model/store/ConsumeRecords.h"
#include "puzzle/ports/LobbyPort.h"

namespace game
{
namespace
{
void ProcessShowPauseUI()
{
    LobbyPort::Current().ShowPause();
}

void ProcessShowQuitUI(bool isRetry)
{
    // The choice is copied into the callback, since the answer may come after this method has
    // returned. Until then no record is made and the game is not told to end.
    const auto confirmed = [isRetry]
    {
        if (isRetry)
            EngineExtension::CreateEntityData(RequestRetry{});
        else
            EngineExtension::CreateEntityData(RequestQuit{});
    };
    LobbyPort::Current().ConfirmQuit(isRetry, confirmed);
}
}

void IGUIController::AdvanceTime(float)
{
    // Before the board is created, no record is taken here at all.
    if (!CreatedBoard())
        return;
    // The order matters within a frame. Counters come before skill targets and the board, because
    // a collecting effect that starts there can raise the number of active effects, and both the
    // skill pop-up and the shuffle panel give way to active effects.
    HandleVersusRecords();
    HandleSkillButtonRecords();
    HandleMenuRecords();
    HandleItemRecords();
    HandleCounterRecords();
    HandleSkillTargetRecords();
    HandleBoardRecords();
}

void IGUIController::HandleMenuRecords()
{
    // Any number of presses in one frame opens the pause once.
    if (ConsumeRecords<ClickPauseButton>() > 0)
        ProcessShowPauseUI();
    if (const auto click = ConsumeFirst<ClickQuitButton>())
        ProcessShowQuitUI(click->IsRetry);
}

void IGUIController::HandleCounterRecords()
{
    // Only the largest waiting score is shown: 300 and 450 in one frame give a single update to
    // 450.
    if (const auto score = ConsumeLargest<ChangedScore>())
        _scoreUI->ChangedScore(*score);

    // One generic lambda serves three record types. Costs are shown first, then bonuses, then
    // turns from skills, whatever order they were made in within the frame.
    const auto showTurns = [this](const auto& change) { _turnUI->ProcessChangedTurnCount(change); };
    ConsumeRecords<CostTurnEffect>(showTurns);
    ConsumeRecords<BonusTurnEffect>(showTurns);
    ConsumeRecords<SkillTurnEffect>(showTurns);

    ConsumeRecords<RequestRemoveMissionCollectEffect>([this](const auto& collected)
                                                      { ProcessRemoveMissionCollectEffect(collected); });
}

void IGUIController::HandleBoardRecords()
{
    ConsumeRecords<ShowShuffleUI>([this](const ShowShuffleUI& shuffle)
                                  { ProcessShowShuffleUI(shuffle.UseSkill); });
    ConsumeRecords<ShowCameraShakeEX>([this](const ShowCameraShakeEX& shake)
                                      { ProcessToCameraShake(shake.Type); });
    HandleMissionNotifyRecords();
    if (ConsumeRecords<RequestHideHintEdgeEffect>() > 0)
        Effects().RemoveEffect<IGMatchEdgeEffect>();
}

// Shakes never add up.
void IGUIController::ProcessToCameraShake(uint8_t type)
{
    Effects().RemoveEffect<IGCameraShakeEXEffect>();
    Effects().ShowEffect<IGCameraShakeEXEffect>(nullptr, {}, type);
}

void IGUIController::ProcessShowShuffleUI(bool isBySkill)
{
    // The record has already been consumed, so a shuffle panel that meets an active effect is
    // dropped, not shown later.
    if (Effects().ActivedEffectCount() > 0)
        return;
    _shuffleUI->SetText(isBySkill);
    _shuffleUI->Show();
    // This has to follow Show, because a hidden part plays no animation.
    _shuffleUI->PlayAnimator(IGShuffleUI::SHOW);
}
}
