/*
 * Lets the player cut the bonus time short. Skip sets the SKIP_BONUS_TIME state and asks for the
 * ACTIVE animation; in Co_PlayAnimator that state plays its clip to the end before the
 * SkipBonusTime record is made.
 */
#include "puzzle/hud/clear/IGSkipButtonUI.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/store/IGEntityManager.h"

namespace game
{
FIELDS(IGSkipButtonUI, _btnSkip)

void IGSkipButtonUI::PrevOpen()
{
    _btnSkip->Clicks().Subscribe(*this, [this](platform::Button*) { Skip(); });
}

void IGSkipButtonUI::Skip()
{
    // The state doubles as a latch: further clicks while it is set do nothing.
    if (IGData::State::HasState(IGData::State::SKIP_BONUS_TIME))
        return;
    IGData::State::AddState(IGData::State::SKIP_BONUS_TIME);
    PlayAnimator(ACTIVE);
}

platform::Routine IGSkipButtonUI::Co_PlayAnimator(int state, Completion completion)
{
    if (state == NONE)
        co_return;
    // Input is off before the active clip starts, so the button cannot be clicked while it plays.
    _btnSkip->takesInput = state == SHOW;
    if (state == ACTIVE)
    {
        PlayAnimator("IGSkipButtonUI_Active_01");
        co_await platform::Seconds(GetCurrentAnimatorLength());
        EngineExtension::CreateEntityData(SkipBonusTime{});
        co_return;
    }
    GetObject().SetActive(state == SHOW);
    if (completion)
        completion();
}
}
