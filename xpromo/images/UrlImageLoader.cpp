/*
 * Serves pictures by address, looking first in the memory pool, then in the device's storage, and
 * queueing a download last. A request puts its callback into the list of its address before the
 * search, and whichever source has the picture ends in ReturnImagePath, which empties that list.
 * Fetching from the pool counts a reference and ReturnToPool gives it back; entries without
 * references go once the pool has grown beyond its capacity. Init has to come first, since it
 * creates the index that requests need.
 */
#include "xpromo/images/UrlImageLoader.h"

#include "platform/data/Paths.h"
#include "platform/scene/Global.h"
#include "platform/scene/Guard.h"
#include "platform/time/PhoneTime.h"

namespace game::CrossPromotion
{
using platform::Texture;

namespace
{
// The game's own cache of web pictures lies in the folder above, with an index of the same name.
constexpr const char* IMAGE_FOLDER = "/xpromo";

void TellOfPicture(const UrlImageLoader::CompleteCallback& callback, const std::string& url,
                   const Texture& texture)
{
    platform::Guarded(callback.target_type(), [&] { callback(url, texture); });
}
}

UrlImageLoader& UrlImageLoader::it()
{
    static platform::Global<UrlImageLoader> instance;
    return *instance;
}

void UrlImageLoader::Init(Settings settings)
{
    if (_db)
        return;
    _mask = std::move(settings.mask);
    defaultTex = settings.defaultTexture;
    if (defaultTex)
        defaultSp = platform::Sprite::Whole(defaultTex, {0, 0});
    _relPath = settings.localSavePath.value_or(platform::Paths::TemporaryCache() + IMAGE_FOLDER);
    _memoryCacheCapacity = settings.memoryCacheCapacity;
    _timeNow = platform::PhoneTime::Now().UnixMilliseconds();
    _db = std::make_unique<UrlImageDataBase>(_relPath, settings.localCacheExpiredTime_sec,
                                             settings.imageCacheCapacity);
    // Comes last because it needs the index, the folder and the time set above.
    CleanResource();
}

void UrlImageLoader::GetImage(const std::string& inUrl, CompleteCallback callback, bool returnDefaultTex)
{
    if (defaultTex && returnDefaultTex && callback)
        TellOfPicture(callback, inUrl, defaultTex);
    if (!_db || inUrl.empty())
        return;

    const std::string url = inUrl; // The callback may change what its caller passed in.
    // Has to precede the search, as ReturnImagePath serves only those in this list.
    _listenerList[url].push_back(std::move(callback));
    Texture texture = GetTextureFromPool(url);
    if (!texture)
        texture = GetTextureFromStorage(url);
    if (texture)
        return ReturnImagePath(url, texture);
    RegistDownloadUrl(url);
    DownloadNext();
}

// The delivery takes one reference, however many it serves.
void UrlImageLoader::ReturnImagePath(const std::string& url, const Texture& texture)
{
    // An address whose file was taken over by another one stays out of the index.
    if (_db->GetResourceFileName(url, _timeNow))
    {
        _db->RegistResource(url, GetFileNameFromUrl(url), _timeNow);
        SaveIndex();
    }
    // Taken out before the first callback runs: one that asks for the same address again then
    // starts a new list instead of changing the one being walked.
    const auto waiting = _listenerList.extract(url);
    if (waiting.empty())
        return ReturnToPool(url);
    for (const CompleteCallback& callback : waiting.mapped())
    {
        // Without a callback nobody receives the picture or could return it, so it is returned
        // here.
        if (callback)
            TellOfPicture(callback, url, texture);
        else
            ReturnToPool(url);
    }
}

Texture UrlImageLoader::GetTextureFromPool(const std::string& url)
{
    const auto found = _memoryCachePool.find(url);
    if (found == _memoryCachePool.end())
        return {};
    if (!found->second.texture) // Destroyed by somebody else.
    {
        _memoryCachePool.erase(found);
        return {};
    }
    ++found->second.references;
    return found->second.texture;
}

void UrlImageLoader::RegistTextureToPool(const std::string& url, Texture texture)
{
    // A living texture keeps its place and its count; a new or destroyed one is replaced and
    // starts at 0.
    if (Pooled& pooled = _memoryCachePool[url]; !pooled.texture)
        pooled = {std::move(texture)};
}

void UrlImageLoader::ReturnToPool(const std::string& inUrl)
{
    const auto found = _memoryCachePool.find(inUrl);
    if (found == _memoryCachePool.end())
        return;
    // Three callers served by one delivery return three times for a single reference, so the count
    // goes from 1 to 0 and stays there.
    found->second.references = std::max(found->second.references - 1, 0);
    CheckCachePool();
}

void UrlImageLoader::CheckCachePool()
{
    // With a capacity of 150 nothing goes until there are 151 entries, and then all unreferenced
    // ones go at once. Referenced ones stay, even above the capacity.
    if (std::ssize(_memoryCachePool) > _memoryCacheCapacity)
        std::erase_if(_memoryCachePool, [](const auto& entry) { return entry.second.references == 0; });
}

int UrlImageLoader::References(const std::string& url) const
{
    const auto found = _memoryCachePool.find(url);
    return found == _memoryCachePool.end() ? 0 : found->second.references;
}
}
