#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/data/NamedEnum.h"

#include <functional>
#include <string>

namespace platform
{
class Label;
class Picture;
class UiRect;
}

namespace game
{
// A bar that is as long as a ratio says, at once or growing there. A second bar may lie behind it and
// show where it is going to end.
class Gauge : public QELBehaviour
{
public:
    using Callback = std::function<void(float ratio)>;
    NAMED_MEMBER_ENUM(EScrollDirection, int, Vertical, Horizontal);

    // Measures the bar and fills it.
    virtual void Init();
    // The trigger hears of every step of an animation, the other callback of the end. With
    // `isInnerPlus` the second bar goes to the end at once.
    void SetGauge(float ratio, bool animated = false, const std::string& text = {},
                  Callback triggerCallback = {}, Callback endCallback = {}, bool isInnerPlus = false);
    virtual void UpdateGauge(float ratio);
    void Reset(); // Stops, and forgets the callbacks.

    void OnCreated() override;
    void OnFrame() override;

    float _innerGaugeMinWidth = 0; // The bar's length, also when it is vertical.
    float _innerGaugeMaxWidth = 0;

private:
    int Axis() const { return _scrollDir == EScrollDirection::Horizontal ? 0 : 1; }
    float LengthAt(float ratio) const;
    void EndAnimation();

    platform::Ref<platform::UiRect> _gaugeInner;
    platform::OptionalRef<platform::UiRect> _gaugeInnerPlus;
    platform::OptionalRef<platform::Label> _gaugeBarText;
    EScrollDirection _scrollDir = EScrollDirection::Horizontal;
    float _duration = 1;
    platform::Vec2 _gaugeMargin;
    bool _initOnAwake = true;

    Callback _triggerCallback;
    Callback _endCallback;
    bool _animating = false;
    float _endRatio = 0;
    float _startValue = 0;
    float _endValue = 0;
    float _elapsedTime = 0;
};
}
