#include "events/celebrity/TovelaEventStageHelper.h"

#include "framework/core/files/UserConfig.h"
#include "server/api/Server.h"

namespace game::TovelaEventStageHelper
{
EventController::Row GetEnableEventData()
{
    return EventController::Running(EVENT_ID);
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
