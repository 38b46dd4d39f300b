/*
 * Passes lines to the platform's log unless this is the service build, which is asked on each
 * call. The caller's source goes along, so the log gets that place and not this wrapper.
 */
#include "framework/core/log/SDebug.h"

#include "framework/core/settings/QelBuildSettings.h"

namespace game
{
namespace
{
bool IsSilent()
{
    return QelBuildSettings::IsService();
}
}

void SDebug::Log(std::string_view text, Source source)
{
    if (!IsSilent())
        platform::Log::Info(text, source);
}

void SDebug::LogWarning(std::string_view text, Source source)
{
    if (!IsSilent())
        platform::Log::Warning(text, source);
}

void SDebug::LogError(std::string_view text, Source source)
{
    if (!IsSilent())
        platform::Log::Error(text, source);
}
}
