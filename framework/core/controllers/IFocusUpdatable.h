#pragma once

namespace game
{
// What hears when the player turns to another app and comes back.
class IFocusUpdatable
{
public:
    virtual ~IFocusUpdatable() = default;

    virtual void OnEnterFocus(float inElapsedTime) {} // Told how many seconds he was away.
    virtual void OnLeaveFocus() {}
};
}
