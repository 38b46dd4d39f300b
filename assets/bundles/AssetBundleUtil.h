#pragma once

#include "framework/ui/objects/Singleton.h"
#include "platform/bundle/Bundle.h"
#include "platform/draw/pictures/Sprite.h"

#include <functional>
#include <map>
#include <span>

namespace game
{
namespace ServerStatics
{
struct AssetbundleUrl;
}

// Bundles that no table lists, by an address of folders, version and name: "events/spring/3/banner".
// The cache has them under the same path, in one version. An address without version means version 0.
// Bundles keep what was taken from them, so asking again costs a look-up.
// Given by the interface, not used by the game.
class AssetBundleUtil final : public Singleton<AssetBundleUtil>
{
public:
    using BundlePtr = std::shared_ptr<platform::Bundle>;
    using Completed = std::function<void(bool success)>;
    using Progress = std::function<void(int64_t bytes, int64_t totalBytes)>;

    struct Address
    {
        // As "events/spring/". Empty for a bare name, which has no folders at all.
        std::string path;
        int version = 0;
        std::string fileName;
    };

    // ---- Files. An address that would lead out of the cache has none.
    static Address GetAssetBundleData(std::string_view url);
    static std::string GetFilePath(std::string_view url);
    static bool HasAssetBundle(std::string_view url);
    // Replaces other versions.
    static bool SaveFile(std::string_view url, std::span<const uint8_t> bytes);
    // Removes all that lies below its folders, or the one file if it has none.
    static void RemoveFiles(std::string_view url);
    // A file in the folder above the program's resources; empty if there is none.
    static std::string TryToGetLocalData(std::string_view url);

    // Fetches it from the content server, or from what comes with the game. It outwaits the network.
    void Download(Completed completed, Progress progress, const std::string& url, bool inBuiltIn);
    void Download(Completed completed, Progress progress, const ServerStatics::AssetbundleUrl& row,
                  bool inBuiltIn);

    // ---- Bundles and their assets. None for what is missing.
    BundlePtr LoadAssetBundle(const std::string& url);
    // The first of a type and name stays.
    void AddObject(const std::string& url, const platform::Bundle::Asset& object);
    std::vector<platform::Sprite> GetSpriteSheetInChildren(const std::string& url, std::string_view name);

    using QELBehaviour::GetObject;
    template <class T>
    T GetObject(const std::string& url, const std::string& name)
    {
        return As<T>(GetObject(typeid(T), url, name));
    }
    template <class T>
    T TryNewbieGetObject(const std::string& url, const std::string& name)
    {
        return _newbieAssetBundle ? _newbieAssetBundle->Load<T>(name) : GetObject<T>(url, name);
    }
    // Calls back at once if it has been asked for before.
    template <class T>
    void GetObjectAsync(std::function<void(T)> callback, const std::string& url, const std::string& name)
    {
        const auto found = [callback = std::move(callback)](const std::any& object)
        {
            if (callback)
                callback(As<T>(object));
        };
        StartRoutine(Co_GetObjectAsync(found, typeid(T), url, name));
    }

    void LoadAllAssets(const std::string& url);
    // These three do nothing more for a bundle that is loaded.
    template <class T>
    void LoadAllAssets(const std::string& url)
    {
        LoadAllAssets(url, typeid(T));
    }
    void LoadAllAssetsAsync(std::function<void()> callback, const std::string& url)
    {
        StartRoutine(Co_LoadAllAssetsAsync(std::move(callback), url, std::nullopt));
    }
    template <class T>
    void LoadAllAssetsAsync(std::function<void()> callback, const std::string& url)
    {
        StartRoutine(Co_LoadAllAssetsAsync(std::move(callback), url, typeid(T)));
    }

    // ---- Unloading, with all that was taken from them
    void RemoveAssetBundle(const std::string& url);
    void EndOfNewbie();
    void Clear();
    void Dispose();

    // For new players. TryNewbieGetObject asks it in place of all others.
    BundlePtr _newbieAssetBundle;

private:
    // The key is an asset's type and name.
    using Objects = std::map<std::pair<std::type_index, std::string>, std::any>;

    template <class T>
    static T As(const std::any& object)
    {
        return object.has_value() ? std::any_cast<T>(object) : T{};
    }

    platform::Routine Co_Download(Completed completed, Progress progress, std::string url, bool inBuiltIn);
    platform::Routine Co_GetObjectAsync(std::function<void(const std::any&)> callback, std::type_index type,
                                        std::string url, std::string name);
    platform::Routine Co_LoadAllAssetsAsync(std::function<void()> callback, std::string url,
                                            std::optional<std::type_index> type);

    bool IsLoaded(const std::string& url);
    const std::any* FindObject(std::type_index type, const std::string& url, const std::string& name);
    std::any GetObject(std::type_index type, const std::string& url, const std::string& name);
    void LoadAllAssets(const std::string& url, std::type_index type);
    void AddAll(const std::string& url, BundlePtr bundle, std::optional<std::type_index> type);

    std::map<std::string, BundlePtr> _assetBundles; // The keys of this map and the next are addresses.
    std::map<std::string, Objects> _urlObjPairDic;
};
}
