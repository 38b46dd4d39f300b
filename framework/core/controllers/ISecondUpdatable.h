#pragma once

namespace game
{
// What counts down on the screen, or looks at the clock once a second.
class ISecondUpdatable
{
public:
    virtual ~ISecondUpdatable() = default;

    virtual void OnNewSecond() = 0;
};
}
