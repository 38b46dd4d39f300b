#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Mission.h"

namespace game
{
// What an obstacle has handed out flies to its counter in the HUD: popcorn, a bite, a fruit, a donut, a fish.
class IGCollectObjectEffect final : public IGBaseEffect
{
public:
    // `counter` is a place in the world; for (0, 0), no counter, the item flies to the top of the screen.
    // `onArrival` updates the counter. It is called once, at the latest just before the effect exits.
    platform::Routine Co_PlayEffect(RequestRemoveMissionCollectEffect item, platform::Vec2 counter,
                                    Callback onArrival);

private:
    EffectPiece DequeueFish(const RequestRemoveMissionCollectEffect& item);
    EffectPiece DequeueDonut(const RequestRemoveMissionCollectEffect& item);
    platform::Routine Co_Fly(EffectPiece piece, std::string_view clip);
    platform::Routine Co_FlyLunch(RequestRemoveMissionCollectEffect item);
    void Arrive();

    platform::Vec2 _counter;
    Callback _onArrival;
};
}
