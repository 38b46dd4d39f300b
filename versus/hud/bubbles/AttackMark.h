#pragma once

#include "platform/time/Subscription.h"

#include <functional>

namespace game
{
// Is lit by an attack, and goes out some seconds after the last one.
class AttackMark
{
public:
    // `onEnd` is called when it goes out by itself.
    void Light(const platform::Mortal& owner, std::function<void()> onEnd);
    void PutOut() { _tick.End(); }
    bool IsLit() const { return _tick.IsOpen(); }

private:
    static constexpr int SECONDS = 10;

    platform::Subscription _tick;
    int _secondsLeft = 0;
};
}
