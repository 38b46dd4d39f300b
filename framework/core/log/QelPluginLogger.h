#pragma once

#include "framework/core/settings/BuildEnums.h"

#include <string>
#include <string_view>

// Lets developers follow the modules step by step: "[plugin.class.function] message".
namespace game::QelPluginLogger
{
// It is silent until start-up has named the platform, and switched off in the build of the store.
bool Enable();
EPlatformType PlatformType();
void SetEnable(bool enable);
void SetPlatformType(EPlatformType platform);

// In the editor, the heads of a plugin's lines have its colour.
void RegisterColor(std::string_view pluginName, std::string_view color);
void UnregisterColor(std::string_view pluginName);
std::string GetColor(std::string_view pluginName);

void Verbose(std::string_view pluginName, std::string_view className, std::string_view funcName,
             std::string_view msg);
}
