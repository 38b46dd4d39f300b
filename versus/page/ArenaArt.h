#pragma once

#include "assets/bundles/AssetBundleManager.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"

namespace game
{
// What stands behind games against others, as a texture or a sprite. It lies in the first episode's bundle;
// none until that has been downloaded.
template <class Asset>
Asset LoadArena()
{
    const std::string bundle = ServerStatics::AssetbundleUrlExtension::GetCdnDataPath(
        Statics::Instance().assetbundle_url, "episode1");
    return AssetBundleManager::Instance().LoadResource<Asset>(bundle, "Assets/AddressableResources/Episode1",
                                                              "royal_background", "png");
}
}
