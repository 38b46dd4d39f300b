#pragma once

#include "assets/bundles/AssetBundleManager.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"

// The pictures of the top league, which lie in a bundle of their own. None until that has been downloaded.
namespace game::LeagueArt
{
template <class Asset>
Asset Load(std::string_view name, std::string_view extension)
{
    const std::string bundle = ServerStatics::AssetbundleUrlExtension::GetCdnDataPath(
        Statics::Instance().assetbundle_url, "topstar");
    return AssetBundleManager::Instance().LoadResource<Asset>(bundle, "Assets/AddressableResources/TopStar",
                                                              name, extension);
}
}
