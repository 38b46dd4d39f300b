/*
 * Finds the chest's running event and its start time; the switch beside them doesn't depend on
 * either.
 */
#include "guild/chest/FamChestHelper.h"

#include "events/EventController.h"

namespace game::FamChestHelper
{
ServerStatics::RowPtr<ServerStatics::Events> GetEnableEventData()
{
    return EventController::Running(EVENT_ID);
}

std::string GetStartTime()
{
    const auto event = GetEnableEventData();
    return event ? event->strStart() : "";
}

bool IsEnabledByFamChest()
{
    return false;
}
}
