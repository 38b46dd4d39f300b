/*
 * Takes a trail from the pool, flies it along a randomly chosen curve to the player's portrait,
 * and returns it once its arrival has been reported.
 */
#include "puzzle/effects/blocks/VersusTrail.h"

#include "framework/ui/effects/BezierEffector.h"
#include "platform/time/Random.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/ports/VersusHudPort.h"
#include "puzzle/view/IGBaseAnimationObject.h"
#include "puzzle/view/pools/IGObjectPoolManager.h"

namespace game
{
void SendTrailToMe(IGMono& mono, const IGResources& entry, platform::Vec2 from, std::function<void()> arrived)
{
    constexpr int WAYS = 2;
    auto* trail = IGObjectPoolManager::it().Dequeue<IGBaseAnimationObject>(entry, &mono.GetObject());
    // Without a trail the arrival is reported at once, so the caller's consequence still happens.
    if (!trail)
        return arrived();
    trail->GetObject().SetWorldPosition(from);

    BezierEffector& flight = *trail->Get<BezierEffector>();
    const int way = platform::Random::ForLooks().Range(0, WAYS);
    flight.GetEffect(way)->m_StartValue = from;
    flight.GetEffect(way)->m_EndValue = VersusHudPort::Current().MePos();
    // The callback returns the trail to the pool, since no effect holds it.
    flight.callback = [trail, arrived = std::move(arrived)]
    {
        arrived();
        IGObjectPoolManager::it().Enqueue(trail);
    };
    flight.StartEffect(way);
}
}
