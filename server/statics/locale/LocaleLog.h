/*
 * Passes verbose lines to QelPluginLogger under one plugin name, whose colour LocaleUrl::Init and
 * LocaleBuiltInConfig::SetConfig register before they log.
 */
#pragma once

#include "framework/core/log/QelPluginLogger.h"

// The verbose lines of this folder's classes.
namespace game::LocaleLog
{
constexpr std::string_view PLUGIN = "QelGameService";

inline void RegisterColor()
{
    QelPluginLogger::RegisterColor(PLUGIN, "#ff55AA");
}

inline void Verbose(std::string_view operation, std::string_view message,
                    std::string_view className = "LocaleUrl")
{
    QelPluginLogger::Verbose(PLUGIN, className, operation, message);
}
}
