#pragma once

#include "platform/time/Routine.h"
#include "shell/features/RetryPause.h"

#include <vector>

namespace game
{
class LobbyFeature;

// What the lobby's features have yet to hear from the server, and when each of them asks again: by the pauses
// of RetryPause, and for what he has paid for at least every two minutes. While the server is down, they soon
// leave it to one of them, in turn, to ask every two minutes. The others follow as soon as that is answered.
class MissingAnswers
{
public:
    // ---- At an arrival
    void ExpectAll();
    platform::Routine Co_Ask(); // Ends when each has heard of what it misses, be it good or bad.
    void BeginPauses();

    // ---- From then on, once a second
    void ExpectNew(); // Something may have begun to be missing.
    void EndPauses(); // The phone is offline. All asks again as soon as it is back.
    // While he plays or looks at a popup, the server would take most questions for the end of a game.
    bool AreDue(bool isAtPage) const;
    platform::Routine Co_AskAgain(bool isAtPage);

    int Count() const { return static_cast<int>(_missing.size()); }

private:
    struct Missing
    {
        LobbyFeature* feature;
        RetryPause pause;

        bool IsDue(bool isAtPage) const;
    };

    void Expect(LobbyFeature& feature);
    platform::Routine Co_Ask(std::vector<LobbyFeature*> features);

    std::vector<Missing> _missing;
};
}
