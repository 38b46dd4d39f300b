#pragma once

namespace game
{
// What is asked now and then whether its time is over, and told if it is.
class IExpirable
{
public:
    virtual ~IExpirable() = default;

    virtual bool IsExpired() const = 0;
    virtual void OnExpired() = 0;
};
}
