/*
 * Opens the clear of a stage. The star count is updated with the bonus for the turns left and the
 * clear is stored before anything is shown, so the record doesn't depend on the banner. The turns
 * left are then copied for whoever asks Turn() later. A skip button is offered if special blocks
 * or turns remain, and the routine ends once the banner's animator has run its length.
 */
#include "puzzle/effects/flow/IGMissionClearBeginEffect.h"

#include "framework/core/settings/EScene.h"
#include "framework/ui/effects/Effector.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/clear/IGClearAnimationUI.h"
#include "puzzle/hud/clear/IGSkipButtonUI.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/state/HarnessState.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/state/UnconfirmedClear.h"
#include "puzzle/model/store/IGEntityManager.h"
#include "puzzle/view/Sounds.h"
#include "server/model/ServerModel.h"

namespace game
{
using Result = IGData::Result;

// A stage that is played without a player has bonus time too.
bool IGMissionClearBeginEffect::PlayerHasBonusTime()
{
    // Stages 1 and 2 give false and stage 3 gives true. A stage below 1, such as 0, gives true as
    // well.
    constexpr int LAST_STAGE_WITHOUT = 2;
    const int stage = ServerModel::Instance().currentStage();
    return stage < 1 || stage > LAST_STAGE_WITHOUT;
}

platform::Routine IGMissionClearBeginEffect::Co_PlayEffect()
{
    PlaySfx("sfx_win");
    StoreClear();
    // A copy, so Turn() keeps its answer if RemainTurn changes later.
    _turn = Result::RemainTurn;
    CellList specials;
    IGIndexFindHelper::GetSpecialBlockIndex(SharedBoard(), specials, 1);
    // Either is enough: one special block with no turns left, or one turn with no special block.
    if (specials.Length() > 0 || _turn > 0)
        OfferSkip();

    IGClearAnimationUI& banner = Mono().UIController().ClearAnimationUI();
    banner.GetObject().SetActive(true);
    Effector& effector = banner.Effector();
    // The callback holds the effector by reference, so the banner has to outlive the animator's
    // play.
    effector.PlayAnimator("UI_Levelclear", {}, [&effector](int) { effector.PlaySpineAnimation("start"); });
    co_await platform::Seconds(effector.GetAnimatorLength());
}

// If the program ends now, its next start reports the clear. A tester's game is none of the player's.
void IGMissionClearBeginEffect::StoreClear()
{
    // The same bonus goes into the star count and into the kept clear, so the two agree.
    const int bonus = Result::RemainTurn * EScore::SAVED_TURN;
    Result::UpdateStarCount(bonus);
    if (PlayedGame::Current().IsStage() && !EScene::IsTestIGScene())
        UnconfirmedClear::Keep(bonus);
}

void IGMissionClearBeginEffect::OfferSkip()
{
    IGSkipButtonUI& button = Mono().UIController().SkipBonusTimeUI();
    // In stages 1 and 2 this switches the button off, though the calls below still run.
    button.GetObject().SetActive(PlayerHasBonusTime());
    button.PlayAnimator(IGSkipButtonUI::SHOW);
    if (!HarnessState::Current().isRunning)
        return;
    // In a harness run nobody presses the button, so the skip is set here at once, as a state and
    // as a record.
    IGData::State::AddState(IGData::State::SKIP_BONUS_TIME);
    EngineExtension::CreateEntityData(SkipBonusTime{});
}
}
