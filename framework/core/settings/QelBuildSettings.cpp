/*
 * Picks the version and market number that fit the build's deploy level, from settings loaded
 * once. The getters go through Instance(), which gives the main thread an object that may be
 * changed and other threads the values as loaded. A change made to the main thread's object
 * therefore does not reach what other threads read.
 */
#include "framework/core/settings/QelBuildSettings.h"

#include "framework/core/settings/SettingsResource.h"
#include "framework/core/text/QELCommon.h"
#include "platform/scene/Global.h"
#include "platform/time/MainThread.h"

#include <algorithm>

namespace game
{
namespace
{
template <class T>
const T& OfDeployLevel(const T& dev, const T& stage, const T& service)
{
    // DEV_STABLE shares the values of DEV; whatever is neither of these nor STAGE gets the service
    // values.
    if (QelBuildSettings::IsDev() || QelBuildSettings::IsDevStable())
        return dev;
    return QelBuildSettings::IsStage() ? stage : service;
}
}

QelBuildSettings& QelBuildSettings::Instance()
{
    static QelBuildSettings asBuilt = LoadSettings<QelBuildSettings>().value_or(QelBuildSettings{});
    // The lambda returns a copy, so changes to the settings leave asBuilt as it was loaded.
    static platform::Global<QelBuildSettings> settings([] { return asBuilt; });
    return platform::MainThread::IsCurrent() ? *settings : asBuilt; // Other threads only ask when they log.
}

const std::string& QelBuildSettings::CLIENT_VERSION()
{
    const QelBuildSettings& build = Instance();
    return OfDeployLevel(build.devVersion, build.stageVersion, build.serviceGoogleVersion);
}

int QelBuildSettings::MARKET_VERSION()
{
    const QelBuildSettings& build = Instance();
    return OfDeployLevel(build.devMarket, build.stageMarket, build.serviceGoogleMarket);
}

int QelBuildSettings::BUILD_COUNT()
{
    return std::max(Instance().buildCount, 1);
}

int QelBuildSettings::CompareVersion(std::string_view targetVersion)
{
    return QELCommon::CompareVersion(targetVersion);
}

void QelBuildSettings::ChangeClientVersionAndMarketVersion(const std::string& clientVersion,
                                                           int marketVersion)
{
    // Overwriting all three levels makes the getters agree whatever the deploy level is; the Apple
    // fields keep their values.
    devVersion = stageVersion = serviceGoogleVersion = clientVersion;
    devMarket = stageMarket = serviceGoogleMarket = marketVersion;
}
}
