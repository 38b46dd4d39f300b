/*
 * Switches the rewards on, waits until their callback reports the end and switches them off again;
 * a null pointer ends the routine at once.
 */
#include "puzzle/effects/flow/IGMissionRewardEffect.h"

#include "framework/core/waits/AwaitedCallbacks.h"
#include "puzzle/hud/clear/IGClearRewardUI.h"

namespace game
{
platform::Routine IGMissionRewardEffect::Co_PlayEffect(IGClearRewardUI* rewards)
{
    if (!rewards)
        co_return;
    AwaitedCallbacks played;
    rewards->GetObject().SetActive(true);
    rewards->Play(played.Expect());
    co_await played.WaitForGame();
    rewards->GetObject().SetActive(false);
}
}
