#include "puzzle/model/IGDataPort.h"

#include "platform/device/Log.h"

namespace game
{
namespace
{
std::shared_ptr<IGDataPort>& InUse()
{
    static auto port = std::make_shared<IGDataPort>();
    return port;
}
}

IGDataPort& IGDataPort::Current()
{
    return *InUse();
}

void IGDataPort::Use(std::shared_ptr<IGDataPort> port)
{
    InUse() = port ? std::move(port) : std::make_shared<IGDataPort>();
}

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
