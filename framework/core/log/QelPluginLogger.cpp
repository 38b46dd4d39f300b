/*
 * Writes developers' trace lines and keeps the switch, the platform and the plugins' colours
 * behind them in one shared settings object. Verbose reads that object on each call, so a change
 * made through the setters holds from the next line on. The switch starts on but the platform
 * starts as Unknown, so nothing is written before SetPlatformType has named a real one.
 */
#include "framework/core/log/QelPluginLogger.h"

#include "platform/data/Format.h"
#include "platform/data/OrderedMap.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"

namespace game
{
namespace
{
constexpr std::string_view DEFAULT_COLOR = "#999999";

struct Settings
{
    bool enable = true;
    EPlatformType platform = EPlatformType::Unknown;
    platform::OrderedMap<std::string, std::string> colors;
};
platform::Global<Settings> settings;
}

bool QelPluginLogger::Enable()
{
    return settings->enable;
}

EPlatformType QelPluginLogger::PlatformType()
{
    return settings->platform;
}

void QelPluginLogger::SetEnable(bool enable)
{
    settings->enable = enable;
}

void QelPluginLogger::SetPlatformType(EPlatformType platform)
{
    settings->platform = platform;
}

void QelPluginLogger::RegisterColor(std::string_view pluginName, std::string_view color)
{
    // The "#" is put in front before the cut, so that the 7 characters of DEFAULT_COLOR's length
    // hold it and six digits: "FF8800CC" becomes "#FF8800". A shorter colour stays as short as it
    // is.
    const std::string whole = (color.starts_with('#') ? "" : "#") + std::string(color);
    settings->colors.Set(std::string(pluginName), whole.substr(0, DEFAULT_COLOR.size()));
}

void QelPluginLogger::UnregisterColor(std::string_view pluginName)
{
    settings->colors.Remove(pluginName);
}

std::string QelPluginLogger::GetColor(std::string_view pluginName)
{
    const std::string* color = settings->colors.Find(pluginName);
    return color ? *color : std::string(DEFAULT_COLOR);
}

void QelPluginLogger::Verbose(std::string_view pluginName, std::string_view className,
                              std::string_view funcName, std::string_view msg)
{
    if (!settings->enable || settings->platform == EPlatformType::Unknown)
        return;
    std::string head = platform::Format("[{0}.{1}.{2}]", pluginName, className, funcName);
    // The tags go around the head alone; the message is added after them and keeps its own look.
    if (settings->platform == EPlatformType::Editor)
        head = platform::Format("<color={0}>{1}</color>", GetColor(pluginName), head);
    platform::Log::Info(head + " " + std::string(msg));
}
}
