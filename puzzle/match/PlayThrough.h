#pragma once

#include "platform/scene/World.h"
#include "puzzle/view/headless/HeadlessGame.h"

#include <cstdint>
#include <string>

namespace game
{
// How a game went.
struct PlayedStage
{
    std::string Outcome; // "clear", "fail", or "stuck" when nothing moves any more
    int Moves = 0;
    int Score = 0;
    int Stars = 0;

    bool operator==(const PlayedStage&) const = default;
};

// Has the automatic player play stages to their end, without a picture and as fast as it goes.
class PlayThrough
{
public:
    PlayThrough();
    ~PlayThrough();

    // The same seed gives the same game. Throws std::invalid_argument when there is no such stage.
    PlayedStage Play(int stage, uint64_t seed);

private:
    // The scene in which the engine has an automatic player.
    struct TestScene : platform::World
    {
        TestScene() { SetActiveScene("Match3PuzzleScene"); }
    };
    TestScene _world;
    HeadlessGame _game;
    bool _hasEnded = false;
};
}
