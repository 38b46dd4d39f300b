#pragma once

#include "assets/download/SharedEvent.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace game
{
// One attempt to fetch a file. The bytes gather in a temporary file beside it, which a later attempt goes
// on with, and which takes the file's name only when it is whole.
//
// It is started and canceled on the main thread. Both events come on the network's thread, so handlers
// only store what they are told; an end that needs no request is told inside StartDownloadAsync.
class ResumableDownloader
{
public:
    static constexpr std::string_view TEMPORARY_NAME = "_temp";

    struct Failure
    {
        std::string message;
        // The connection or the server has failed, and another attempt may do better.
        bool isWebError = false;
    };
    struct OnCompleteEvent
    {
        std::string FileName;
        std::optional<Failure> exception;

        bool Success() const { return !exception; }
        std::string ToString() const;
    };
    struct OnProgressChangedEvent
    {
        int64_t Bytes = 0;      // Those of earlier attempts count, too.
        int64_t TotalBytes = 0; // Less than Bytes where the server doesn't tell.
    };
    using CompleteEvent = SharedEvent<OnCompleteEvent>;
    using DownloadProgressChanged = SharedEvent<OnProgressChangedEvent>;

    // `path` is a folder that exists.
    ResumableDownloader(std::string url, const std::string& path, const std::string& fileName);

    CompleteEvent& OnComplete(); // The temporary file is closed by then.
    DownloadProgressChanged& ProgressChangedEvent();

    void StartDownloadAsync();
    // Ends it while it runs, and nobody is told. Letting go of the downloader doesn't end it.
    void CancelDownload();

    // ---- Given by the interface, not used by the game
    const std::string& TempPath() const;

private:
    class Transfer;
    std::shared_ptr<Transfer> _transfer;
};
}
