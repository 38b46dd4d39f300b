#pragma once

#include "platform/device/Log.h"

// The log of developers: silent in the build of the store.
namespace game::SDebug
{
using Source = platform::Log::Source;

void Log(std::string_view text, Source source = Source::current());
void LogWarning(std::string_view text, Source source = Source::current());
void LogError(std::string_view text, Source source = Source::current());
}
