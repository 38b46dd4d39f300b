/*
 * Builds requests on top of one another: each maker starts from Get, directly or through the other
 * Post, and then sets what makes its own kind different.
 */
#include "platform/net/HttpRequest.h"

namespace platform
{
HttpRequest HttpRequest::Get(std::string url, std::chrono::milliseconds timeout)
{
    HttpRequest request;
    request.url = std::move(url);
    request.timeout = timeout;
    return request;
}

HttpRequest HttpRequest::GetPackaged(std::string url, std::chrono::milliseconds timeout)
{
    HttpRequest request = Get(std::move(url), timeout);
    request.readsFiles = true;
    return request;
}

HttpRequest HttpRequest::Post(std::string url, const HttpForm& form, std::chrono::milliseconds timeout)
{
    HttpRequest request = Post(std::move(url), EncodeForm(form), "application/x-www-form-urlencoded");
    // Set afterwards, since the Post for a plain body takes no timeout and leaves the default of
    // Get.
    request.timeout = timeout;
    return request;
}

HttpRequest HttpRequest::Post(std::string url, std::string body, std::string contentType)
{
    HttpRequest request = Get(std::move(url));
    request.method = "POST";
    request.headers.Add("Content-Type", std::move(contentType));
    request.body = std::move(body);
    return request;
}
}
