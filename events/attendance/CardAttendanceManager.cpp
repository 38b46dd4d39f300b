#include "events/attendance/CardAttendanceManager.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "native/reminders/AttendancePort.h"
#include "server/model/ServerModel.h"
#include "server/records/events/AttendInfo.h"
#include "services/ads/AdManager.h"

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

// The first set waits for everybody. Each other one waits once it is begun, or its ad was watched.
bool CardAttendanceManager::CheckAttend() const
{
    const auto today = ServerModel::Instance().attend_info();
    if (!today || !QelExtensionMethod::IsNullOrEmpty(today->completed()))
        return false;
    const int set = ToInt(today->level());
    return set == 1 || ToInt(today->reward()) != 0 ||
           (set > 1 && AdManager::ViewsToday(AD_PLACEMENT::POPUP_ATTENDANCE) >= set - 1);
}
}
