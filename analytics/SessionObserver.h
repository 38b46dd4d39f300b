#pragma once

#include "platform/scene/Behaviour.h"
#include "platform/time/Routine.h"

#include <string_view>

namespace game
{
// Counts how long the player keeps the game in front of him. Three minutes away end a session.
// The count is stored as it grows, so one that the end of the process cuts short is reported next time.
class SessionObserver final : public platform::Behaviour
{
public:
    static constexpr std::string_view PLAYER_PREF_KEY = "SessionObserver.SessionTime";

    // After each login: reports what was counted so far, and counts anew.
    static void Init();

private:
    platform::Routine Co_Counter();
    void CheckSessionTime(double elapsed);
    void SendSessionTime(double seconds);

    double _sessionTime = 0;
};
}
