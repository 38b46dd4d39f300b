#pragma once

#include "puzzle/autoplay/AutoPlayedGame.h"
#include "puzzle/model/state/IGDataCoordinate.h"

#include <string>
#include <vector>

namespace game
{
// How a game went.
struct PlayedStage
{
    // Two blocks that changed places, or one that was tapped.
    struct Action
    {
        Cell From; // Column and row. The window's first cell is 1, 1.
        Cell To;   // The same cell for a tap.
        int Points = 0;

        bool operator==(const Action&) const = default;
    };

    std::string Outcome; // Either "clear", "fail", or "stuck" when nothing moves any more.
    int Moves = 0;
    int MovesLeft = 0;
    int Score = 0;
    int Stars = 0;
    std::vector<Action> Actions;

    bool operator==(const PlayedStage&) const = default;
};

// Has the automatic player play stages to their end.
class PlayThrough
{
public:
    PlayThrough();

    // The same seed gives the same game. Throws std::invalid_argument when there is no such stage.
    PlayedStage Play(int stage, uint64_t seed);

private:
    // Adds what the player has done since the last call, and the points that have come in.
    void WatchActions(PlayedStage& played) const;

    AutoPlayedGame _game;
    bool _hasEnded = false;
};
}
