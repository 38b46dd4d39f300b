#include "guild/chest/FamChestHelper.h"

#include "events/EventController.h"
#include "framework/core/controllers/QelAppController.h"

namespace game::FamChestHelper
{
ServerStatics::RowPtr<ServerStatics::Events> GetEnableEventData()
{
    auto* events = QelAppController::Instance().GetController<EventController>();
    return events ? events->GetEventByEventID(EVENT_ID) : nullptr;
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
