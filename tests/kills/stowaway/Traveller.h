#pragma once

#include "tests/player/Player.h"

namespace kills
{
// Finds his way home from wherever the last kill has left the game, and reports what is there. Then he
// switches, buys and plays, round after round, and reports what the screen confirms as soon as it does.
class Traveller
{
public:
    explicit Traveller(player::Machine& machine) : _player(machine) {}

    [[noreturn]] void Travel();

private:
    void LookAround();
    void Switch();
    void Buy();
    void PlayStage();
    bool PlayToGoal(); // false if he runs out of moves

    int64_t NumberIn(std::string_view widget);
    int64_t Purchases();
    bool IsOn(std::string_view setting);

    player::Player _player;
};
}
