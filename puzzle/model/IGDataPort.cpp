/*
 * Packs a stage log into a JSON object under "message" and "values", and turns a developers'
 * report into one logged warning, title first.
 */
#include "puzzle/model/IGDataPort.h"

#include "platform/device/Log.h"

namespace game
{
platform::JsonNode IGDataPort::MakeStageLog(const std::string& message, const platform::JsonNode& log) const
{
    platform::JsonNode call = platform::JsonNode::Object();
    call.Set("message", message);
    call.Set("values", log);
    return call;
}

void IGDataPort::ReportToDevelopers(const std::string& title, const std::string& content) const
{
    platform::Log::Warning(title + "\n" + content);
}
}
