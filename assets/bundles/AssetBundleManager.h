#pragma once

#include "platform/data/Paths.h"

#include <string>
#include <string_view>

namespace game
{
// The bundles of art and sound on the device. None is downloaded yet, so none has anything to give.
class AssetBundleManager
{
public:
    static AssetBundleManager& Instance()
    {
        static AssetBundleManager instance;
        return instance;
    }

    // Below the player's data where no root is given.
    std::string GetFolderPath(std::string_view root) const
    {
        return (root.empty() ? platform::Paths::PersistentData() : std::string(root)) + "/AssetBundles";
    }

    // A texture, sprite or skeleton by its name; none where the bundle or the asset is missing.
    template <class Asset>
    Asset LoadResource(std::string_view bundlePath, std::string_view folder, std::string_view fileName,
                       std::string_view extension)
    {
        return {};
    }
};
}
