#include "events/celebrity/TovelaEventStageHelper.h"

#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/UserConfig.h"
#include "server/api/Server.h"

namespace game::TovelaEventStageHelper
{
EventController::Row GetEnableEventData()
{
    auto* events = QelAppController::Instance().GetController<EventController>();
    return events ? events->GetEventByEventID(EVENT_ID) : nullptr;
}

bool IsEnabledByEventAttend()
{
    return GetEnableEventData() != nullptr;
}

bool IsShowUI()
{
    const auto event = GetEnableEventData();
    return event && event->GetLeftTime().ticks > 0;
}

bool IsFirstShow()
{
    return !IsShowUI() || UserConfig::Instance().GetKey<bool>(ANNOUNCED_KEY);
}

void UpdateData(const request::Callback& callback)
{
    Server::Instance().aopen(callback, std::to_string(EVENT_ID));
}
}
