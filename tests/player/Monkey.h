#pragma once

#include "tests/player/Player.h"

#include <deque>
#include <map>
#include <random>

namespace player
{
// Taps, drags and presses back at random, and waits for no animation. Its dice are its own, so the same
// seed does the same to the same game.
class Monkey
{
public:
    Monkey(Player& player, uint64_t seed) : _player(player), _dice(seed) {}

    void Act();
    std::string LastActions() const;

private:
    void TapAControl();
    void Drag();
    void Type();
    void Note(std::string action);
    int Roll(int sides) { return static_cast<int>(_dice() % sides); }
    platform::Vec2 Anywhere();

    Player& _player;
    std::mt19937_64 _dice;
    std::map<std::string, int> _taps; // by the path of a control
    std::deque<std::string> _lastActions;
};
}
