#pragma once

#include "framework/core/waits/AwaitedCallbacks.h"

#include <optional>

namespace game
{
// A clear that the server may not have counted yet. It is kept on the device, so that a later arrival in the
// lobby can report it if the program ends or the server keeps silent. There is at most one, for the player
// moves on only when his clear has been counted. Those of the league aren't kept, as it has a map of its own:
// there they would count for another stage.
struct UnconfirmedClear
{
    // Keeps the clear of the game that runs, whose score still gains `bonus`. If one of the same stage waits
    // already, the best of both stays.
    static UnconfirmedClear Keep(int bonus = 0);
    static std::optional<UnconfirmedClear> Find();
    // Tells the server, but not again while it may still answer. So both the game and the lobby may ask for
    // it, whatever has become of the other. Once it is confirmed, the events count it, too, and it is
    // forgotten; so it is when the server has refused it again and again.
    AwaitedCallbacks Report() const;
    static bool IsBeingReported();

    bool operator==(const UnconfirmedClear&) const = default;

    int stage = 0;
    int stars = 0;
    int score = 0;
    int refusals = 0; // How often the server has refused it.
};
}
