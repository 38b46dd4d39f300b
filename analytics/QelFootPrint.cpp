/*
 * Queues progress steps and posts them to a tracking service one at a time. Init has to succeed
 * before steps are accepted; Print then stamps and queues a step and starts TryRequest unless it
 * is already running. TryRequest empties the queue through Post and also takes steps that were
 * added while it waited. Release stops it after the current post but leaves the queue.
 */
#include "analytics/QelFootPrint.h"

#include "framework/core/log/QelPluginLogger.h"
#include "platform/data/Format.h"
#include "platform/data/Numbers.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Log.h"
#include "platform/net/HttpClient.h"
#include "platform/scene/Global.h"

namespace game::QEL_FootPrint
{
using platform::Format;
using platform::Log;

namespace
{
constexpr std::string_view PLUGIN = "QelFootPrint";
constexpr int APPLICATION_STEPS = 1;
constexpr int PURCHASE_STEPS = 2;

void Verbose(std::string_view function, std::string_view text)
{
    QelPluginLogger::Verbose(PLUGIN, "FootPrint", function, text);
}
}

QelFootPrint& QelFootPrint::Instance()
{
    static platform::Global<QelFootPrint> instance;
    return *instance;
}

bool QelFootPrint::Init(bool active, const std::string& url, const std::string& appId,
                        const std::string& appVersion, const std::string& countryCode,
                        EPlatformType platformType, const UnixTime& unixTimeNow)
{
    Log::Info(Format("[QelFootPrint] Version {0}", Version));
    QelPluginLogger::RegisterColor(PLUGIN, "#ffff00");
    Verbose(__func__, Format("Begin.\nactive: {0}\nurl: {1}\nappid: {2}\nappVersion: {3}\ncountryCode: {4}\n"
                             "platformType: {5}\n",
                             active, url, appId, appVersion, countryCode, platformType));
    // All of these are needed, even when the tracker is not active. On failure only _isInited
    // changes, so a failed second Init also stops a tracker that was working.
    _isInited = !url.empty() && !appId.empty() && !appVersion.empty() && !countryCode.empty() &&
                unixTimeNow && platformType != EPlatformType::Unknown;
    if (!_isInited)
    {
        Log::Error("[QelFootPrint.FootPrint.Init] Please check parameters.");
        return false;
    }
    _isActived = active;
    _url = url;
    _appId = appId;
    _appVersion = appVersion;
    _countryCode = countryCode;
    _getUnixTimeNowFunc = unixTimeNow;
    _deviceId = platform::DeviceInfo::Current().uniqueId;
    _isEditorMode = platformType == EPlatformType::Editor;
    // Any platform other than the editor and iOS is sent as "a".
    _osType = _isEditorMode ? "editor" : platformType == EPlatformType::iOS ? "i" : "a";
    Verbose(__func__, "Done. osType: " + _osType);
    return true;
}

void QelFootPrint::Release()
{
    Verbose(__func__, "Begin");
    _url = _appId = _appVersion = _countryCode = _deviceId = "";
    // Ends the loop in TryRequest at its next check. The device id is cleared too, and the next
    // Init reads it again.
    _isInited = false;
    Verbose(__func__, "End");
}

void QelFootPrint::PrintQelApplication(EApplicationStep step)
{
    // The enum's number is what the service receives: EnterLobby goes out as id 1, step 15.
    // Inserting a value in the middle of the enum would renumber those after it.
    Print(APPLICATION_STEPS, static_cast<int>(step));
}

void QelFootPrint::PrintPurchase(EPurchaseStep step)
{
    Print(PURCHASE_STEPS, static_cast<int>(step));
}

void QelFootPrint::Print(int id, int step)
{
    Verbose(__func__, Format("id: {0}, step: {1}", id, step));
    // Tested first, so the editor drops steps without an error even after Release. The flag is set
    // only by a successful Init, so before that the editor gets the error below as well.
    if (_isEditorMode)
        return;
    if (!_isInited)
        return Log::Error("[QelFootPrint.FootPrint.PrintPurchase] Not initialized.");
    if (!_isActived)
        return;
    AddStep(id, step);
    const platform::TaskRun::Scope noRun; // The steps go on when the start-up is given up.
    // A running TryRequest will reach the new step by itself. Starting a second one would let two
    // posts overlap and break the order.
    if (!_runningRequestProcess)
        TryRequest();
}

void QelFootPrint::AddStep(int id, int step)
{
    // The time is taken when the step happens and not when it is sent, so waiting in the queue
    // does not shift it.
    _dataQueue.push_back({id, step, _getUnixTimeNowFunc()});
}

platform::Task<> QelFootPrint::TryRequest()
{
    // Set before the first wait, so that a Print during a post sees it.
    _runningRequestProcess = true;
    // Both conditions are tested again after each post, which is how new steps are picked up and
    // how Release takes effect.
    while (_isInited && !_dataQueue.empty())
    {
        const StepData step = _dataQueue.front();
        // Removed before the post, so a step that fails is not tried again and cannot block those
        // behind it.
        _dataQueue.pop_front();
        try
        {
            co_await Post(step);
        }
        catch (...)
        {
            // Catching inside the loop lets the next step go on and makes sure that the running
            // flag is cleared below. Otherwise no later Print would start the queue again.
            Log::Exception("QelFootPrint::TryRequest");
        }
    }
    _runningRequestProcess = false;
}

// Takes the step by value, because the coroutine outlives the call's arguments while it waits.
platform::Task<> QelFootPrint::Post(StepData step) const
{
    // The form copies the members before the wait, so a Release during the post does not empty
    // what is being sent.
    const platform::HttpForm form = {{"gid", _appId},
                                     {"c_ver", _appVersion},
                                     {"did", _deviceId},
                                     {"cc", _countryCode},
                                     {"sid", std::to_string(step.Id)},
                                     {"sno", std::to_string(step.Step)},
                                     {"tm", platform::NumberText(step.Tm)},
                                     {"os", _osType}};
    const platform::HttpAnswer answer =
        co_await platform::HttpClient::Send(platform::HttpRequest::Post(_url, form));
    // Only a missing answer is logged; the step counts as done whatever the outcome.
    if (answer.outcome == platform::HttpOutcome::NO_ANSWER)
        Log::Error("[QelFootPrint.FootPrint.Print] ERROR. " + answer.error);
}
}
