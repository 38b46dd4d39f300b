#pragma once

#include "assets/download/ResumableDownloader.h"
#include "platform/time/Routine.h"

#include <atomic>

namespace game
{
// Runs one download at a time, and keeps how far it is for the main thread to look at.
class DownloadManager
{
public:
    static DownloadManager& Instance();
    ~DownloadManager() { Clear(); }

    // Starts one attempt, which takes the place of one that still runs.
    void StartDownload(const std::string& url, const std::string& path, const std::string& fileName);
    // Attempts until one ends without a network error; IsSuccess tells how. Between them it waits for
    // the network, or pauses for longer each time; a server that gives nothing for a quarter of a minute
    // is given up. `onFrame` is called while an attempt runs.
    platform::Routine Co_Download(std::string url, std::string path, std::string fileName,
                                  std::function<void()> onFrame);
    void Clear();

    int64_t DownloadedBytes() const { return _attempt->downloadedBytes; }
    bool IsDone() const { return _attempt->isDone; }
    bool IsSuccess() const { return IsDone() && _attempt->complete.Success(); }
    bool IsNetworkError() const
    {
        return IsDone() && !IsSuccess() && _attempt->complete.exception->isWebError;
    }

    // ---- Given by the interface, not used by the game
    int64_t TotalBytes() const { return _attempt->totalBytes; }

private:
    // Written by the network's thread. Each attempt has its own, so a late event changes nothing.
    struct Attempt
    {
        std::atomic<int64_t> downloadedBytes = 0;
        std::atomic<int64_t> totalBytes = 0;
        ResumableDownloader::OnCompleteEvent complete;
        std::atomic<bool> isDone = false; // From then on `complete` may be read.
    };

    static void Downloader_OnComplete(Attempt& attempt, const ResumableDownloader::OnCompleteEvent& event);

    std::optional<ResumableDownloader> _downloader;
    std::shared_ptr<Attempt> _attempt = std::make_shared<Attempt>();
};
}
