/*
 * Logs the writes that fixed lists refuse, which keeps the log's header out of their templates.
 */
#include "puzzle/model/containers/FixedList.h"

#include "platform/device/Log.h"

namespace game
{
void ReportFullList(int capacity, int wanted)
{
    platform::Log::Error("A list of " + std::to_string(capacity) + " elements has no room for " +
                         std::to_string(wanted));
}
}
