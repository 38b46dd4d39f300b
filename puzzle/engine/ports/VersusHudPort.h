#pragma once

#include "platform/device/Port.h"
#include "puzzle/engine/ports/VersusPort.h"

namespace game
{
// The bars of a versus game, as its start needs them.
class VersusHudPort : public platform::Port<VersusHudPort>
{
public:
    // Behind the bars; 0 takes the dimmer away.
    virtual void DimBackground(float alpha) {}
    virtual void ShowQuickTarget(VersusPort::EQuickTarget target) {}
    virtual void SetTargeted(bool targeted) {}
    virtual void ShowReadyText(bool show) {}
    // The opponents' bubbles have dropped onto the top bar.
    virtual bool HasCollided() const { return true; }
    virtual void StopBubbles() {}

    // The player's own container; answers the seconds that it takes.
    virtual float PlayStart() { return 0; }
    virtual platform::Routine Co_CountDown() { co_return; }
    virtual void PlayIdle() {}
    virtual void PlayOpponentClip(const char* clip) {}
};
}
