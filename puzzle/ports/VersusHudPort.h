#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/device/Port.h"
#include "platform/scene/Vec.h"
#include "puzzle/ports/VersusPort.h"

namespace platform
{
class Object;
}

namespace game
{
class IGMono;
struct BlitzStartBombEffect;
struct StageData;

// The bars of a versus game.
class VersusHudPort : public platform::Port<VersusHudPort>
{
public:
    // ---- Made and readied beside the HUD's own parts
    virtual void CreateBars(platform::Object& parent) {}
    virtual void CreateAlert(platform::Object& parent) {}
    virtual void ReadyHidden(const StageData* stage) {} // Called before every game.
    // The top bar is fitted to a tall screen, and to a wide one.
    virtual void SetCalculatedPos(float offset) {}
    virtual void CreateBGDeco(int count, float shift) {}
    virtual void ShowBars(platform::Vec2 hudSize) {}
    virtual void Clear() {}

    // ---- The start of a game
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

    // ---- While the game is played. The names are those of the clips
    NAMED_MEMBER_ENUM(EEffectMeType, uint8_t, MeContainer_Start, MeContainer_Idle, MeContainer_Target,
                      MeContainer_Damage, MeContainer_Heal);
    NAMED_MEMBER_ENUM(EEffectUIType, uint8_t, IGBlitzTopUI_attack);
    virtual platform::Vec2 MePos() const { return {}; } // The place of the player's portrait in the world.
    virtual void PlayMeEffect(EEffectMeType effect) {}
    virtual void PlayUIEffect(EEffectUIType effect) {}
    virtual void ShowTime(int seconds) {} // Shows it on the gauges, and as an alert when it runs out.
    virtual void ShowEnemyAlert(const std::string& enemyId) {}
    virtual void SetTargetingMe(const std::string& enemyId) {}

    // ---- Effects
    // An attack flies from the cell to an opponent.
    virtual void ShowAttack(IGMono& mono, const std::string& targetId, int index, bool isMultiple = false) {}
    virtual void ShowWatchingAttack(IGMono& mono, const std::string& fromId, const std::string& targetId) {}
    virtual void ShowHeal(IGMono& mono) {} // Flies from the button of the attack points to the portrait.
    virtual void ShowBomb(IGMono& mono, const BlitzStartBombEffect& bomb) {}
};
}
