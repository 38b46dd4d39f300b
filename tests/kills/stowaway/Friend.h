#pragma once

#include "tests/player/Player.h"

namespace kills
{
// One of two who meet in a match among friends. The host founds a guild and calls for a match in its chat;
// the guest joins the one and then the other. Each reports his place in the ranking.
class Friend
{
public:
    // The variable of the environment that tells the program's player who he is.
    static constexpr const char* ROLE = "FRIEND";
    static constexpr const char* HOST = "host";
    static constexpr const char* GUEST = "guest";

    explicit Friend(player::Machine& machine) : _player(machine) {}

    void Host();
    void Visit();

private:
    void OpenGuilds();
    void PlayMatch(bool playsWell);

    player::Player _player;
};
}
