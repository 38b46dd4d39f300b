#include "assets/webimage/UrlImageLoader.h"

#include "assets/web/WebRequestHelper.h"
#include "platform/device/Log.h"

namespace game
{
using namespace platform;

namespace
{
constexpr int TIMEOUT_MILLISECONDS = 15'000;
constexpr int SLOT_POLL_MILLISECONDS = 33;
}

// Who asks for a picture that is on its way waits for that one.
void UrlImageLoader::RegistDownloadUrl(const std::string& url)
{
    if (!_loadingUrls.contains(url) && std::ranges::find(_urlRequestQueue, url) == _urlRequestQueue.end())
        _urlRequestQueue.push_back(url);
}

// Takes one address off the queue. Each request starts this once, so some of them find the queue empty.
Task<> UrlImageLoader::_DownloadImage()
{
    while (_currentLoadingImageCount >= _loadingImageCountAtOnce)
        co_await Delay(SLOT_POLL_MILLISECONDS);

    ++_currentLoadingImageCount;
    if (!_urlRequestQueue.empty())
    {
        const std::string url = std::move(_urlRequestQueue.front());
        _urlRequestQueue.pop_front();
        _loadingUrls.insert(url);
        try
        {
            co_await Download(url);
        }
        catch (...)
        {
            Log::Exception("UrlImageLoader::_DownloadImage");
        }
        _loadingUrls.erase(url);
    }
    if (--_currentLoadingImageCount == 0 && _urlRequestQueue.empty())
        SaveIndex();
}

Task<> UrlImageLoader::Download(std::string url)
{
    auto response = co_await WebRequestHelper::GetTexture(url, TIMEOUT_MILLISECONDS);
    if (!response)
    {
        if (!response.mayComeLater)
            _missingCachePool.insert_or_assign(url, RunningTime::Now());
        if (response.timedOut)
            _silentUrls.insert_or_assign(url, RunningTime::Now());
        co_return;
    }
    co_await Store(url, std::move(response->text));
    co_await Deliver(url, response->Texture);
}

// Those whose server keeps silent would else take all places again at each visit of their list.
bool UrlImageLoader::KeptSilent(const std::string& url) const
{
    constexpr double REST_SECONDS = 60;
    const auto found = _silentUrls.find(url);
    return found != _silentUrls.end() && found->second.Age().TotalSeconds() < REST_SECONDS;
}

Task<> UrlImageLoader::_CheckMissingCachePool()
{
    while (true)
    {
        co_await Delay(_missingCacheUpdateMilliSec);
        std::erase_if(_missingCachePool, [this](const auto& failed)
                      { return failed.second.Age().TotalMilliseconds() > _missingCacheUpdateMilliSec; });
    }
}
}
