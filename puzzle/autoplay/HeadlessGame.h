#pragma once

#include <cstdint>
#include <memory>

namespace game
{
class Board;
class IGEngine;
class IGMain;
struct StageData;

// A whole game as people play it, looks and effects included, as fast as its frames are asked for. It
// needs a platform::World, and is drawn only if a window is open.
//
//     HeadlessGame game;
//     game.Start(stage);
//     game.Swap(24, 25);
//     game.Settle();
class HeadlessGame
{
public:
    HeadlessGame();
    ~HeadlessGame();
    HeadlessGame(const HeadlessGame&) = delete;

    // Plays the stage from its beginning. The same seed and the same moves give the same game.
    void Start(std::shared_ptr<StageData> stage, uint64_t seed = 0);

    // Both act as the player does: a drag from one cell to its neighbour, or a tap.
    void Swap(int from, int to);
    void Tap(int cell);

    void Frame();
    // Runs until the board has come to rest. False when it hasn't after so many frames.
    bool Settle(int mostFrames = 3600);
    bool IsSettled() const;

    IGMain& Main() const { return _main; }
    IGEngine& Engine() const;
    game::Board& Board() const;

private:
    IGMain& _main;
};
}
