#include "assets/web/WebRequestHelper.h"

#include "platform/net/HttpClient.h"

namespace game
{
using platform::HttpRequest;
using Response = std::optional<WebRequestHelper::ResponseData>;

namespace
{
platform::Task<Response> Fetch(HttpRequest request)
{
    platform::HttpAnswer answer = co_await platform::HttpClient::Send(std::move(request));
    if (!answer.IsSuccess())
        co_return std::nullopt;
    co_return WebRequestHelper::ResponseData{std::move(answer.body)};
}
}

platform::Task<Response> WebRequestHelper::GetData(std::string url, int timeoutMilliseconds)
{
    return Fetch(HttpRequest::Get(std::move(url), std::chrono::milliseconds(timeoutMilliseconds)));
}

platform::Task<Response> WebRequestHelper::GetPackagedData(std::string url, int timeoutMilliseconds)
{
    return Fetch(HttpRequest::GetPackaged(std::move(url), std::chrono::milliseconds(timeoutMilliseconds)));
}
}
