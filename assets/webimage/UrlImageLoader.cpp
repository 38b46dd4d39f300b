#include "assets/webimage/UrlImageLoader.h"

#include "assets/webimage/index/UrlImageDataBase.h"
#include "platform/data/Paths.h"
#include "platform/device/NetworkState.h"
#include "platform/scene/Global.h"
#include "platform/scene/Guard.h"

namespace game
{
using namespace platform;

namespace
{
bool IsAddress(std::string_view url)
{
    return !url.empty() && url != "null";
}

void Tell(const UrlImageLoader::CompleteCallback& callback, const std::string& url, const Texture& texture)
{
    if (callback)
        Guarded(callback.target_type(), [&] { callback(url, texture); });
}
}

UrlImageLoader::UrlImageLoader() = default;
UrlImageLoader::~UrlImageLoader() = default;

UrlImageLoader& UrlImageLoader::Instance()
{
    static Global<UrlImageLoader> instance([] { return UrlImageLoader(); });
    return *instance;
}

void UrlImageLoader::Init(const Settings& settings)
{
    if (std::exchange(_isInitialized, true))
        return;
    _relPath = settings.localSavePath.value_or(Paths::TemporaryCache());
    _timeNow = DateTime::UtcNow().UnixMilliseconds();
    _pool = TexturePool(settings.memoryCacheCapacity);
    _db = std::make_unique<UrlImageDataBase>(_relPath, settings.localCacheExpiredTime_sec,
                                             settings.imageCacheCapacity);
    _loadingImageCountAtOnce = settings.loadMultiImageAtOnce;
    _missingCacheUpdateMilliSec = settings.missingCacheUpdateMilliSec;
    CleanResource();

    const TaskRun::Scope outlastsTheCaller;
    _CheckMissingCachePool();
}

void UrlImageLoader::GetImage(const std::string& inUrl, Object* inTarget, CompleteCallback inCallback)
{
    if (!_isInitialized || !IsAddress(inUrl))
        return;
    CompleteCallbackSet& listener = _listenerList[inUrl].emplace_back(std::nullopt, inCallback);
    if (inTarget)
        listener.target = inTarget;

    if (_missingCachePool.contains(inUrl))
        return Tell(inCallback, inUrl, {});
    const TaskRun::Scope outlastsTheCaller;
    Answer(std::string(inUrl), inCallback); // a callback may change what `inUrl` refers to
}

void UrlImageLoader::Answer(const std::string& url, const CompleteCallback& callback)
{
    if (const Texture pooled = _pool.GetTextureFromPool(url))
        return ReturnImagePath(url, pooled);

    if (_db->GetResourceFileName(url, _timeNow))
    {
        if (!HasTimeToRead())
            return void(AnswerLater(url, callback));
        if (const Texture stored = GetTextureFromStorage(url))
            return ReturnImagePath(url, stored);
    }

    if (!NetworkState::Current().IsOnline())
        return Tell(callback, url, {});
    RegistDownloadUrl(url);
    _DownloadImage();
}

Task<> UrlImageLoader::AnswerLater(std::string url, CompleteCallback callback)
{
    co_await Until([this] { return HasTimeToRead(); });
    if (_listenerList.contains(url))
        Answer(url, callback);
}

// The pool has counted one holder for it, which goes back if nobody is going to show the picture.
void UrlImageLoader::ReturnImagePath(const std::string& url, const Texture& tex)
{
    _db->RegistResource(url, GetFileNameFromUrl(url), _timeNow);
    const std::vector<CompleteCallbackSet> listeners = std::move(_listenerList[url]);
    _listenerList.erase(url); // first: a callback may ask for it again

    const bool isHeld = std::ranges::any_of(listeners, &CompleteCallbackSet::HoldsPicture);
    for (const CompleteCallbackSet& listener : listeners)
    {
        if (listener.target)
            Tell(listener.callback, url, tex);
    }
    if (!isHeld)
        ReturnToPool(url);
}

void UrlImageLoader::ReturnToPool(const std::string& inUrl)
{
    if (_isInitialized && IsAddress(inUrl) && !_pool.Release(inUrl))
        Log::Warning("[UrlImageLoader] not contained " + inUrl);
}

void UrlImageLoader::Disclaim(const std::string& url, const Object& target)
{
    const auto waiting = _listenerList.find(url);
    if (waiting == _listenerList.end())
        return;
    for (CompleteCallbackSet& listener : waiting->second)
    {
        if (listener.target && listener.target->Get() == &target)
            listener.isDisclaimed = true;
    }
}
}
