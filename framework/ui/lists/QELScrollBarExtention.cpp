/*
 * Fades a bar in while Show keeps being called, and out once _showTime has passed without a call.
 * Show just sets the timer; OnFrame moves the alpha.
 */
#include "framework/ui/lists/QELScrollBarExtention.h"

#include "platform/draw/CanvasGroup.h"
#include "platform/scene/template/Fields.h"
#include "platform/time/Time.h"

namespace game
{
FIELDS(QELScrollBarExtention, _showTime)

void QELScrollBarExtention::OnCreated()
{
    _canvasGroup = &AddComponent<platform::CanvasGroup>();
    _canvasGroup->SetAlpha(0);
}

void QELScrollBarExtention::Show()
{
    _animated = true;
    _currentShowTime = _showTime;
}

void QELScrollBarExtention::OnFrame()
{
    constexpr float STEP = 0.1f; // Added in each frame.
    _currentShowTime -= platform::Time::SmoothDelta();
    if (_currentShowTime <= 0)
        _animated = false;
    // Steps follow frames, not seconds: about ten from hidden to full.
    if (_canvasGroup)
        _canvasGroup->SetAlpha(std::clamp(_canvasGroup->Alpha() + (_animated ? STEP : -STEP), 0.f, 1.f));
}
}
