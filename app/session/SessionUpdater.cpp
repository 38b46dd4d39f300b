/*
 * Keeps the start of the current stretch in memory and the sum of seconds in the preferences.
 * StampTime moves elapsed time from the one to the other; Stop then turns the sum into an entry of
 * the record and clears both. As the sum outlives the process, Init can still record a session
 * that was cut off. Init must come first, because it sets the keys that the other methods use.
 */
#include "app/session/SessionUpdater.h"

#include "platform/data/Format.h"
#include "platform/data/Preferences.h"
#include "platform/time/Clock.h"
#include "platform/time/PhoneTime.h"

#include <algorithm>

namespace game
{
using platform::Clock;
using platform::Format;
using platform::Preferences;

namespace
{
constexpr int MOST_RECORDED = 100; // Nothing in the game takes them away.

// Drops the oldest, so that there is room for one more.
std::string MakeRoom(std::string record)
{
    // Entries are the commas plus one. At 100 the first is cut off up to its comma and 99 remain.
    // An empty record counts as 1 and passes unchanged.
    for (auto others = std::ranges::count(record, ',') + 1; others >= MOST_RECORDED; --others)
        record.erase(0, record.find(',') + 1);
    return record;
}
}

void SessionUpdater::Init(std::string sessionTimeKey, std::string sessionTimeDataKey)
{
    _sessionTimeKey = std::move(sessionTimeKey);
    _sessionTimeDataKey = std::move(sessionTimeDataKey);
    // The leftover sum keeps its fraction, unlike in WriteData, and gets the time of this start as
    // its end.
    if (const float seconds = Preferences::Current().Float(_sessionTimeKey); seconds > 0)
        Append(Format("{0}", seconds));
    Clear();
}

void SessionUpdater::Play()
{
    // Playing twice keeps the first start, so no time is lost.
    if (!_lastSessionTime)
        _lastSessionTime = Clock::Current().Seconds();
}

void SessionUpdater::Stop()
{
    if (!_lastSessionTime)
        return;
    // The order matters: WriteData reads the sum that this completes, and Clear forgets the start
    // that this needs.
    StampTime();
    WriteData();
    Clear();
}

void SessionUpdater::Pause()
{
    // Comes before the flag, which would make StampTime return at once. A watch that isn't playing
    // doesn't become paused.
    StampTime();
    _pause = _lastSessionTime.has_value();
}

void SessionUpdater::Resume()
{
    if (!_lastSessionTime)
        return;
    // The start moves to now, so the time spent paused isn't counted.
    _lastSessionTime = Clock::Current().Seconds();
    _pause = false;
}

void SessionUpdater::StampTime()
{
    if (!_lastSessionTime || _pause)
        return;
    const double now = Clock::Current().Seconds();
    Preferences& preferences = Preferences::Current();
    // With a sum of 40, a start at 100 and now at 102.5, the sum becomes 42.5.
    preferences.Set(_sessionTimeKey,
                    preferences.Float(_sessionTimeKey) + static_cast<float>(now - *_lastSessionTime));
    // Without this the next stamp would add the same seconds again.
    _lastSessionTime = now;
}

void SessionUpdater::WriteData()
{
    // The fraction is cut off: 42.9 is recorded as 42, and 0.9 leaves no entry.
    if (const int seconds = static_cast<int>(Preferences::Current().Float(_sessionTimeKey)); seconds > 0)
        Append(std::to_string(seconds));
    Preferences::Current().Delete(_sessionTimeKey);
}

void SessionUpdater::Clear()
{
    Preferences::Current().Delete(_sessionTimeKey);
    _lastSessionTime.reset();
    _pause = false;
}

std::string SessionUpdater::GetSessionTimeData() const
{
    return Preferences::Current().Text(_sessionTimeDataKey);
}

void SessionUpdater::RemoveSessionTimeData()
{
    Preferences::Current().Delete(_sessionTimeDataKey);
}

void SessionUpdater::Append(const std::string& seconds)
{
    const std::string earlier = MakeRoom(GetSessionTimeData());
    const auto now = static_cast<int64_t>(platform::PhoneTime::Now().UnixMilliseconds());
    Preferences::Current().Set(_sessionTimeDataKey,
                               Format("{0}{1}{2}:{3}", earlier, earlier.empty() ? "" : ",", now, seconds));
}
}
