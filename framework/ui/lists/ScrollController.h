#pragma once

#include "framework/core/behaviours/QELBehaviour.h"
#include "platform/ui/UiRect.h"

#include <functional>

namespace game
{
// Moves its object up and down at a steady speed.
// Given by the interface, not used by the game.
class ScrollController final : public QELBehaviour
{
public:
    float scrollSpeed = 0; // Units a second; at 0 it is there at once.

    // With a bounce it goes a little too far and settles.
    void PlayScroll(float inDestPosY, bool isAnimatied, bool isBounce, std::function<void()> callback = {});
    void StopScroll(); // Goes to the end at once, and calls back.

    float currentPosY() const { return GetObject().Position().y; }
    // True if it hasn't moved since the last frame.
    bool isScrollStable() const { return currentPosY() == _prevPosY; }
    platform::UiRect& rectTransform() const { return platform::UiRect::On(GetObject()); }

    void OnFrame() override { _prevPosY = currentPosY(); }

private:
    float _prevPosY = 0;
};
}
