#pragma once

#include "platform/draw/output/Window.h"
#include "puzzle/autoplay/HeadlessGame.h"
#include "tools/film/Reel.h"
#include "tools/gamefilm/Play.h"

namespace platform
{
class Skeleton;
}

namespace gamefilm
{
// Plays the moves in a real game, with the tutorials' hand showing each, and keeps the pictures. The last
// ones fade into the first, so that the film can be shown in a loop.
class Shooting
{
public:
    explicit Shooting(const Play& play);

    const std::vector<film::Pixels>& Frames() const { return _frames; }
    film::ReelFormat Format() const;

private:
    void Make(const Move& move);
    void Roll(float seconds);
    void RollUntilSettled();
    void Step();
    film::Pixels Take() const;
    void CloseTheLoop();

    const Play& _play;
    platform::Window _window;
    platform::Skeleton& _hand;
    game::HeadlessGame _game;
    std::vector<film::Pixels> _frames;
    int _steps = 0;
};
}
