#pragma once

#include "assets/webimage/index/UrlImageDataBase.h"
#include "platform/draw/pictures/Image.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/time/Task.h"

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

namespace game::CrossPromotion
{
// The pictures of promotions by their addresses: from memory, from this device's storage, or from the
// web, one download at a time. Until Init it ignores every request.
//
// A picture that is still shown lives on when the memory is tidied up; the counts only tell which ones
// are worth keeping there.
class UrlImageLoader
{
public:
    // Never called for a picture that can't be had.
    using CompleteCallback = std::function<void(const std::string& url, const platform::Texture& texture)>;

    struct Settings
    {
        std::optional<std::string> localSavePath{}; // none: a folder of its own in the temporary cache
        platform::Image mask{};                     // Its alpha is put on small pictures of that size.
        platform::Texture defaultTexture{}; // Stands in for an awaited picture, if the caller wants that.
        double localCacheExpiredTime_sec = 604'800'000; // In milliseconds, despite its name: a week.
        int memoryCacheCapacity = 150;
        int imageCacheCapacity = 350; // The addresses last asked for, whose files outlast a start.
    };

    static UrlImageLoader& it();

    // Deletes the files that are too old or too many. Only the first call counts.
    void Init(Settings settings);

    // The callback comes at once if the picture is on this device, else when it has come. Whoever gets a
    // picture returns it.
    void GetImage(const std::string& inUrl, CompleteCallback callback, bool returnDefaultTex = false);
    void ReturnToPool(const std::string& inUrl);

    std::string GetPathFromUrl(std::string_view url) const;
    int References(const std::string& url) const;

    platform::Texture defaultTex;
    platform::Sprite defaultSp;

private:
    struct Pooled
    {
        platform::Texture texture;
        int references = 0;
    };

    // ---- In memory
    platform::Texture GetTextureFromPool(const std::string& url);
    void RegistTextureToPool(const std::string& url, platform::Texture texture);
    void CheckCachePool();
    void ReturnImagePath(const std::string& url, const platform::Texture& texture);

    // ---- Files
    static std::string GetFileNameFromUrl(std::string_view url);
    void CleanResource();
    platform::Texture GetTextureFromStorage(const std::string& url);
    platform::Task<bool> Store(std::string url, platform::Image image);
    platform::Task<> SaveIndex();

    // ---- Downloads
    void RegistDownloadUrl(const std::string& url);
    void DownloadNext();
    platform::Task<> Co_NextDownload(std::string url);
    platform::Task<> Download(const std::string& url);
    void ApplyMask(platform::Image& image) const;

    std::unordered_map<std::string, Pooled> _memoryCachePool;
    std::unordered_map<std::string, std::vector<CompleteCallback>> _listenerList;
    std::deque<std::string> _urlRequestQueue;
    std::unique_ptr<UrlImageDataBase> _db; // None before Init.
    std::string _relPath;
    platform::Image _mask;
    double _timeNow = 0; // The time of Init, in milliseconds since 1970: the only one that the index is told.
    int _memoryCacheCapacity = 0;
    bool _isDownloading = false;
    bool _isIndexDue = false;
};
}
