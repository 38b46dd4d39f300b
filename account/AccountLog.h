#pragma once

#include "framework/core/log/QelPluginLogger.h"
#include "platform/data/Format.h"

namespace game::QelAccount
{
constexpr std::string_view PLUGIN_NAME = "QelAccount";

// A verbose line: Verbose("YAD", "Connect", "Begin. accountType: {0}", accountType);
template <class... Arguments>
void Verbose(std::string_view className, std::string_view function, std::string_view format,
             const Arguments&... arguments)
{
    QelPluginLogger::Verbose(PLUGIN_NAME, className, function, platform::Format(format, arguments...));
}

// Of a key, an id or a real name, the log only learns whether there is one.
constexpr std::string_view Masked(std::string_view secret)
{
    return secret.empty() ? "" : "***";
}
}
