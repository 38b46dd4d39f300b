#pragma once

#include "platform/scene/Behaviour.h"
#include "platform/time/Routine.h"

#include <string>
#include <string_view>

namespace game
{
// Counts how long the player keeps the game in front of him. Three minutes away end a session.
// The count is stored as it grows, so one that is cut short is reported when its player signs in next.
class SessionObserver final : public platform::Behaviour
{
public:
    // The player's id follows.
    static constexpr std::string_view PLAYER_PREF_KEY = "SessionObserver.SessionTime";

    // Called after each login: reports what was counted so far, and counts anew.
    static void Init();

private:
    platform::Routine Co_Counter();
    void CheckSessionTime(double elapsed);
    void SendSessionTime(double seconds);

    std::string _key;
    double _sessionTime = 0;
};
}
