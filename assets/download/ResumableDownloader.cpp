/*
 * Transfer does the work, and ResumableDownloader is a thin handle to it. Start either completes
 * at once or sends a request for what the temporary file lacks; the client then calls OnBegin,
 * OnPiece and OnEnd on the network's thread. If the temporary file turns out to be useless, the
 * request ends quietly and a second one fetches everything. _isRunning settles who ends a
 * transfer: Cancel and OnEnd both swap it to false, and only the one that finds it true goes on.
 */
#include "assets/download/ResumableDownloader.h"

#include "assets/download/FileNames.h"
#include "assets/download/PartialFile.h"
#include "platform/data/Files.h"
#include "platform/data/Format.h"
#include "platform/data/Numbers.h"
#include "platform/net/HttpClient.h"

#include <atomic>

namespace game
{
using platform::Format;
using platform::HttpAnswer;

namespace
{
constexpr int WHOLE = 200;
constexpr int PART = 206;
constexpr int RANGE_REFUSED = 416;
constexpr const char* SHORT_BODY = " 파일이 정상적으로 다운 받아지지 않았음.";

// "bytes 1000-4999/5000", where a star may stand for the total.
struct ContentRange
{
    // For "bytes 1000-4999/5000" the start is cut from between the space and the dash, giving
    // 1000, and the total from behind the slash, giving 5000. In an empty text find gives npos,
    // which wraps to 0 with the 1 added, so both numbers are read from an empty text and no
    // position is out of range.
    explicit ContentRange(const HttpAnswer& head)
    {
        const std::string text = head.headers.Get("Content-Range");
        const size_t begin = text.find(' ') + 1;
        first = platform::ParseNumber<int64_t>(text.substr(begin, text.find('-') - begin));
        total = platform::ParseNumber<int64_t>(text.substr(text.find('/') + 1));
    }

