#pragma once

#include "tests/player/Machine.h"

#include <condition_variable>
#include <functional>
#include <mutex>

namespace kills
{
// The program that has loaded this library. Its main thread and the player's take turns: he acts between
// two of its frames, and counts his time by them, so he is the more patient the busier the machine is.
class RunningProgram final : public player::Machine
{
public:
    using Journey = std::function<void(Machine&)>;

    // The journey begins with his first turn. If it throws, the program ends with that error.
    explicit RunningProgram(const Journey& journey);

    // ---- On the main thread, between two frames. It returns when the player waits for the next.
    void LetPlayerAct();

    // ---- On the player's thread
    bool IsRunning() const override { return true; }
    void Frames(int count) override;
    double Now() const override { return _frames * FRAME; }
    std::string SaveFailurePicture() override;

private:
    enum class Turn
    {
        GAME,
        PLAYER,
    };
    void Give(Turn turn);
    void Await(Turn turn);

    std::mutex _lock;
    std::condition_variable _turnPassed;
    Turn _turn = Turn::GAME;
    std::string _wantedPicture; // only the main thread may draw
    int _frames = 0;
};
}
