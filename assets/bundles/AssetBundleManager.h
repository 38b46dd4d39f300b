#pragma once

#include "platform/bundle/Bundle.h"
#include "platform/time/Task.h"
#include "server/statics/table/Rows.h"

#include <map>
#include <stdexcept>
#include <string>
#include <string_view>

namespace game
{
namespace ServerStatics
{
struct AssetbundleUrl;
}

// The bundles on the device. Each row of the table assetbundle_url names a file of the cache, and a
// bundle is there when its file is: one that turns out to be damaged is deleted, and so is fetched again.
//
//     const auto bundle = AssetbundleUrlExtension::GetCdnDataPath(statics.assetbundle_url, "episode1");
//     const auto picture = AssetBundleManager::Instance().LoadResource<Sprite>(bundle, "meadow_ingame");
class AssetBundleManager
{
public:
    using BundlePtr = std::shared_ptr<platform::Bundle>;

    static AssetBundleManager& Instance();

    // ---- Files. Without a root they are the cache's; Paths::Resources has those that come with the game.
    static std::string GetFolderPath(std::string_view inFirstPath = {});
    static std::string GetFileName(std::string_view inFileName, int inVersion);
    // Empty for a key that would lead out of the folder.
    static std::string GetFilePath(std::string_view inFileName, int inVersion,
                                   std::string_view inFirstPath = {});
    static bool HasAssetBundle(std::string_view inFileName, int inVersion, std::string_view inFirstPath = {});
    // Rows whose bundles the cache lacks.
    static ServerStatics::RowList<ServerStatics::AssetbundleUrl> MissingRows();

    // False when that root has no intact bundle for the row; throws when it can't be written.
    static platform::Task<bool>
    CopyStreamingAssetBundleToLocalCachingPath(const ServerStatics::AssetbundleUrl& inBundleData);
    static platform::Task<bool> CopyToCache(std::string key, int version, std::string root);
    // Makes the cache's folder, and deletes the key's versions and partial downloads, but for the file that
    // is to be kept. False if it can't.
    static bool MakeRoomFor(std::string_view key, std::string_view keptFile = {});
    // Reads a file of the cache in the background. False, and it is gone, if it is damaged.
    static platform::Task<bool> KeepIfIntact(std::string path);

    // ---- Bundles, by the paths of their files. Each is read once; none if it is missing or damaged.
    BundlePtr GetAssetBundle(const std::string& inPath);
    platform::Task<BundlePtr> GetAssetBundleAsync(std::string inPath);
    bool Contains(const std::string& inPath) const { return _assetBundles.contains(inPath); }
    // Both also end what was loaded from the bundles.
    void RemoveAssetBundle(const std::string& inPath);
    void UnloadAllAssetBundles(); // Unloads also those that others have opened.

    // ---- Assets, of the types that platform/bundle/README.md lists. None for a missing one.
    template <class T>
    T LoadResource(const std::string& bundlePath, std::string_view address)
    {
        const BundlePtr bundle = GetAssetBundle(bundlePath);
        return bundle ? Take<T>(*bundle, address) : T{};
    }

    // Assets are found by their bare names, wherever they lay and whatever their ending was.
    static std::string ConvertToPath(std::string_view inFolderPath, std::string_view inFileName,
                                     std::string_view inExtension)
    {
        return std::string(inFileName);
    }
    template <class T>
    T LoadResource(const std::string& inBundlePath, std::string_view inDirectoryPath,
                   std::string_view inFileName, std::string_view inExtension)
    {
        return LoadResource<T>(inBundlePath, ConvertToPath(inDirectoryPath, inFileName, inExtension));
    }

    // ---- Given by the interface, not used by the game
    // Throws if the bundle is missing.
    template <class T>
    platform::Task<T> LoadResourceAsync(std::string bundlePath, std::string address)
    {
        const BundlePtr bundle = co_await GetAssetBundleAsync(bundlePath);
        if (!bundle)
            throw std::runtime_error("There is no bundle " + bundlePath);
        co_return Take<T>(*bundle, address);
    }

    template <class T>
    platform::Task<T> LoadResourceAsync(const std::string& inBundlePath, std::string_view inDirectoryPath,
                                        std::string_view inFileName, std::string_view inExtension)
    {
        return LoadResourceAsync<T>(inBundlePath, ConvertToPath(inDirectoryPath, inFileName, inExtension));
    }

private:
    template <class T>
    static T Take(platform::Bundle& bundle, std::string_view address)
    {
        const platform::Bundle::Asset asset = bundle.Load(typeid(T), address);
        if (asset.value.has_value())
            return std::any_cast<T>(asset.value);
        WarnOfMissing(address);
        return {};
    }
    static void WarnOfMissing(std::string_view address);
    BundlePtr Keep(const std::string& path, BundlePtr bundle);

    std::map<std::string, BundlePtr> _assetBundles;
};
}