    std::optional<int64_t> first;
    std::optional<int64_t> total;
};
}

// While a request is under way only the network's thread touches the file and the counts.
class ResumableDownloader::Transfer final : public platform::HttpSink,
                                            public std::enable_shared_from_this<Transfer>
{
public:
    // Folder "cache" and name "a.bundle" give "cache/a.bundle_temp" while it grows and
    // "cache/a.bundle" at the end. Nothing touches the disk yet.
    Transfer(std::string url, const std::string& path, const std::string& fileName)
        : file(path + '/' + fileName + std::string(TEMPORARY_NAME)),
          _url(std::move(url)),
          _fileName(fileName),
          _fullPath(path + '/' + fileName)
    {
    }

    // The name is checked before any path made from it is used. A file that already has its final
    // name counts as success without a request.
    void Start()
    {
        if (!FileNames::IsPlain(_fileName))
            return Complete(Failure{"This is no name for a file."});
        if (platform::Files::Exists(_fullPath))
            return Complete({});
        // This must precede the request, since OnDisk refuses to work while the flag is false.
        _isRunning = true;
        // An empty temporary file still asks for a range, "0-"; without a file the request has
        // none.
        Request(platform::Files::Exists(file.Path()) ? std::optional(file.Length()) : std::nullopt);
    }

    void Cancel()
    {
        // If OnEnd was faster, the flag is already false and the result stands.
        if (!_isRunning.exchange(false))
            return;
        // A piece that has passed OnDisk may still raise its progress, so the handlers go before
        // the call is canceled.
        completed.Clear();
        progressed.Clear();
        _call.Cancel();
    }

    CompleteEvent completed;
    DownloadProgressChanged progressed;
    PartialFile file;

private:
    // Sets the state for one request. From 1000, the range is "1000-" and the count starts at
    // 1000, which OnBegin compares with the answer. The sink and the callback both hold this
    // object, so it lives on while the request runs. The second request has no range, and
    // _startsOver needs one, so there is never a third.
    void Request(std::optional<int64_t> from)
    {
        _bytesDownloaded = from.value_or(0);
        _isAskingForRest = from.has_value();
        _startsOver = false;
        _failure.reset();

        platform::HttpRequest request = platform::HttpRequest::Get(_url);
        request.range = from ? Format("{0}-", *from) : "";
        request.sink = shared_from_this();
        _call = platform::HttpClient::Send(std::move(request),
                                           [self = shared_from_this()](const HttpAnswer&)
                                           {
                                               if (self->_isRunning && self->_startsOver)
                                                   self->Request(std::nullopt);
                                           });
    }

    // Decides whether the answer fits the file before a byte is written. A 200 brings everything,
    // so the count returns to 0 and Open empties the file. A 206 must start exactly at the count,
    // and a missing start counts as a mismatch. The throw ends the request; if a rest was asked
    // for, it leads to a fresh start and not to a failure.
    void OnBegin(const HttpAnswer& head) override
    {
        const ContentRange range(head);
        if (head.status == WHOLE) // A server that ignores ranges answers so, too.
            _bytesDownloaded = 0;
        else if (head.status != PART || range.first != _bytesDownloaded || file.Length() < _bytesDownloaded)
        {
            _startsOver = _isAskingForRest;
            throw std::runtime_error(
                Format("The answer {0} doesn't go on where the file ends.", head.status));
        }
        // Without a stated total, 1000 kept bytes and an answer of 4000 make 5000.
        _totalBytesToDownload = range.total.value_or(_bytesDownloaded + head.length);
        OnDisk([&] { file.Open(_bytesDownloaded); });
    }

    void OnPiece(std::string_view bytes) override
    {
        // Written before it is counted, so the count never runs ahead of the file.
        OnDisk([&] { file.Append(bytes); });
        _bytesDownloaded += std::ssize(bytes);
        progressed.Raise({_bytesDownloaded, _totalBytesToDownload});
    }

    void OnEnd(const HttpAnswer& answer) override
    {
        // A temporary file that is whole gets this answer.
        if (answer.status == RANGE_REFUSED && _isAskingForRest)
            _startsOver = true;
        // A failure that OnDisk has noted is kept, as it names the real cause.
        if (_isRunning && !_startsOver && !_failure)
            _failure = Finish(answer);
        // Finish has to come first because MoveTo needs the open handle. Closing comes before
        // Complete and before a second request, which opens the file anew.
        file.Close();
        if (!_startsOver && _isRunning.exchange(false))
            Complete(_failure);
    }

    std::optional<Failure> Finish(const HttpAnswer& answer)
    {
        // The total is still 0 if OnBegin never accepted an answer, so a failed connection passes
        // this test and is reported by its status below.
        if (_bytesDownloaded < _totalBytesToDownload)
            return Failure{SHORT_BODY, true};
        if (answer.status == 0)
            return Failure{
                Format("WebRequest.Create - Responce == null\n url : {0}\n{1}", _url, answer.error), true};
        if (!answer.IsSuccess())
            return Failure{answer.error + "\n url : " + _url, true};
        try
        {
            file.MoveTo(_fullPath);
            return std::nullopt;
        }
        catch (const platform::FileError& error)
        {
            // isWebError stays false here: another attempt at the network wouldn't help a disk
            // that refuses.
            return Failure{error.what()};
        }
    }

    // What is thrown here ends the request. Once canceled, the file may be the next attempt's.
    template <class Step>
    void OnDisk(Step step)
    {
        if (!_isRunning)
            throw std::runtime_error("Canceled");
        try
        {
            step();
        }
        catch (const platform::FileError& error)
        {
            // Noted before the exception goes on to the client, so that OnEnd can report the
            // disk's reason.
            _failure = Failure{error.what()};
            throw;
        }
    }

    void Complete(std::optional<Failure> failure) const { completed.Raise({_fileName, std::move(failure)}); }

    const std::string _url;
    const std::string _fileName;
    const std::string _fullPath;
    platform::HttpCall _call;
    // Both threads read and change it, hence the atomic.
    std::atomic<bool> _isRunning = false;
    int64_t _bytesDownloaded = 0;
    int64_t _totalBytesToDownload = 0;
    bool _isAskingForRest = false;
    // The temporary file is of no use, and a second request fetches all.
    bool _startsOver = false;
    std::optional<Failure> _failure;
};

std::string ResumableDownloader::OnCompleteEvent::ToString() const
{
    return Format("{0} - {1}", FileName, exception ? exception->message : "");
}

// Transfer has to be held by a shared_ptr, as Request calls shared_from_this.
ResumableDownloader::ResumableDownloader(std::string url, const std::string& path,
                                         const std::string& fileName)
    : _transfer(std::make_shared<Transfer>(std::move(url), path, fileName))
{
}

ResumableDownloader::CompleteEvent& ResumableDownloader::OnComplete()
{
    return _transfer->completed;
}

ResumableDownloader::DownloadProgressChanged& ResumableDownloader::ProgressChangedEvent()
{
    return _transfer->progressed;
}

const std::string& ResumableDownloader::TempPath() const
{
    return _transfer->file.Path();
}

// Handlers must be added before this call, or they miss an end that comes at once.
void ResumableDownloader::StartDownloadAsync()
{
    _transfer->Start();
}

void ResumableDownloader::CancelDownload()
{
    _transfer->Cancel();
}
}
