#pragma once

#include "events/attendance/AttendData.h"
#include "framework/core/news/ObserverManager.h"
#include "platform/time/Subject.h"

#include <map>

namespace game
{
// The kinds of attendance, as the server numbers them.
enum class EAttendanceType
{
    Daily = 1,
};

// Counts on how many days the player has come, for each kind of attendance. Whoever checks him in hears by
// the status whether the server has counted the day. The boxes of the day are CardAttendanceManager's.
// Given by the interface, not used by the game.
class AttendanceManager final : public IHashReceiver
{
public:
    enum class ERewardStatus
    {
        Ready, // The player can be checked in.
        Rewarded,
        AllRewarded,
    };

    static AttendanceManager& it();

    void Initialize(); // Called once. After that it follows the server's records.
    void Clear();
    void ReceiveEvent(EObserverEventKey key, const Hashtable& parameters) override;

    bool IsAttendable(EAttendanceType type) const;
    void CheckAttend(EAttendanceType type);
    // The current status comes first, then each that a check-in gives.
    const platform::Stream<ERewardStatus>& StatusOf(EAttendanceType type)
    {
        return _attendances[type].status;
    }

private:
    struct Attendance
    {
        AttendData data;
        platform::Value<ERewardStatus> status{ERewardStatus::Ready};
    };

    void Reset();
    void OnCheckedIn(EAttendanceType type);

    std::map<EAttendanceType, Attendance> _attendances;
    bool _isInitialized = false;
};
}
