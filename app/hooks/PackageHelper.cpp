/*
 * Compares the version kept in version.dat with this client's, and on a difference removes the
 * cached texts and writes the new version down.
 */
#include "app/hooks/PackageHelper.h"

#include "app/navigation/AppManager.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "platform/data/Files.h"
#include "platform/scene/Global.h"
#include "server/statics/locale/LocaleHelper.h"

namespace game
{
namespace Files = platform::Files;

namespace
{
constexpr int CLEANING_PAUSE_MS = 17;

// Holds the result of the last run; it is false until RunAsync has made the comparison.
platform::Global<bool> isNewInstalled;
}

std::string PackageHelper::CACHE_PATH()
{
    return AppManager::localCachingPath();
}

platform::Task<> PackageHelper::RunAsync()
{
    const std::string path = CACHE_PATH() + "/version.dat";
    const std::optional<std::string> previous = Files::Read(path);
    if (previous)
        co_await platform::Delay(CLEANING_PAUSE_MS);

    *isNewInstalled = previous.value_or("0.0.0") != QelBuildSettings::CLIENT_VERSION();
    // The same version leaves both the texts and the file alone.
    if (!*isNewInstalled)
        co_return;
    if (Files::Remove(LocaleHelper::CACHE_PATH()))
        co_await platform::Delay(CLEANING_PAUSE_MS);
    // Written only after the removal, so if that throws, the next start sees the old version and
    // cleans again.
    Files::Write(path, QelBuildSettings::CLIENT_VERSION());
    co_await platform::Delay(CLEANING_PAUSE_MS);
}

platform::Routine PackageHelper::Co_Run()
{
    co_await RunAsync();
}

bool PackageHelper::IsNewInstalled()
{
    return *isNewInstalled;
}
}
