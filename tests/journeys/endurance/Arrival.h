#pragma once

#include "tests/player/Evening.h"

// A way to the home page, at whose end the game asks the server for much.
struct Arrival
{
    const char* name;
    const char* date; // in UTC
    int stage;
    void (*prepare)(player::Evening&); // while nothing goes wrong yet
    void (*arrive)(player::Evening&);
    bool (*isMeant)(const standin::Player& books); // else he needs better luck

    static const std::vector<Arrival>& All();
    // What he has by then: a part in each event, in the league and in the versus league.
    static void TakePartInAll(standin::Player& books);
};
