/*
 * Fills the cache without a download, one missing bundle after the other. A bundle found in
 * neither place is only warned of, and the rest are still copied; an error in writing ends the
 * whole run.
 */
#include "assets/bundles/BuildBundles.h"

#include "assets/bundles/AssetBundleManager.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/scene/World.h"
#include "server/statics/content/AssetbundleUrl.h"

#include <filesystem>
#include <thread>

namespace game::BuildBundles
{
namespace
{
platform::Task<bool> Copy(const ServerStatics::AssetbundleUrl& row)
{
    const std::filesystem::path resources = platform::Paths::Resources();
    if (AssetBundleManager::HasAssetBundle(row.file_name, row.cdn_version, resources.native()))
        return AssetBundleManager::CopyStreamingAssetBundleToLocalCachingPath(row);
    // The second folder lies beside the resources: "/game/resources" leads to "/game/content/pds",
    // as lexically_normal resolves the ".." in the text without asking the disk.
    return AssetBundleManager::CopyToCache(row.file_name, row.cdn_version,
                                           (resources / "../content/pds").lexically_normal());
}
}

platform::Task<> CopyMissing()
{
    for (const auto& row : AssetBundleManager::MissingRows())
    {
        if (!co_await Copy(*row))
            platform::Log::Warning("The build has no bundle " + row->file_name);
    }
}

void CopyMissingNow()
{
    platform::Task<> copying = CopyMissing();
    for (; !copying.IsDone(); platform::World::Current().Step(0))
        std::this_thread::yield();
    copying.Result();
}
}
