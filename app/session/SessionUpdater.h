#pragma once

#include <optional>
#include <string>

namespace game
{
// A stopwatch in the device's preferences. The seconds of the running session lie under one key; the
// latest that are over under another, as "1767268800000:42,1767272400000:7".
class SessionUpdater
{
public:
    // Writes out what the last process has left unfinished.
    void Init(std::string sessionTimeKey, std::string sessionTimeDataKey);

    void Play();
    void Stop(); // Writes the session out, too.
    void Pause();
    void Resume();
    void StampTime();
    void WriteData(); // Writes whole seconds, if there are any.
    void Clear();

    std::string GetSessionTimeData() const;

    // ---- Given by the interface, not used by the game
    const std::string& DataKey() const { return _sessionTimeDataKey; }
    void RemoveSessionTimeData();

private:
    void Append(const std::string& seconds);

    std::string _sessionTimeKey;
    std::string _sessionTimeDataKey;
    std::optional<double> _lastSessionTime; // The clock's seconds. None unless it plays.
    bool _pause = false;
};
}
