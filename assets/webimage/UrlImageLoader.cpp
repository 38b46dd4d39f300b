/*
 * Answers requests for pictures from the pool, then from stored files, then from the web. GetImage
 * first puts the caller on a waiting list; a texture from any source ends in ReturnImagePath,
 * which serves that list and settles the pool's count of holders. Pictures from files or the web
 * pass through Deliver, which spreads the callbacks over frames. Init must come first, since it
 * creates the index and sets the folder and limits.
 */
#include "assets/webimage/UrlImageLoader.h"

#include "assets/webimage/index/UrlImageDataBase.h"
#include "platform/data/Paths.h"
#include "platform/device/NetworkState.h"
#include "platform/scene/Global.h"
#include "platform/scene/Guard.h"
#include "platform/time/PhoneTime.h"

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

// Defined here because destroying the index needs its complete type, which the header only
// declares.
UrlImageLoader::UrlImageLoader() = default;
UrlImageLoader::~UrlImageLoader() = default;

UrlImageLoader& UrlImageLoader::Instance()
{
    // The constructor is private, so the lambda calls it from inside the class.
    static Global<UrlImageLoader> instance([] { return UrlImageLoader(); });
    return *instance;
}

void UrlImageLoader::Init(const Settings& settings)
{
    if (std::exchange(_isInitialized, true))
        return;
    _relPath = settings.localSavePath.value_or(Paths::TemporaryCache());
    _timeNow = PhoneTime::Now().UnixMilliseconds();
    _pool = TexturePool(settings.memoryCacheCapacity);
    _db = std::make_unique<UrlImageDataBase>(_relPath, settings.localCacheExpiredTime_sec,
                                             settings.imageCacheCapacity);
    _loadingImageCountAtOnce = settings.loadMultiImageAtOnce;
    _missingCacheUpdateMilliSec = settings.missingCacheUpdateMilliSec;
    // Needs the folder, the time and the index set above.
    CleanResource();

    const TaskRun::Scope outlastsTheCaller;
    _CheckMissingCachePool();
}

// NOLINTNEXTLINE(performance-unnecessary-value-param): a callback may change what its caller passed in
void UrlImageLoader::GetImage(std::string inUrl, Object* inTarget, CompleteCallback inCallback)
{
    if (!_isInitialized || !IsAddress(inUrl))
        return;
    // Comes before any answer, because ReturnImagePath serves only those on the list. A caller
    // told "none" below stays on it, and is served if the picture arrives later.
    RegistListener(inUrl, inTarget, inCallback);

    const TaskRun::Scope outlastsTheCaller;
    if (_missingCachePool.contains(inUrl))
        Tell(inCallback, inUrl, {});
    else if (const Texture pooled = _pool.GetTextureFromPool(inUrl))
        ReturnImagePath(inUrl, pooled);
    else if (_db->GetResourceFileName(inUrl, _timeNow))
        AnswerFromStorage(inUrl, inCallback);
    else
        AnswerFromWeb(inUrl, inCallback);
}

// Takes its arguments by value: it goes on after the wait, when those of GetImage may be gone.
Task<> UrlImageLoader::AnswerFromStorage(std::string url, CompleteCallback callback)
{
    if (const Texture stored = co_await GetTextureFromStorage(url))
        Deliver(url, stored);
    else
        AnswerFromWeb(url, callback);
}

void UrlImageLoader::AnswerFromWeb(const std::string& url, const CompleteCallback& callback)
{
    if (!NetworkState::Current().IsOnline() || KeptSilent(url))
        return Tell(callback, url, {});
    RegistDownloadUrl(url);
    _DownloadImage();
}

Task<> UrlImageLoader::Deliver(std::string url, Texture texture)
{
    if (!_arrivals.HasTime())
        co_await Until([this] { return _arrivals.HasTime(); });

    // If the address already has a living texture, that one stays and is the one delivered, so all
    // holders share it.
    _pool.RegistTextureToPool(url, texture);
    _arrivals.Spend([&] { ReturnImagePath(url, _pool.GetTextureFromPool(url)); });
}

// The pool has counted a holder for the delivery itself, so the texture outlasts whatever the callbacks do.
void UrlImageLoader::ReturnImagePath(const std::string& url, const Texture& tex)
{
    _db->RegistResource(url, GetFileNameFromUrl(url), _timeNow);
    bool isHeld = false;
    // The texture is none after DestroyTextureAll.
    while (const auto listener = tex ? TakeListener(url) : std::nullopt)
    {
        // Asked before the callback runs, which could destroy the target or disclaim. Each
        // listener that holds the picture adds one to the pool's count.
        if (listener->HoldsPicture())
        {
            isHeld = true;
            _pool.GetTextureFromPool(url);
        }
        if (listener->target)
            Tell(listener->callback, url, tex);
    }
    // Takes back the delivery's own count. With two holders it went from 1 to 3 and ends at 2. If
    // nobody holds the picture, the return may also sweep the pool.
    if (isHeld)
        _pool.Uncount(url);
    else
        ReturnToPool(url);
}

void UrlImageLoader::RegistListener(const std::string& url, Object* target, const CompleteCallback& callback)
{
    // No target and a destroyed target must stay distinct: the first is never called on delivery
    // but counts as a holder, the second is called but doesn't count.
    CompleteCallbackSet& listener = _listenerList[url].emplace_back(std::nullopt, callback);
    if (target)
        listener.target = target;
}

// They are taken one at a time, so that a callback can still disclaim for those behind it.
std::optional<UrlImageLoader::CompleteCallbackSet> UrlImageLoader::TakeListener(const std::string& url)
{
    const auto waiting = _listenerList.find(url);
    if (waiting == _listenerList.end())
        return std::nullopt;
    CompleteCallbackSet first = std::move(waiting->second.front());
    waiting->second.pop_front();
    // Dropping an emptied list keeps front() above valid for the next call.
    if (waiting->second.empty())
        _listenerList.erase(waiting);
    return first;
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
    // Marks every request of this target for the address. They stay on the list, so their
    // callbacks still run, but they add no holder.
    for (CompleteCallbackSet& listener : waiting->second)
    {
        if (listener.target && listener.target->Get() == &target)
            listener.isDisclaimed = true;
    }
}
}
