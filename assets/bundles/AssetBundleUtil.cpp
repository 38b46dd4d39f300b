/*
 * Opens bundles by address and keeps them in one map, with the assets taken from them in a second
 * map under the same addresses. GetObject first makes sure of the bundle, then looks among the
 * kept assets, and only then asks the bundle itself. Removing a bundle drops its assets too, so
 * the maps must change together. The routines wait in between, and have to expect that the maps
 * are different when they go on.
 */
#include "assets/bundles/AssetBundleUtil.h"

#include "assets/bundles/BundleReader.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "platform/data/Format.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/scene/Guard.h"

namespace game
{
using platform::Bundle;
using platform::Format;
using platform::Log;
using platform::Routine;

// ---- Bundles

// AssetBundleManager may have unloaded all bundles, these too.
bool AssetBundleUtil::IsLoaded(const std::string& url)
{
    if (_assetBundles.contains(url) && !_assetBundles.at(url)->IsLoaded())
        RemoveAssetBundle(url);
    return _assetBundles.contains(url);
}

AssetBundleUtil::BundlePtr AssetBundleUtil::LoadAssetBundle(const std::string& url)
{
    if (IsLoaded(url))
        return _assetBundles.at(url);
    // Asked before opening, because Open deletes a damaged file of the cache: afterwards a damaged
    // bundle and a missing one would look alike in the log.
    const bool isThere = HasAssetBundle(url);
    if (BundlePtr bundle = BundleReader::Open(GetFilePath(url)))
        return _assetBundles[url] = std::move(bundle);
    Log::Error(isThere ? Format("Unable to open archive file: {0}", url) : "Assetbundle is Null : " + url);
    return nullptr;
}

void AssetBundleUtil::RemoveAssetBundle(const std::string& url)
{
    if (const auto entry = _assetBundles.extract(url))
    {
        _urlObjPairDic.erase(url);
        entry.mapped()->Unload();
    }
}

void AssetBundleUtil::EndOfNewbie()
{
    if (const BundlePtr bundle = std::exchange(_newbieAssetBundle, nullptr))
        bundle->Unload();
}

void AssetBundleUtil::Clear()
{
    // Routines are stopped first, so that none that waits for a file or a frame goes on and fills
    // the maps again.
    StopRoutines();
    for (const auto& [url, bundle] : std::exchange(_assetBundles, {}))
        bundle->Unload();
    _urlObjPairDic.clear();
    EndOfNewbie();
}

void AssetBundleUtil::Dispose()
{
    Clear();
    GetObject().Destroy();
}

// ---- One asset

void AssetBundleUtil::AddObject(const std::string& url, const Bundle::Asset& object)
{
    _urlObjPairDic[url].try_emplace({object.value.type(), object.name}, object.value);
}

const std::any* AssetBundleUtil::FindObject(std::type_index type, const std::string& url,
                                            const std::string& name)
{
    const Objects& objects = _urlObjPairDic[url];
    const auto found = objects.find({type, name});
    return found == objects.end() ? nullptr : &found->second;
}

std::any AssetBundleUtil::GetObject(std::type_index type, const std::string& url, const std::string& name)
{
    const BundlePtr bundle = LoadAssetBundle(url);
    if (!bundle)
    {
        if (QelBuildSettings::IsDev())
            Log::Error(Format("[DEV ERROR LOG]\n({0}) 에셋번들을 로드할 수 없습니다.. ", url));
        return {};
    }
    // Must follow LoadAssetBundle, which drops the kept assets of a bundle that was unloaded
    // elsewhere; looked up earlier, one of those could be handed out.
    if (const std::any* object = FindObject(type, url, name))
        return *object;

    const Bundle::Asset asset = bundle->Load(type, name);
    if (asset.value.has_value())
        AddObject(url, asset);
    else if (QelBuildSettings::IsDev())
        Log::Warning(Format("[DEV ERROR LOG]\n({0}) 에셋번들에 {1}({2})을 찾을 수 없습니다...", url, name,
                            type.name()));
    return asset.value;
}

Routine AssetBundleUtil::Co_GetObjectAsync(std::function<void(const std::any&)> callback,
                                           std::type_index type, std::string url, std::string name)
{
    if (!LoadAssetBundle(url))
        co_return callback({});
    // An asset not taken before comes a frame later. GetObject then starts from the beginning,
    // since the bundle may have been removed during that frame.
    if (!FindObject(type, url, name))
        co_await platform::NextFrame();
    callback(GetObject(type, url, name));
}

std::vector<platform::Sprite> AssetBundleUtil::GetSpriteSheetInChildren(const std::string& url,
                                                                        std::string_view name)
{
    const BundlePtr bundle = LoadAssetBundle(url);
    if (!bundle)
        return {};
    // The name may be that of an atlas or of a lone sprite, which gives a list of one. Neither
    // result is kept in the map of assets.
    if (const auto sheet = bundle->Load<std::shared_ptr<const platform::Atlas>>(name))
        return sheet->Sprites();
    const auto single = bundle->Load<platform::Sprite>(name);
    return single ? std::vector{single} : std::vector<platform::Sprite>();
}

// ---- All assets

void AssetBundleUtil::AddAll(const std::string& url, BundlePtr bundle, std::optional<std::type_index> type)
{
    // If another call has put a bundle under this address while a routine waited for its file,
    // emplace keeps that one and drops the new one. The assets are taken from the kept one, so
    // that both maps agree.
    const BundlePtr kept = _assetBundles.emplace(url, std::move(bundle)).first->second;
    for (const Bundle::Asset& asset : kept->LoadAll(type))
        AddObject(url, asset);
}

void AssetBundleUtil::LoadAllAssets(const std::string& url)
{
    if (BundlePtr bundle = LoadAssetBundle(url))
        AddAll(url, std::move(bundle), std::nullopt);
}

void AssetBundleUtil::LoadAllAssets(const std::string& url, std::type_index type)
{
    // A bundle opened before, even for another type, is left as it is; GetObject takes from it
    // what is still lacking.
    if (IsLoaded(url))
        return;
    if (BundlePtr bundle = BundleReader::Open(GetFilePath(url)))
        AddAll(url, std::move(bundle), type);
    else
        Log::Error("Fail Load AssetBundle : " + url);
}

Routine AssetBundleUtil::Co_LoadAllAssetsAsync(std::function<void()> callback, std::string url,
                                               std::optional<std::type_index> type)
{
    if (!IsLoaded(url))
    {
        if (BundlePtr bundle = co_await BundleReader::OpenAsync(GetFilePath(url)))
            AddAll(url, std::move(bundle), type);
    }
    // Called after a failure too, without telling of it.
    if (callback)
        callback();
}
}
