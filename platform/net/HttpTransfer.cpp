/*
 * Carries one request through libcurl and gathers what comes back into an HttpAnswer. The
 * constructor sets up the easy handle; libcurl then calls TakeHeader and TakeBody, which pass the
 * bytes on to ReadHeader and ReadBody under Guard. The body collects in `_answer.body`, either
 * whole or as the piece that waits for the sink. Finish or Fail closes the transfer; both go
 * through End, which moves the answer out, so just one of them may be called, and once.
 */
#include "platform/net/HttpTransfer.h"

#include "platform/data/Text.h"
#include "platform/device/Log.h"
#include "platform/net/Url.h"

#include <stdexcept>

namespace platform
{
namespace
{
constexpr long CONNECT_SECONDS = 15;
constexpr long MOST_REDIRECTIONS = 30;
constexpr int OK = 200;
constexpr int FIRST_REDIRECTION = 300;
constexpr int NOT_MODIFIED = 304;

// A redirection that could be followed is never the last answer.
bool IsError(int status)
{
    return status >= FIRST_REDIRECTION && status != NOT_MODIFIED;
}
}

// libcurl keeps pointers to this object, to `_errorText` and to the request's body, so the object
// must stay where it is until the handle is cleaned up.
HttpTransfer::HttpTransfer(HttpRequest request, std::shared_ptr<std::atomic<int64_t>> arrivals)
    : _request(std::move(request)), _arrivals(std::move(arrivals)), _handle(curl_easy_init())
{
    curl_easy_setopt(_handle, CURLOPT_URL, _request.url.c_str());
    curl_easy_setopt(_handle, CURLOPT_PROTOCOLS_STR, _request.readsFiles ? "https,http,file" : "https,http");
    curl_easy_setopt(_handle, CURLOPT_FOLLOWLOCATION, 1L);
    // A server can't redirect to plain http or to a file, even if the first address was allowed to
    // be one.
    curl_easy_setopt(_handle, CURLOPT_REDIR_PROTOCOLS_STR, "https");
    curl_easy_setopt(_handle, CURLOPT_MAXREDIRS, MOST_REDIRECTIONS);
    curl_easy_setopt(_handle, CURLOPT_NOPROXY, "localhost,127.0.0.0/8,::1");
    curl_easy_setopt(_handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(_handle, CURLOPT_ERRORBUFFER, _errorText);
    if (!_request.range.empty())
        curl_easy_setopt(_handle, CURLOPT_RANGE, _request.range.c_str());
    SetMethod();
    SetHeaders();
    SetLimits();

    curl_easy_setopt(_handle, CURLOPT_HEADERFUNCTION, &TakeHeader);
    curl_easy_setopt(_handle, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(_handle, CURLOPT_WRITEFUNCTION, &TakeBody);
    curl_easy_setopt(_handle, CURLOPT_WRITEDATA, this);
}

HttpTransfer::~HttpTransfer()
{
    // The handle still refers to the header list, so the list is freed after it.
    curl_easy_cleanup(_handle);
    curl_slist_free_all(_headers);
}

void HttpTransfer::SetMethod()
{
    if (_request.method == "GET")
        return;
    if (_request.method == "POST")
        curl_easy_setopt(_handle, CURLOPT_POST, 1L);
    else
        curl_easy_setopt(_handle, CURLOPT_CUSTOMREQUEST, _request.method.c_str());
    // The size is given because the body may hold zero bytes. POSTFIELDS doesn't copy: libcurl
    // reads from `_request.body` while it sends.
    curl_easy_setopt(_handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_request.body.size()));
    curl_easy_setopt(_handle, CURLOPT_POSTFIELDS, _request.body.c_str());
}

void HttpTransfer::SetHeaders()
{
    _headers = curl_slist_append(_headers, "Expect:"); // Long bodies go out without asking first.
    for (const auto& [name, value] : _request.headers)
    {
        // libcurl takes "Name:" without a value as an order to leave the header out; "Name;" sends
        // it empty.
        std::string line = value.empty() ? name + ';' : name + ": " + value;
        // Line ends would begin another header.
        std::erase_if(line, [](char c) { return c == '\r' || c == '\n'; });
        _headers = curl_slist_append(_headers, line.c_str());
    }
    curl_easy_setopt(_handle, CURLOPT_HTTPHEADER, _headers);
}

void HttpTransfer::SetLimits()
{
    curl_easy_setopt(_handle, CURLOPT_CONNECTTIMEOUT, CONNECT_SECONDS);
    curl_easy_setopt(_handle, CURLOPT_QUICK_EXIT,
                     1L); // A canceled look-up of a name doesn't hold up the others.
    // Neither a total limit nor a stall limit is set then; the time to connect stays limited.
    if (_request.timeoutByFrames)
        return;
    if (_request.timeout.count() > 0)
    {
        curl_easy_setopt(_handle, CURLOPT_TIMEOUT_MS, static_cast<long>(_request.timeout.count()));
        return;
    }
    // Less than one byte a second for 15 seconds ends the transfer as CURLE_OPERATION_TIMEDOUT, so
    // `timedOut` is set for a stall too.
    curl_easy_setopt(_handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(_handle, CURLOPT_LOW_SPEED_TIME, static_cast<long>(HttpRequest::STALL_SECONDS));
}

// Exceptions must not travel through libcurl's C code. The callbacks turn a false into a count of
// 0, which makes libcurl break off; the text stays in `_answer.error` for Finish.
template <class Call>
bool HttpTransfer::Guard(Call call)
{
    try
    {
        call();
        return true;
    }
    catch (const std::exception& error)
    {
        _answer.error = error.what();
    }
    catch (...)
    {
        _answer.error = "Unknown error while reading";
    }
    return false;
}

size_t HttpTransfer::TakeHeader(char* bytes, size_t, size_t size, HttpTransfer* transfer)
{
    ++*transfer->_arrivals;
    return transfer->Guard([&] { transfer->ReadHeader({bytes, size}); }) ? size : 0;
}

size_t HttpTransfer::TakeBody(char* bytes, size_t, size_t size, HttpTransfer* transfer)
{
    ++*transfer->_arrivals;
    return transfer->Guard([&] { transfer->ReadBody({bytes, size}); }) ? size : 0;
}

void HttpTransfer::ReadHeader(std::string_view line)
{
    if (line.starts_with("HTTP/")) // Redirections have such a line too.
    {
        // Starts afresh, so that the headers of the last answer alone remain.
        _answer.headers = {};
        _statusLine = Trim(line);
        return;
    }
    const size_t colon = line.find(':');
    if (colon != std::string_view::npos)
        _answer.headers.Add(std::string(line.substr(0, colon)), std::string(Trim(line.substr(colon + 1))));
}

void HttpTransfer::BeginBody()
{
    if (std::exchange(_bodyBegan, true))
        return;
    long status = 0;
    curl_easy_getinfo(_handle, CURLINFO_RESPONSE_CODE, &status);
    curl_off_t length = -1;
    curl_easy_getinfo(_handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    // Files have no status and report 0.
    _answer.status = status == 0 ? OK : static_cast<int>(status);
    _answer.length = length;
    _passesBody = _request.sink && !IsError(_answer.status);
    if (_passesBody)
        _request.sink->OnBegin(_answer);
}

void HttpTransfer::ReadBody(std::string_view bytes)
{
    BeginBody();
    if (!_passesBody && _answer.body.size() + bytes.size() > _request.bodyLimit)
        throw std::length_error("The answer is longer than " + std::to_string(_request.bodyLimit) + " bytes");
    // With 60000 bytes held and 16000 arriving, 5536 fill the piece up to 65536, and 10464 stay
    // for the next.
    while (_passesBody && _answer.body.size() + bytes.size() >= HttpSink::PIECE_SIZE)
    {
        const size_t room = HttpSink::PIECE_SIZE - _answer.body.size();
        _answer.body += bytes.substr(0, room);
        bytes.remove_prefix(room);
        PassPiece();
    }
    _answer.body += bytes;
}

void HttpTransfer::PassPiece()
{
    // Emptied before the call: if OnPiece throws, Finish finds nothing to pass a second time.
    const std::string piece = std::exchange(_answer.body, {});
    if (!piece.empty())
        _request.sink->OnPiece(piece);
}

HttpAnswer HttpTransfer::Finish(CURLcode result)
{
    Guard(
        [&]
        {
            if (result == CURLE_OK)
                BeginBody(); // There may have been no body.
            if (_passesBody)
                PassPiece();
        });
    // An error from Guard comes first, as libcurl would only report a failed write.
    if (result != CURLE_OK && _answer.error.empty())
        _answer.error = *_errorText ? _errorText : curl_easy_strerror(result);
    _answer.timedOut = result == CURLE_OPERATION_TIMEDOUT;

    if (!_answer.error.empty())
        _answer.body.clear();
    else if (IsError(_answer.status))
    {
        _answer.outcome = HttpOutcome::ERROR_STATUS;
        _answer.error = _statusLine;
    }
    else
        _answer.outcome = HttpOutcome::ANSWER;
    return End();
}

HttpAnswer HttpTransfer::Fail(std::string error)
{
    _answer.error = std::move(error);
    _answer.body.clear();
    return End();
}

HttpAnswer HttpTransfer::End()
{
    try
    {
        if (_request.sink)
            _request.sink->OnEnd(_answer);
    }
    catch (...)
    {
        Log::Exception("HttpSink::OnEnd");
    }
    return std::move(_answer);
}
}
