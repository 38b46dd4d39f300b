#pragma once

namespace game
{
// What lives beside the scenes, from start-up until the game goes back to its title.
class IControllable
{
public:
    virtual ~IControllable() = default;

    virtual void Init() {}
    virtual void Release() {}
};
}
