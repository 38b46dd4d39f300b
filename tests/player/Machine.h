#pragma once

#include <string>

namespace player
{
// What the game runs on, as far as a player's fingers and eyes need it. The game stands still between two
// calls of Frames.
class Machine
{
public:
    static constexpr double FRAME = 1.0 / 60;

    virtual ~Machine() = default;

    virtual bool IsRunning() const = 0;
    virtual void Frames(int count) = 0;
    virtual double Now() const = 0;
    virtual std::string SaveFailurePicture() = 0; // gives its path
};
}
