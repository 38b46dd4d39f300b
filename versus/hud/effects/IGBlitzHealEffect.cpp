/*
 * Sends a trail from the given point to the player and waits for its arrival, so that the heal
 * effect on his side doesn't start before the trail is there.
 */
#include "versus/hud/effects/IGBlitzHealEffect.h"

#include "framework/core/waits/AwaitedCallbacks.h"
#include "puzzle/effects/blocks/VersusTrail.h"
#include "puzzle/ports/VersusHudPort.h"
#include "puzzle/view/Sounds.h"

namespace game
{
platform::Routine IGBlitzHealEffect::Co_PlayEffect(platform::Vec2 from)
{
    PlaySfx("sfx_royal_recovery_shoot");
    AwaitedCallbacks arrival;
    SendTrailToMe(Mono(), IGResources::FX_ROYAL_TRAIL_ME, from, arrival.Expect());
    co_await arrival.WaitForGame();
    VersusHudPort::Current().PlayMeEffect(VersusHudPort::EEffectMeType::MeContainer_Heal);
}
}
