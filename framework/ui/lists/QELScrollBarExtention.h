#pragma once

#include "framework/core/behaviours/QELBehaviour.h"

namespace platform
{
class CanvasGroup;
}

namespace game
{
// Shows a scroll bar only while the content moves. It sits on the bar, beside a canvas group.
class QELScrollBarExtention final : public QELBehaviour
{
public:
    void Show(); // Shows it for a moment. Called in each frame in which the content has moved.

    void OnCreated() override;
    void OnFrame() override;

private:
    float _showTime = 0.1f;
    bool _animated = false; // Set while it appears.
    float _currentShowTime = 0;
    platform::Ref<platform::CanvasGroup> _canvasGroup;
};
}
