/*
 * Builds the paths and addresses from which saves, packaged assets and asset bundles are read.
 * QELCommon hands local paths on to PathManager, takes server addresses from the SystemsPort
 * settings, and appends osKey where bundles are kept apart by platform.
 */
#include "framework/core/files/PathManager.h"
#include "framework/core/ports/SystemsPort.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QELCommon.h"
#include "platform/data/Format.h"
#include "platform/data/Paths.h"
#include "platform/net/Url.h"

namespace game
{
using platform::Format;

std::string PathManager::localSavePath()
{
    return platform::Paths::PersistentData();
}

std::string PathManager::streamingAssetPath()
{
    return platform::Url::OfFile(platform::Paths::Resources());
}

std::string QELCommon::localSavePath()
{
    return PathManager::localSavePath();
}

std::string QELCommon::streamingAssetPath()
{
    return PathManager::streamingAssetPath();
}

std::string QELCommon::streamingAssetBundlePath()
{
    return Format("{0}/AssetBundles/{1}", streamingAssetPath(), osKey);
}

// Reads the service address whatever the build; CdnRootPath is the one that switches to the
// development address when IsService() is false.
std::string QELCommon::AssetBundleRootPath()
{
    return SystemsPort::Current().Value("cdn_service_url");
}

std::string QELCommon::CdnRootPath()
{
    const bool inStore = QelBuildSettings::IsService();
    return SystemsPort::Current().Value(inStore ? "cdn_service_url" : "cdn_dev_url");
}

std::string QELCommon::cdnAssetbundlePath()
{
    return Format("{0}/assetbundles/{1}", AssetBundleRootPath(), osKey);
}

// Relative, with no root in front, unlike streamingAssetBundlePath.
std::string QELCommon::LocalDataAssetbundlePath()
{
    return Format("AssetBundles/{0}", osKey);
}
}
