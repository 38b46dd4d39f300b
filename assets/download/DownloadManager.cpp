/*
 * Drives a single downloader and repeats its attempts while they fail for the network's sake. The
 * downloader's events write into an Attempt, which the main thread reads once a frame.
 * StartDownload swaps in a new Attempt each time, and the handlers hold on to their own, so an
 * event of a cancelled download still finds valid memory.
 */
#include "assets/download/DownloadManager.h"

#include "native/NetworkHelper.h"
#include "platform/device/Log.h"
#include "platform/net/HttpRequest.h"
#include "platform/scene/Global.h"

namespace game
{
namespace
{
constexpr int FIRST_PAUSE = 500; // milliseconds
constexpr double PATIENCE = platform::HttpRequest::STALL_SECONDS;
}

DownloadManager& DownloadManager::Instance()
{
    static platform::Global<DownloadManager> instance;
    return *instance;
}

void DownloadManager::StartDownload(const std::string& url, const std::string& path,
                                    const std::string& fileName)
{
    Clear();
    _downloader.emplace(url, path, fileName);
    _downloader->OnComplete().Add([attempt = _attempt](const auto& event)
                                  { Downloader_OnComplete(*attempt, event); });
    _downloader->ProgressChangedEvent().Add(
        [attempt = _attempt](const auto& event)
        {
            attempt->totalBytes = event.TotalBytes;
            attempt->downloadedBytes = event.Bytes;
        });
    _downloader->StartDownloadAsync();
}

void DownloadManager::Downloader_OnComplete(Attempt& attempt,
                                            const ResumableDownloader::OnCompleteEvent& event)
{
    if (!event.Success())
        platform::Log::Error(event.ToString());
    // The order matters: isDone allows the main thread to read `complete`, so it may be set only
    // when the event is fully stored.
    attempt.complete = event;
    attempt.isDone = true;
}

platform::Routine DownloadManager::Co_Download(std::string url, std::string path, std::string fileName,
                                               std::function<void()> onFrame)
{
    int64_t furthest = 0;
    int pause = FIRST_PAUSE;
    double patienceEnd = platform::Time::UnscaledNow() + PATIENCE;
    for (;;)
    {
        StartDownload(url, path, fileName);
        while (!IsDone())
        {
            onFrame();
            co_await platform::NextFrame();
        }
        // Success and errors of other kinds both end here; repeating would not help the latter.
        if (!IsNetworkError())
            co_return;
        onFrame(); // Shows how far this attempt has come.

        // Progress or a lost connection starts the patience and the pauses anew. The end is set
        // after the wait, so that time without a network isn't counted against the server.
        if (DownloadedBytes() > furthest || !NetworkHelper::IsOnline()) // Only the line is bad.
        {
            furthest = std::max(furthest, DownloadedBytes());
            pause = FIRST_PAUSE;
            co_await NetworkHelper::Co_WaitForOnline();
            patienceEnd = platform::Time::UnscaledNow() + PATIENCE;
        }
        else if (platform::Time::UnscaledNow() >= patienceEnd)
            co_return;
        co_await platform::Delay(pause);
        // Online and without progress, attempts that fail at once start at about 0, 0.5, 1.5, 3.5,
        // 7.5 and 15.5 seconds; the sixth finds a patience of 15 seconds used up and is the last.
        pause *= 2;
    }
}

void DownloadManager::Clear()
{
    if (_downloader)
        _downloader->CancelDownload();
    _downloader.reset();
    _attempt = std::make_shared<Attempt>();
}
}
