// One download after the other, and the mask that small pictures get.
#include "platform/device/Log.h"
#include "platform/net/HttpClient.h"
#include "platform/time/Background.h"
#include "platform/time/TaskRun.h"
#include "xpromo/images/UrlImageLoader.h"

namespace game::CrossPromotion
{
using namespace platform;

namespace
{
constexpr std::chrono::seconds PICTURE_TIMEOUT{15};
constexpr int LARGEST_MASKED_WIDTH = 199;
constexpr int NOT_FOUND = 404;
}

void UrlImageLoader::RegistDownloadUrl(const std::string& url)
{
    // An address waits in the queue once, however many ask for it, because the callbacks are kept
    // apart from it in `_listenerList`.
    if (std::ranges::find(_urlRequestQueue, url) == _urlRequestQueue.end())
        _urlRequestQueue.push_back(url);
}

void UrlImageLoader::DownloadNext()
{
    // Runs after each request and again after each finished download. While one is under way it
    // returns, and the queued address is taken up when that one ends.
    if (_isDownloading || _urlRequestQueue.empty())
        return;
    std::string url = std::move(_urlRequestQueue.front());
    _urlRequestQueue.pop_front();
    _isDownloading = true;
    const TaskRun::Scope outlastsTheCaller;
    Co_NextDownload(std::move(url));
}

Task<> UrlImageLoader::Co_NextDownload(std::string url)
{
    try
    {
        co_await Download(url);
    }
    catch (...)
    {
        // A failed download must not leave this coroutine, else the flag below would stay set and
        // no queued address would be fetched any more.
        Log::Exception("UrlImageLoader::Co_NextDownload");
    }
    _isDownloading = false;
    DownloadNext();
}

// Those who wait for a picture that doesn't come are served by the next download of its address.
Task<> UrlImageLoader::Download(const std::string& url)
{
    HttpRequest request = HttpRequest::Get(url, PICTURE_TIMEOUT);
    request.timeoutByFrames = true;
    request.bodyLimit = Image::WEB_BYTES;
    HttpAnswer answer = co_await HttpClient::Send(std::move(request));
    if (!answer.IsSuccess())
    {
        if (answer.status == NOT_FOUND && defaultTex)
            co_await Store(url, defaultTex.Read());
        co_return;
    }
    Image image = co_await Background::Run([file = std::move(answer.body)]
                                           { return Image::Decode(file, Image::WEB_PIXELS); });
    if (image.IsEmpty())
        co_return;
    if (image.width <= LARGEST_MASKED_WIDTH)
        ApplyMask(image);

    // A picture that could not be written is still delivered from memory; only the index isn't
    // told of it.
    const bool isStored = co_await Store(url, image);
    if (isStored)
        _db->RegistResource(url, GetFileNameFromUrl(url), _timeNow);
    // The pool entry begins with no reference; fetching it again in the next line counts the one
    // for this delivery.
    RegistTextureToPool(url, Texture(std::move(image)));
    ReturnImagePath(url, GetTextureFromPool(url));
}

void UrlImageLoader::ApplyMask(Image& image) const
{
    // The mask fits only pictures with just as many pixel bytes; others keep their own alpha.
    if (_mask.pixels.size() != image.pixels.size())
        return;
    constexpr size_t CHANNELS = 4;
    // Touches bytes 3, 7, 11 and so on, and leaves the colours between them alone.
    for (size_t alpha = CHANNELS - 1; alpha < image.pixels.size(); alpha += CHANNELS)
        image.pixels[alpha] = _mask.pixels[alpha];
}
}
