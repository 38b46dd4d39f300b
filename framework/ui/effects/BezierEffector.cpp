/*
 * Carries an object from a start to an end value over time, be it place, scale or angle.
 * StartEffect stops what runs and starts Co_Effect on a copy of the chosen entry. After the delay,
 * that routine either hands the pace to a tween or steps it frame by frame in Co_RunFreely. Both
 * feed a progress to Apply, which has LCEffectEX::At work out the value and writes it to the
 * object.
 */
#include "framework/ui/effects/BezierEffector.h"

#include "platform/scene/template/Fields.h"

namespace game
{
using platform::Curve;
using platform::Ease;
using platform::Object;
using platform::Tween;
using platform::Vec3;
using platform::WrapMode;

FIELDS(LCEffectEX, m_EffectType, m_LoopType, m_EaseType, m_Velocity, m_VelocityX, m_VelocityY, m_VelocityZ,
       m_VelocityScaleX, m_VelocityScaleY, m_VelocityScaleZ, m_EffectDelayTime, m_EffectTime, m_StartValue,
       m_EndValue, m_IsLocal, m_UseStartValue)
FIELDS(BezierEffector, m_EffectTypes, m_PlayOnAwake)

// ---- The way

// Curves that were left out make it straight and even.
Vec3 LCEffectEX::At(float progress) const
{
    // A curve at 1 adds nothing, and the scale multiplies only what differs from 1. For a way of
    // (10, 0, 0), m_VelocityZ at 1.5 with scale 1 adds (0, -10, 0) * 0.5, so the point lies 5
    // below the straight line.
    const auto bend = [progress](const Curve& curve, float scale, const Vec3& direction)
    { return curve.IsEmpty() ? Vec3() : direction * ((curve.At(progress) - 1) * scale); };
    const Vec3 way = m_EndValue - m_StartValue;
    const float share = m_Velocity.IsEmpty() ? progress : m_Velocity.At(progress);
    return BezierEffector::Lerp(m_StartValue, m_EndValue, share) +
           bend(m_VelocityX, m_VelocityScaleX, {0, way.z, -way.y}) +
           bend(m_VelocityY, m_VelocityScaleY, {-way.z, 0, way.x}) +
           bend(m_VelocityZ, m_VelocityScaleZ, {way.y, -way.x, 0});
}

void LCEffectEX::SetWrapMode(WrapMode mode)
{
    for (Curve* curve : {&m_Velocity, &m_VelocityX, &m_VelocityY, &m_VelocityZ})
        curve->before = curve->after = mode;
}

// ---- What it does to the object

namespace
{
float TurnOf(const Object* object)
{
    return object ? object->World().Degrees() : 0;
}
}

// Reads the same space that Apply writes to, local or world, so that the effect begins without a
// jump. Type None keeps the start value it was given.
Vec3 BezierEffector::StartValue(const LCEffectEX& effect) const
{
    const Object& object = GetObject();
    switch (effect.m_EffectType)
    {
    case EffectTypeEX::Move:
        return effect.m_IsLocal ? object.Position() : object.WorldPosition();
    case EffectTypeEX::Scale:
        return {object.Scale().x, object.Scale().y, 1};
    case EffectTypeEX::Rotate:
        return {0, 0, effect.m_IsLocal ? object.Rotation() : TurnOf(&object)};
    default:
        return effect.m_StartValue;
    }
}

void BezierEffector::Apply(const LCEffectEX& effect, float progress)
{
    Object& object = GetObject();
    const Vec3 value = effect.At(progress);
    // An object takes its rotation relative to its parent, so a world angle has the parent's turn
    // taken off: 90 under a parent turned by 30 is set as 60.
    if (effect.m_EffectType == EffectTypeEX::Scale)
        object.SetScale(value);
    else if (effect.m_EffectType == EffectTypeEX::Rotate)
        object.SetRotation(effect.m_IsLocal ? value.z : value.z - TurnOf(object.Parent()));
    else if (effect.m_EffectType == EffectTypeEX::Move && effect.m_IsLocal)
        object.SetPosition(value);
    else if (effect.m_EffectType == EffectTypeEX::Move)
        object.SetWorldPosition(value);
}

// ---- Running

void BezierEffector::OnFirstFrame()
{
    if (m_PlayOnAwake)
        StartEffectAll();
}

LCEffectEX* BezierEffector::GetEffect(int index)
{
    return index >= 0 && index < std::ssize(m_EffectTypes) ? &m_EffectTypes[index] : nullptr;
}

void BezierEffector::StartEffectAll()
{
    for (int i = 0; i < std::ssize(m_EffectTypes); ++i)
        StartEffect(i);
}

void BezierEffector::StartEffect(int index)
{
    // An index outside the list returns before anything is stopped, so the running effect goes on.
    const LCEffectEX* effect = GetEffect(index);
    if (!effect)
        return;
    StopRoutines();
    _eased.Kill(); // Two ways at once would pull the object to and fro.
    StartRoutine(Co_Effect(*effect));
}

void BezierEffector::StopEffect()
{
    StopRoutines();
    m_EffectStarted = false;
}

// Takes the effect by value: the start value and wrap mode set below stay out of m_EffectTypes,
// and the list may change while this runs.
platform::Routine BezierEffector::Co_Effect(LCEffectEX effect)
{
    // Read before the delay, so the way starts from where the object was when the effect was
    // started, even if it is moved during the wait.
    if (effect.m_UseStartValue)
        effect.m_StartValue = StartValue(effect);
    effect.SetWrapMode(effect.m_LoopType);
    co_await platform::NextFrame();
    if (effect.m_EffectDelayTime > 0)
        co_await platform::Seconds(effect.m_EffectDelayTime);

    if (effect.m_EaseType == Ease::UNSET)
    {
        // Passing by reference is sound here, as this routine's own copy lives until the awaited
        // one is over.
        co_await Co_RunFreely(effect);
        TellEnd();
        co_return;
    }
    _eased = Tween::Number(0, 1, effect.m_EffectTime, [this, effect](float share) { Apply(effect, share); })
                 .SetEase(effect.m_EaseType)
                 .SetOwner(GetObject())
                 .OnComplete([this] { TellEnd(); });
    co_await _eased;
}

platform::Routine BezierEffector::Co_RunFreely(const LCEffectEX& effect)
{
    // A time of 2 seconds and frames of 0.5 advance by 0.25 each. The lower bound keeps a time of
    // 0 from dividing by zero.
    const float step = 1 / std::max(effect.m_EffectTime, 0.001f);
    float progress = 0;
    m_EffectStarted = true;
    while (m_EffectStarted)
    {
        // ONCE and CLAMP_FOREVER end here. LOOP starts over, and other modes let the progress grow
        // on, with the curves' wrap mode shaping it, so neither gets to TellEnd.
        if (progress > 1 && effect.m_LoopType == WrapMode::LOOP)
            progress = 0;
        else if (progress > 1 &&
                 (effect.m_LoopType == WrapMode::ONCE || effect.m_LoopType == WrapMode::CLAMP_FOREVER))
        {
            progress = effect.m_LoopType == WrapMode::ONCE ? 0 : 1; // ONCE goes back to where it began.
            m_EffectStarted = false;
        }
        // Still runs after the flag is cleared, which is what puts the object at its final value.
        Apply(effect, progress);
        progress += platform::Time::Delta() * step;
        co_await platform::NextFrame();
    }
}

void BezierEffector::TellEnd()
{
    if (const auto call = callback) // A copy, for the call may set another one.
        call();
}

void BezierEffector::OnDestroyed()
{
    // The tween's functions hold this object's pointer, so they must not outlive it.
    _eased.Kill();
}
}
