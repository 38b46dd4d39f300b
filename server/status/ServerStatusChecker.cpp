/*
 * Fetches the skip list and answers, for this app and device, which services are off. InitAsync
 * downloads and parses the file, and only then replaces the rules and the asker's data, so a
 * failure leaves the earlier state whole. IsSkip completes the stored asker with the current
 * country and the given device, and leaves the decision to PlatformSkipController.
 */
#include "server/status/ServerStatusChecker.h"

#include "assets/web/WebRequestHelper.h"
#include "framework/core/log/QelPluginLogger.h"
#include "platform/data/Format.h"
#include "platform/data/JsonNode.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"

namespace game
{
using platform::Log;

namespace
{
constexpr std::string_view PLUGIN = "QelServerStatusChecker";
constexpr const char* DEV_URL = "https://dev.notice.example.com/skipping_platforms_dev.json";
constexpr const char* URL = "https://notice.example.com/skipping_platforms.json";
constexpr int TIMEOUT_MS = 10'000; // Each start waits for the list, which is short.

void Verbose(std::string_view function, std::string_view message)
{
    QelPluginLogger::Verbose(PLUGIN, "ServerStatusChecker", function, message);
}
}

ServerStatusChecker& ServerStatusChecker::Instance()
{
    static platform::Global<ServerStatusChecker> instance;
    return *instance;
}

platform::Task<bool> ServerStatusChecker::InitAsync(EDeploy deploy, EOSKey osKey,
                                                    std::function<std::string()> country, std::string appName)
{
    QelPluginLogger::RegisterColor(PLUGIN, "#38fb69");
    // The country is asked for here already, so the function must be callable before the list has
    // come.
    Verbose("Init", platform::Format("Begin. deploy: {0}, osKey: {1}, country: {2}, appName: {3}", deploy,
                                     osKey, country(), appName));

    const auto answer =
        co_await WebRequestHelper::GetData(deploy == EDeploy::DEV ? DEV_URL : URL, TIMEOUT_MS);
    if (!answer || answer->text.empty())
    {
        Log::Error("[ServerStatusChecker.Init] Failed to download status file.");
        co_return false;
    }
    const auto file = platform::JsonNode::TryParse(answer->text);
    if (!file || !file->IsObject())
    {
        Log::Error("[ServerStatusChecker.Init] Failed to parse json.");
        co_return false;
    }

    // Init ignores a controller that is already filled, so without the Release a second fetch
    // would change nothing.
    _platformSkip.Release();
    _platformSkip.Init(*file);
    _app = {.osKey = osKey, .country = {}, .appName = std::move(appName), .deviceId = {}};
    _country = std::move(country);
    co_return _isInited = true;
}

bool ServerStatusChecker::IsSkip(ESkipPlatformType type, const std::string& deviceId) const
{
    // Before the first list _country is empty, and calling it would throw.
    if (!_isInited)
        return false;
    // A copy, so that the country and device of one question don't stay for the next.
    PlatformSkipController::Asker asker = _app;
    asker.country = _country();
    asker.deviceId = deviceId;
    return _platformSkip.IsSkip(type, asker);
}

// Account types without a service of their own in the skip list end in the default and are never
// skipped.
bool ServerStatusChecker::IsSkip(EAccountType type, const std::string& deviceId) const
{
    switch (type)
    {
    case EAccountType::PLUMO:
        return IsSkip(ESkipPlatformType::PLUMO, deviceId);
    case EAccountType::LINE:
        return IsSkip(ESkipPlatformType::LINE, deviceId);
    case EAccountType::FACEBOOK:
        return IsSkip(ESkipPlatformType::FACEBOOK, deviceId);
    default:
        Verbose("IsSkip", "End. UNSUPPORTED TYPE. result: FALSE");
        return false;
    }
}
}
