#pragma once

#include "app/session/SessionUpdater.h"
#include "platform/data/JsonNode.h"
#include "platform/scene/Behaviour.h"
#include "platform/time/RunningTime.h"

namespace game
{
// Measures how long the game is in front, and starts it anew for a player who has been away for hours.
class SessionManager final : public platform::Behaviour
{
public:
    using Callback = std::function<void()>;

    static SessionManager& Instance();

    void Reset();                               // Called at each start-up. Absence and play count from now.
    void Reboot();                              // Starts anew from the title.
    bool CheckRebootByBackgroundOutSec() const; // False while the device is offline.

    void OnCreated() override;
    void OnFocus(bool gained) override;
    void OnFrame() override;

    // ---- Given by the interface, not used by the game
    // Both are false while the device is offline.
    bool CheckRebootByContinuosPlayingTime() const;
    bool CheckSessionUpdateGapSec() const; // He is in the lobby, and has been away.

    // Both renew the session with the server. While that is under way, they call back at once.
    void RefreshSession(const Callback& callback); // Does nothing within seconds of the last time.
    void ForceUpdate(const Callback& callback);

    void PlayIngameSessionTimer() { _ingameSessionUpdater.Play(); }
    void StopInagemSessionTimer() { _ingameSessionUpdater.Stop(); }
    // Takes them away: {"st": {"1767268800000": "42"}, "pt": {}} for the app and for stages.
    platform::JsonNode GetSessionTimeData();
    void RemoveSessionTimeData();

private:
    bool WasAwayTooLong() const;
    platform::Routine Co_UpdateSession();

    SessionUpdater _appSessionUpdater;
    SessionUpdater _ingameSessionUpdater;
    platform::RunningTime _latestUpdatedSession = platform::RunningTime::Now();
    double _lastApplicationFocusOutTime = 0; // This and the next are in the clock's seconds.
    double _lastContinuousPlayingStartTime = 0;
    bool _focusStatus = true;
    bool _isTitleDue = false; // He was away for hours, and yesterday's session goes on.
};
}
