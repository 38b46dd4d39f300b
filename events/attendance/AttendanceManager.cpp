/*
 * Follows the server's attendance records and keeps a status for each kind that others can
 * subscribe to. Initialize reads the records, and Reset reads them again whenever the app regains
 * focus. A check-in goes to the server and comes back to OnCheckedIn, which changes the status
 * only if the record has changed.
 */
#include "events/attendance/AttendanceManager.h"

#include "framework/core/time/QelDateTimeExtension.h"
#include "platform/scene/Global.h"
#include "server/api/Server.h"
#include "server/model/ServerModel.h"

namespace game
{
using enum AttendanceManager::ERewardStatus;

namespace
{
bool IsFromAnEarlierDay(const AttendData& data)
{
    // If today is day 20000, a `last` of 19999 is earlier and 20000 isn't. The 0 of a player
    // without a record is earlier too.
    return data.last < QelDateTimeExtension::ToDateStamp(ServerTime::Now().Utc()); // These days are UTC's.
}
}

AttendanceManager& AttendanceManager::it()
{
    static platform::SessionGlobal<AttendanceManager> instance;
    return *instance;
}

void AttendanceManager::Initialize()
{
    if (std::exchange(_isInitialized, true))
        return;
    // Makes the entry for the daily kind even if the server has no record of it yet. Without an
    // entry IsAttendable says no, and such a player could never check in.
    _attendances[EAttendanceType::Daily].status.Set(Ready);
    ObserverManager::it().AddEventListener(*this, EObserverEventKey::APPLICATION_FOCUS);
    Reset();
}

void AttendanceManager::Clear()
{
    ObserverManager::it().RemoveEventListener(*this);
    _attendances.clear();
    _isInitialized = false;
}

void AttendanceManager::ReceiveEvent(EObserverEventKey key, const Hashtable& parameters)
{
    if (key == EObserverEventKey::APPLICATION_FOCUS && parameters.IsTrue("status"))
        Reset();
}

// A new day makes the player ready again, whatever the last one has brought.
void AttendanceManager::Reset()
{
    for (const auto& [key, record] : ServerModel::Instance().attend_set())
    {
        Attendance& attendance = _attendances[static_cast<EAttendanceType>(QelExtensionMethod::ToInt(key))];
        attendance.data = AttendData(*record);
        if (attendance.status.Get() != AllRewarded)
            attendance.status.Set(IsFromAnEarlierDay(attendance.data) ? Ready : Rewarded);
    }
}

bool AttendanceManager::IsAttendable(EAttendanceType type) const
{
    // Looks without adding: a kind that has no entry stays unknown and can't be attended.
    const auto attendance = _attendances.find(type);
    return attendance != _attendances.end() && attendance->second.status.Get() == Ready &&
           IsFromAnEarlierDay(attendance->second.data);
}

void AttendanceManager::CheckAttend(EAttendanceType type)
{
    if (!IsAttendable(type))
        return;
    // Holds only the kind and asks for the manager when the answer comes, so it keeps no pointer
    // to this one.
    const auto answered = [type](bool success)
    {
        if (success)
            it().OnCheckedIn(type);
    };
    Server::Instance().attend_checkin(answered, static_cast<int>(type), false);
}

void AttendanceManager::OnCheckedIn(EAttendanceType type)
{
    const auto record = ServerModel::Instance().attend();
    Attendance& attendance = _attendances[type];
    // A successful answer with the same record means that the day wasn't counted. The status then
    // stays as it is.
    if (!record || AttendData(*record) == attendance.data)
        return;
    // Stored before the status changes, so that whoever hears of it finds the new data.
    attendance.data = AttendData(*record);
    attendance.status.Set(Rewarded);
}
}
