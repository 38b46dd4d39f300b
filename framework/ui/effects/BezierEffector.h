#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/motion/Curve.h"
#include "platform/motion/Tween.h"

#include <functional>
#include <vector>

namespace game
{
NAMED_ENUM(EffectTypeEX, int, None, Move, Scale, Rotate);

// One way of a BezierEffector. Positions, scales and angles alike go from the start to the end value.
struct LCEffectEX
{
    EffectTypeEX m_EffectType = EffectTypeEX::None;
    platform::WrapMode m_LoopType = platform::WrapMode::DEFAULT;
    // UNSET leaves the pace to `m_Velocity` alone, and how it ends to `m_LoopType`.
    platform::Ease m_EaseType = platform::Ease::LINEAR;

    platform::Curve m_Velocity; // The share of the way over the share of the time.
    // Sideways bends, 1 is none. In the plane only the last one bends a way; the others bend in depth.
    platform::Curve m_VelocityX;
    platform::Curve m_VelocityY;
    platform::Curve m_VelocityZ;
    float m_VelocityScaleX = 1;
    float m_VelocityScaleY = 1;
    float m_VelocityScaleZ = 1;

    float m_EffectDelayTime = 0;
    float m_EffectTime = 0;
    platform::Vec3 m_StartValue{1, 1, 1};
    platform::Vec3 m_EndValue{1, 1, 1}; // Of angles, only the last one turns.
    bool m_IsLocal = true;
    bool m_UseStartValue = true; // Starts from how the object is.

    platform::Vec3 At(float progress) const;
    void SetWrapMode(platform::WrapMode mode);
};

// Moves, scales or turns its object along curved ways, one at a time.
class BezierEffector final : public QELBehaviour
{
public:
    std::vector<LCEffectEX> m_EffectTypes;
    bool m_PlayOnAwake = false;
    std::function<void()> callback; // Called at the end of a way.

    void StartEffectAll(); // Each replaces the one before, so the last one runs.
    void StartEffect(int index);
    // Ends the way where it is, and tells nobody. One with an ease runs on to its end, as does its callback.
    void StopEffect();
    LCEffectEX* GetEffect(int index);

    static platform::Vec3 Lerp(const platform::Vec3& start, const platform::Vec3& end, float ratio)
    {
        return start * (1 - ratio) + end * ratio;
    }

    void OnFirstFrame() override;
    void OnDestroyed() override;

    // ---- Given by the interface, not used by the game
    void StopEffectAll() { StopEffect(); }
    static float LerpF(float start, float end, float ratio) { return start * (1 - ratio) + end * ratio; }

private:
    platform::Routine Co_Effect(LCEffectEX effect);
    platform::Routine Co_RunFreely(const LCEffectEX& effect);
    platform::Vec3 StartValue(const LCEffectEX& effect) const;
    void Apply(const LCEffectEX& effect, float progress);
    void TellEnd();

    bool m_EffectStarted = false;
    platform::Tween _eased;
};
}
