#include "events/celebrity/TovelaEventStageHelper.h"

#include "framework/core/files/UserConfig.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"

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
    return !EventController::IsPlaying(EVENT_ID) || UserConfig::Instance().GetKey(WAS_ANNOUNCED);
}

EventPeriod::Dates GetEventDate()
{
    const auto event = GetEnableEventData();
    return event ? EventPeriod::Dates{event->strStart(), event->strEnd()} : EventPeriod::Dates();
}

void UpdateData(const request::Callback& callback)
{
    if (IsEnabledByEventAttend())
        Server::Instance().aopen(request::Unseen(callback), std::to_string(EVENT_ID));
    else if (callback)
        callback(false);
}
}
