#pragma once

#include "assets/bundles/AssetBundleManager.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"

// The pictures of the feed's posts, which lie in a bundle of their own. None for a missing one.
namespace game::FeedArt
{
inline std::string BundlePath()
{
    return ServerStatics::AssetbundleUrlExtension::GetCdnDataPath(Statics::Instance().assetbundle_url,
                                                                  "snsepisode");
}

template <class Asset>
Asset Load(std::string_view name)
{
    return AssetBundleManager::Instance().LoadResource<Asset>(
        BundlePath(), "Assets/AddressableResources/SnsEpisode", name, "png");
}
}
