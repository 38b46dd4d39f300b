#pragma once

#include "platform/net/HttpRequest.h"

#include <atomic>
#include <curl/curl.h>

namespace platform
{
// One request on its way through libcurl, on the worker's thread.
class HttpTransfer
{
public:
    HttpTransfer(HttpRequest request, std::shared_ptr<std::atomic<int64_t>> arrivals);
    ~HttpTransfer();
    HttpTransfer(const HttpTransfer&) = delete;
    HttpTransfer& operator=(const HttpTransfer&) = delete;

    CURL* Handle() const { return _handle; }
    // One of the two ends it, and tells the sink.
    HttpAnswer Finish(CURLcode result);
    HttpAnswer Fail(std::string error);

private:
    static size_t TakeHeader(char* bytes, size_t, size_t size, HttpTransfer* transfer);
    static size_t TakeBody(char* bytes, size_t, size_t size, HttpTransfer* transfer);

    void SetMethod();
    void SetHeaders();
    void SetLimits();
    void ReadHeader(std::string_view line);
    void ReadBody(std::string_view bytes);
    void BeginBody();
    void PassPiece();
    HttpAnswer End();
    template <class Call>
    bool Guard(Call call); // False if the call threw.

    HttpRequest _request;
    const std::shared_ptr<std::atomic<int64_t>> _arrivals;
    HttpAnswer _answer;
    std::string _statusLine;
    CURL* _handle;
    curl_slist* _headers = nullptr;
    char _errorText[CURL_ERROR_SIZE] = "";
    bool _bodyBegan = false;
    bool _passesBody = false; // The body goes on to the sink.
};
}
