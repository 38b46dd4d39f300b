/*
 * Turns a ratio into a bar length along one axis. Init measures the space, SetGauge either sets
 * the length at once or records a start and an end, and OnFrame then moves between them until
 * EndAnimation. Both ways go through UpdateGauge, which also calls the trigger.
 */
#include "framework/ui/controls/Gauge.h"

#include "platform/scene/template/Fields.h"
#include "platform/time/Time.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiRect.h"

namespace game
{
using platform::UiRect;

FIELDS(Gauge, _gaugeInner, _gaugeInnerPlus, _gaugeBarText, _scrollDir, _duration, _gaugeMargin, _initOnAwake)

void Gauge::OnCreated()
{
    if (_initOnAwake)
        Init();
}

void Gauge::Init()
{
    const UiRect& own = UiRect::On(GetObject());
    _innerGaugeMinWidth = 0;
    // Measured only here, so after a change of the object's size Init has to run again.
    _innerGaugeMaxWidth = own.Side(Axis()) - platform::Along(_gaugeMargin, Axis());
    SetGauge(1);
}

float Gauge::LengthAt(float ratio) const
{
    // From 0 to 200, a ratio of 0.25 gives 50; a ratio of 1.5 is clamped and gives 200.
    return std::lerp(_innerGaugeMinWidth, _innerGaugeMaxWidth, std::clamp(ratio, 0.f, 1.f));
}

void Gauge::SetGauge(float ratio, bool animated, const std::string& text, Callback triggerCallback,
                     Callback endCallback, bool isInnerPlus)
{
    if (_gaugeBarText)
        _gaugeBarText->text = text;
    _endRatio = std::clamp(ratio, 0.f, 1.f);
    _animating = animated;
    if (!animated)
    {
        UpdateGauge(_endRatio);
        if (endCallback)
            endCallback(_endRatio);
        return;
    }
    _elapsedTime = 0;
    // Starts from the length shown now, so an animation that replaces a running one goes on
    // without a jump.
    _startValue = _gaugeInner->Side(Axis());
    _endValue = _innerGaugeMaxWidth * ratio;
    _triggerCallback = std::move(triggerCallback);
    _endCallback = std::move(endCallback);
    if (isInnerPlus && _gaugeInnerPlus)
        _gaugeInnerPlus->SetSize(Axis(), LengthAt(ratio));
}

void Gauge::UpdateGauge(float ratio)
{
    if (!_gaugeInner)
        return;
    _gaugeInner->SetSize(Axis(), LengthAt(ratio));
    const Callback trigger = _triggerCallback; // A copy, for the call may reset this.
    if (trigger)
        trigger(ratio);
}

void Gauge::OnFrame()
{
    if (!_animating)
        return;
    // The lengths are mixed and turned back into a ratio: from 50 to 150 of 200, half the duration
    // gives 100, thus 0.5. The check of the width avoids a division by zero.
    if (_elapsedTime < _duration && _innerGaugeMaxWidth > 0)
        UpdateGauge(std::lerp(_startValue, _endValue, _elapsedTime / _duration) / _innerGaugeMaxWidth);
    _elapsedTime += platform::Time::SmoothDelta();
    // Asked again, because the trigger may have called Reset during this step.
    if (_animating && _elapsedTime >= _duration)
        EndAnimation();
}

void Gauge::EndAnimation()
{
    UpdateGauge(_endRatio);
    // Once the bar has caught up with the second one, that one is folded away. Exact equality
    // works here since both lengths come from LengthAt.
    if (_gaugeInnerPlus && _gaugeInnerPlus->Side(Axis()) == _gaugeInner->Side(Axis()))
        _gaugeInnerPlus->SetSize(Axis(), 0);
    // Taken out first, because Reset clears the member.
    const Callback end = std::move(_endCallback);
    Reset(); // Before the call, which may start the next animation.
    if (end)
        end(_endRatio);
}

void Gauge::Reset()
{
    _animating = false;
    _triggerCallback = {};
    _endCallback = {};
}
}
