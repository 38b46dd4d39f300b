#pragma once

#include "server/statics/events/EEventID.h"
#include "server/statics/events/Events.h"

#include <string>

// The event in which a guild fills a chest together. It isn't held.
namespace game::FamChestHelper
{
constexpr int EVENT_ID = EEventID::FAM_CHEST;

ServerStatics::RowPtr<ServerStatics::Events> GetEnableEventData(); // None while the event doesn't run.
std::string GetStartTime();                                        // Empty while the event doesn't run.
bool IsEnabledByFamChest(); // Always false: the chest is switched off, and has no icon.
}
