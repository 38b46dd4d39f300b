/*
 * Keeps versioned bundle files in a cache folder, and the bundles opened from them in a map by
 * path. A file's name holds its key and version, so a row can be looked up by name alone, and
 * MakeRoomFor can tell which files belong to a key before a packaged bundle is copied in. Opening
 * asks the map first and BundleReader second; an opened bundle stays in the map until
 * RemoveAssetBundle or UnloadAllAssetBundles takes it out.
 */
#include "assets/bundles/AssetBundleManager.h"

#include "assets/bundles/BundleReader.h"
#include "assets/download/FileNames.h"
#include "assets/download/ResumableDownloader.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "platform/data/Numbers.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/net/Url.h"
#include "platform/scene/Global.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"

namespace game
{
using platform::Format;
using platform::Task;
namespace Files = platform::Files;

namespace
{
// "a_3" and "a_3_temp" belong to the key "a"; "a_b_3" doesn't.
bool BelongsTo(std::string_view key, std::string_view file)
{
    // The temporary ending follows the version, so it must go before the last underscore is looked
    // for.
    if (file.ends_with(ResumableDownloader::TEMPORARY_NAME))
        file.remove_suffix(ResumableDownloader::TEMPORARY_NAME.size());
    // The last underscore parts key from version, so keys may hold underscores themselves: "a_b_3"
    // splits into "a_b" and 3. Without one, rfind gives npos and npos + 1 wraps to 0, so the
    // second substr takes the whole name and doesn't throw.
    const size_t last = file.rfind('_');
    return file.substr(0, last) == key && platform::ParseNumber<int>(file.substr(last + 1));
}
}

AssetBundleManager& AssetBundleManager::Instance()
{
    static platform::Global<AssetBundleManager> instance;
    return *instance;
}

// ---- Files

std::string AssetBundleManager::GetFolderPath(std::string_view inFirstPath)
{
    const bool isCache = QelExtensionMethod::IsNullOrEmpty(inFirstPath);
    // An empty first path means the writable cache; any other is taken as the root, as CopyToCache
    // does for packaged files.
    return (isCache ? platform::Paths::PersistentData() : std::string(inFirstPath)) + "/AssetBundles";
}

std::string AssetBundleManager::GetFileName(std::string_view inFileName, int inVersion)
{
    // Key "ui" with version 3 gives "ui_3". BelongsTo takes this form apart again, so the two must
    // change together.
    return Format("{0}_{1}", inFileName, inVersion);
}

std::string AssetBundleManager::GetFilePath(std::string_view inFileName, int inVersion,
                                            std::string_view inFirstPath)
{
    // A name that isn't plain yields an empty path, which callers must expect, instead of one
    // built from that name.
    if (!FileNames::IsPlain(inFileName))
        return {};
    return GetFolderPath(inFirstPath) + '/' + GetFileName(inFileName, inVersion);
}

bool AssetBundleManager::HasAssetBundle(std::string_view inFileName, int inVersion,
                                        std::string_view inFirstPath)
{
    return Files::Exists(GetFilePath(inFileName, inVersion, inFirstPath));
}

ServerStatics::RowList<ServerStatics::AssetbundleUrl> AssetBundleManager::MissingRows()
{
    // The version is part of the file name, so a row that has moved from 3 to 4 counts as missing
    // even while "ui_3" is still there.
    return Statics::Instance().assetbundle_url.Where(
        [](const auto& row) { return !HasAssetBundle(row.file_name, row.cdn_version); });
}

bool AssetBundleManager::MakeRoomFor(std::string_view key, std::string_view keptFile)
{
    if (!FileNames::IsPlain(key))
        return false;
    try
    {
        const std::string folder = GetFolderPath();
        Files::MakeFolder(folder);
        for (const std::string& file : Files::List(folder))
        {
            // With key "ui" and "ui_4_temp" to be kept, "ui_3" and "ui_3_temp" are removed, while
            // "ui_b_3" belongs to another key and stays.
            if (file != keptFile && BelongsTo(key, file))
                Files::Remove(folder + '/' + file);
        }
        return true;
    }
    catch (const platform::FileError& error)
    {
        platform::Log::Error(error.what());
        // A file error becomes false, which ends CopyToCache before it copies. Files removed
        // before the error stay removed.
        return false;
    }
}

Task<bool> AssetBundleManager::CopyStreamingAssetBundleToLocalCachingPath(
    const ServerStatics::AssetbundleUrl& inBundleData)
{
    // CopyToCache takes its arguments by value, so the row needn't outlive this call while the
    // copy is under way.
    return CopyToCache(inBundleData.file_name, inBundleData.cdn_version, platform::Paths::Resources());
}

Task<bool> AssetBundleManager::CopyToCache(std::string key, int version, std::string root)
{
    // Clearing comes before the copy, so an old version doesn't take up space beside the new one.
    if (!MakeRoomFor(key))
        co_return false;
    // The source is handed over as a URL and the target as a plain path.
    const std::string source = platform::Url::OfFile(GetFilePath(key, version, root));
    const std::string target = GetFilePath(key, version);
    if (!co_await BundleReader::CopyPackaged(source, target))
        co_return false;
    platform::Log::Info("[CopyAssetBundleToAndroidStreamingAssets][COPY] [" + source + "] -> " + target);
    co_return true;
}

Task<bool> AssetBundleManager::KeepIfIntact(std::string path)
{
    // Opening the file is the test. The bundle is let go again and doesn't enter the map.
    co_return co_await BundleReader::OpenAsync(std::move(path)) != nullptr;
}

// ---- Bundles

AssetBundleManager::BundlePtr AssetBundleManager::GetAssetBundle(const std::string& inPath)
{
    return Contains(inPath) ? _assetBundles.at(inPath) : Keep(inPath, BundleReader::Open(inPath));
}

Task<AssetBundleManager::BundlePtr> AssetBundleManager::GetAssetBundleAsync(std::string inPath)
{
    if (Contains(inPath))
        co_return _assetBundles.at(inPath);
    co_return Keep(inPath, co_await BundleReader::OpenAsync(inPath));
}

// Of two who opened it at the same time, both get the first one's.
AssetBundleManager::BundlePtr AssetBundleManager::Keep(const std::string& path, BundlePtr bundle)
{
    // The emplace leaves an existing entry alone and returns it. A null bundle isn't stored, so a
    // failed opening is tried again on the next call.
    return bundle ? _assetBundles.emplace(path, std::move(bundle)).first->second : nullptr;
}

void AssetBundleManager::RemoveAssetBundle(const std::string& inPath)
{
    // The entry leaves the map before Unload, so a look-up can't return a bundle that is being
    // unloaded. An unknown path does nothing.
    if (const auto entry = _assetBundles.extract(inPath))
        entry.mapped()->Unload();
}

void AssetBundleManager::UnloadAllAssetBundles()
{
    // The map is emptied first, so that later calls open the files anew and don't get bundles that
    // UnloadAll has taken down.
    _assetBundles.clear();
    platform::Bundle::UnloadAll();
}

void AssetBundleManager::WarnOfMissing(std::string_view address)
{
    platform::Log::Warning("The bundle has no " + std::string(address));
}
}
