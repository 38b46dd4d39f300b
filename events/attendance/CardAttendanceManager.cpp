#include "events/attendance/CardAttendanceManager.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "native/reminders/AttendancePort.h"
#include "server/model/ServerModel.h"
#include "server/records/events/AttendInfo.h"

namespace game
{
using QelExtensionMethod::ToInt;

namespace
{
struct AttendanceForReminders final : AttendancePort
{
    bool isAttendable() override { return CardAttendanceManager::it().isAttendable(); }
};
}
ANSWERS(AttendancePort, AttendanceForReminders)

// After the first set only one that was begun goes on: the next has to be earned while the popup is open.
bool CardAttendanceManager::CheckAttend() const
{
    const auto today = ServerModel::Instance().attend_info();
    return today && QelExtensionMethod::IsNullOrEmpty(today->completed()) &&
           (ToInt(today->level()) == 1 || ToInt(today->reward()) != 0);
}
}
