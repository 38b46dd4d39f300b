#include "puzzle/effects/flow/IGMissionRewardEffect.h"

#include "puzzle/effects/AwaitedCallback.h"
#include "puzzle/hud/clear/IGClearRewardUI.h"

namespace game
{
platform::Routine IGMissionRewardEffect::Co_PlayEffect(IGClearRewardUI* rewards)
{
    if (!rewards)
        co_return;
    const AwaitedCallback played;
    rewards->GetObject().SetActive(true);
    rewards->Play(played);
    co_await played.Wait();
    rewards->GetObject().SetActive(false);
}
}
