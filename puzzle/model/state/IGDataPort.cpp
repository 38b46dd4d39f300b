/*
 * Writes a report to the log as one warning, title above content.
 */
#include "puzzle/model/state/IGDataPort.h"

#include "platform/device/Log.h"

namespace game
{
void IGDataPort::ReportToDevelopers(const std::string& title, const std::string& content) const
{
    platform::Log::Warning(title + "\n" + content);
}
}
