/*
 * Tells whether the celebrity's event runs and may be shown, and asks the server for the player's
 * progress in it. The answers rest on the row of the running event, which is null while it doesn't
 * run.
 */
#include "events/celebrity/TovelaEventStageHelper.h"

#include "framework/core/files/UserConfig.h"
#include "server/api/Server.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"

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
    // Running alone isn't enough: some time must be left and the progress must have come.
    return event && event->GetLeftTime().ticks > 0 && ServerModel::Instance().o_tovela_stage();
}

bool IsFirstShow()
{
    return !EventController::IsPlaying(EVENT_ID) || !IsShowUI() ||
           UserConfig::Instance().GetKey(WAS_ANNOUNCED);
}

EventPeriod::Dates GetEventDate()
{
    const auto event = GetEnableEventData();
    return event ? EventPeriod::Dates{event->strStart(), event->strEnd()} : EventPeriod::Dates();
}

void UpdateData(const request::Callback& callback)
{
    // Outside the event the callback gets false at once, so that no caller waits in vain.
    if (IsEnabledByEventAttend())
        Ask(
            {{EServerModelUpdateEventKey::o_tovela_stage}, GetEventDate().start}, [](const auto& answered)
            { Server::Instance().aopen(answered, std::to_string(EVENT_ID)); }, callback);
    else
        callback(false);
}
}
