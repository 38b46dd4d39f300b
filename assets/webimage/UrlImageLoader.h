#pragma once

#include "assets/webimage/FrameBudget.h"
#include "assets/webimage/TexturePool.h"
#include "platform/scene/Object.h"
#include "platform/time/RunningTime.h"
#include "platform/time/Task.h"

#include <deque>
#include <functional>
#include <list>
#include <memory>
#include <optional>
#include <set>

namespace game
{
class UrlImageDataBase;

// Turns the address of a picture into a texture that all share who show it: from memory, from this
// device's storage, or from the web. Until Init it ignores every request.
class UrlImageLoader
{
public:
    using CompleteCallback = std::function<void(const std::string& url, const platform::Texture& texture)>;

    struct Settings
    {
        std::optional<std::string> localSavePath{};     // If none, the temporary cache folder.
        double localCacheExpiredTime_sec = 604'800'000; // A week in milliseconds, despite its name.
        // An address without a picture rests for one to two of these.
        int missingCacheUpdateMilliSec = 6'000'000;
        int memoryCacheCapacity = 50;
        // Files of so many addresses outlast a start, of those last asked for.
        int imageCacheCapacity = 300;
        int loadMultiImageAtOnce = 10;
    };

    static UrlImageLoader& Instance();
    ~UrlImageLoader();

    // Deletes the files that are too old or too many. Only the first call counts.
    void Init(const Settings& settings);

    // The callback gets the picture at once or later, provided that a target is named; also when that
    // has been destroyed meanwhile. Offline, or for an address that lately had no picture or no answer, it
    // gets none at once, and the picture should it ever arrive. Of a download that fails it hears nothing.
    // Everybody who gets it is a holder, and returns it.
    void GetImage(std::string inUrl, platform::Object* inTarget, CompleteCallback inCallback);
    // The holder no longer shows it.
    void ReturnToPool(const std::string& inUrl);
    // The target still waits for the picture, but won't show it and so won't return it.
    void Disclaim(const std::string& url, const platform::Object& target);
    // Those that are shown are destroyed, too, and draw nothing from now on.
    void DestroyTextureAll() { _pool.DestroyTextureAll(); }

    std::string GetPathFromUrl(const std::string& url) const;
    const TexturePool& Pool() const { return _pool; }

    // ---- Given by the interface, not used by the game
    bool IsLoaderInited() const { return _isInitialized; }

private:
    struct CompleteCallbackSet
    {
        // A request without a target only fills the cache.
        std::optional<platform::Ref<platform::Object>> target;
        CompleteCallback callback;
        bool isDisclaimed = false;

        bool HoldsPicture() const { return !target || (*target && !isDisclaimed); }
    };

    UrlImageLoader();

    // ---- Requests
    platform::Task<> AnswerFromStorage(std::string url, CompleteCallback callback);
    void AnswerFromWeb(const std::string& url, const CompleteCallback& callback);
    platform::Task<> Deliver(std::string url, platform::Texture texture);
    void ReturnImagePath(const std::string& url, const platform::Texture& tex);
    void RegistListener(const std::string& url, platform::Object* target, const CompleteCallback& callback);
    std::optional<CompleteCallbackSet> TakeListener(const std::string& url);

    // ---- Files
    static std::string GetFileNameFromUrl(std::string_view url);
    void CleanResource();
    platform::Task<platform::Texture> GetTextureFromStorage(std::string url) const;
    platform::Task<> Store(const std::string& url, std::string served) const;
    platform::Task<> SaveIndex() const;

    // ---- Downloads
    void RegistDownloadUrl(const std::string& url);
    platform::Task<> _DownloadImage();
    platform::Task<> Download(std::string url);
    bool KeptSilent(const std::string& url) const;
    platform::Task<> _CheckMissingCachePool();

    bool _isInitialized = false;
    std::string _relPath;
    // The time of Init in milliseconds since 1970, the only one that the index is told.
    double _timeNow = 0;
    TexturePool _pool;
    std::unique_ptr<UrlImageDataBase> _db;
    // None of the lists is empty.
    std::unordered_map<std::string, std::list<CompleteCallbackSet>> _listenerList;
    FrameBudget _arrivals{0.003}; // The time in a frame for those who receive new pictures.

    std::deque<std::string> _urlRequestQueue;
    std::set<std::string> _loadingUrls;
    int _loadingImageCountAtOnce = 0;
    int _currentLoadingImageCount = 0;
    std::unordered_map<std::string, platform::RunningTime>
        _missingCachePool; // When each was found to have none.
    int _missingCacheUpdateMilliSec = 0;
    std::unordered_map<std::string, platform::RunningTime> _silentUrls; // When each had kept silent.
};
}
