#pragma once

#include "framework/core/log/QelPluginLogger.h"

namespace game::NativeLog
{
constexpr std::string_view PLUGIN = "QelNativeExtension";
constexpr std::string_view HIDDEN = "***"; // Stands for tokens and secrets.

inline void Verbose(std::string_view function, std::string_view message, std::string_view className = PLUGIN)
{
    QelPluginLogger::Verbose(PLUGIN, className, function, message);
}
}
