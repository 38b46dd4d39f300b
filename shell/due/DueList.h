#pragma once

#include "platform/time/Routine.h"
#include "shell/pages/EPageType.h"

#include <vector>

namespace game
{
class Due;
class Lobby;

// Shows what is due, one thing at a time. The lobby has one.
class DueList
{
public:
    void Update(Lobby& lobby); // Called in each frame.
    // What he has closed, but is due all the same, may come again.
    void Arrive() { _shown.clear(); }
    void AskAgain() { _hasAsked = false; }
    bool IsShowing() const { return _showing.IsRunning(); }

private:
    Due* First(EPageType page);
    platform::Routine Co_Show(Due& due);

    std::vector<const Due*> _shown;    // Shown since he arrived, and due all the same.
    EPageType _page = EPageType::NONE; // The page of what shows.
    const Due* _current = nullptr;     // What shows, until it is no longer due.
    platform::RoutineHandle _showing;
    bool _hasAsked = false; // Nothing was due on the page, and he is still there.
};
}
