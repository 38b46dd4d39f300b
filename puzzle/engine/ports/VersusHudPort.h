#pragma once

#include "platform/device/Port.h"
#include "platform/scene/Vec.h"
#include "puzzle/engine/ports/VersusPort.h"

namespace game
{
class IGMono;

// The bars of a versus game.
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

    // ---- While the game is played
    enum class EEffectMeType : uint8_t
    {
        MeContainer_Start,
        MeContainer_Idle,
        MeContainer_Target,
        MeContainer_Damage,
        MeContainer_Heal,
    };
    enum class EEffectUIType : uint8_t
    {
        IGBlitzTopUI_attack,
    };
    virtual platform::Vec2 MePos() const { return {}; } // of the player's portrait, in the world
    virtual void PlayMeEffect(EEffectMeType effect) {}
    virtual void PlayUIEffect(EEffectUIType effect) {}
    // An attack flies from the cell to an opponent.
    virtual void ShowAttack(IGMono& mono, const std::string& targetId, int index) {}
};
}
