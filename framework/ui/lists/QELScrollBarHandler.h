#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/ui/PointerHandlers.h"

#include <vector>

namespace platform
{
class CanvasGroup;
}

namespace game
{
// Shows the bars of the scroll view on its object while the player touches it.
// Given by the interface, not used by the game.
class QELScrollBarHandler final : public QELBehaviour,
                                  public platform::PressHandler,
                                  public platform::DragHandler
{
public:
    void OnPointerDown(const platform::PointerEvent& event) override { _curWaitingTime = _waitingTime; }
    void OnPointerUp(const platform::PointerEvent& event) override { _curWaitingTime = 0; }
    bool OnDragBegin(const platform::PointerEvent& event) override { return false; }
    void OnDrag(const platform::PointerEvent& event) override { _curWaitingTime = _waitingTime; }
    void OnDragEnd(const platform::PointerEvent& event) override {}

    void OnCreated() override;
    void OnFrame() override;

private:
    void Apply(float alpha);

    float _hanledAlphaValuePerSec = 5;
    float _maxAlpha = 1;
    float _minAlpha = 0;
    float _waitingTime = 0.2f; // They stay for so long after the last touch.
    std::vector<platform::Ref<platform::CanvasGroup>> _scrollBars; // If empty, those of the view.
    float _currentAlpha = 0;
    float _curWaitingTime = 0;
};
}
