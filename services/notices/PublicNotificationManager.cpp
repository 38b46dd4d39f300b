/*
 * Fetches notice data and pictures with a GET request for the session's single manager. An answer
 * reaches the caller only through the body reference, which must therefore outlive the routine.
 */
#include "services/notices/PublicNotificationManager.h"

#include "framework/core/behaviours/Singletons.h"
#include "platform/device/Log.h"
#include "platform/net/HttpClient.h"

namespace game
{
PublicNotificationManager& PublicNotificationManager::instance()
{
    return QelSingletonManager::Get<PublicNotificationManager, platform::Lifespan::SESSION>();
}

platform::Routine PublicNotificationManager::CoDownloadData(std::optional<std::string>& body, std::string url,
                                                            int timeoutSeconds,
                                                            QELYAD::EWebRequestHeaderType type)
{
    auto request = platform::HttpRequest::Get(std::move(url), std::chrono::seconds(timeoutSeconds));
    // UNKNOWN sends no such header; whatever else isn't JSON goes out as "image".
    if (type != QELYAD::EWebRequestHeaderType::UNKNOWN)
        request.headers.Add("Content-Type",
                            type == QELYAD::EWebRequestHeaderType::JSON ? "application/json" : "image");
    platform::HttpAnswer answer = co_await platform::HttpClient::Send(std::move(request));
    if (answer.IsSuccess())
    {
        body = std::move(answer.body);
        co_return;
    }
    // On failure body keeps what it held, so a caller that passes it empty can tell failure from
    // success.
    platform::Log::Error(answer.error);
    platform::Log::Error("[PublicNotificationManager::CoDownloadData] [Error] " + answer.error);
}
}
