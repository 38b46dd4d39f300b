/*
 * Reports logged lines according to the parameters given to Init; before Init and after Release it
 * reports nothing. OnLog drops types that are switched off and lines from the editor, hands the
 * rest to the SendFabricException callback if there is one, and lets a line through once: to the
 * chat outside the service deployment, to the monitor within it. The chat report is a coroutine
 * that waits for the network status and so works on copies, while the monitor report is posted
 * directly.
 */
#include "analytics/errors/LogCollector.h"

#include "analytics/errors/ErrorReport.h"
#include "framework/core/log/QelPluginLogger.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "native/IMorvelantNativeExtension.h"
#include "platform/device/DeviceInfo.h"
#include "platform/net/HttpClient.h"
#include "platform/scene/Global.h"
#include "platform/time/Clock.h"
#include "server/model/IQelServerModelBase.h"
#include "server/records/identity/IQelAppServerModel_UserInfo.h"

namespace game::QelLogCollector
{
using platform::DeviceInfo;
using platform::Format;
using platform::LogType;
using QelExtensionMethod::IsNullOrEmpty;

namespace
{
constexpr std::string_view PLUGIN = "LogCollector";
constexpr const char* UNKNOWN_NETWORK = "Unknown";
constexpr double NETWORK_ANSWER_SECONDS = 5;

void Verbose(std::string_view function, std::string_view text)
{
    QelPluginLogger::Verbose(PLUGIN, PLUGIN, function, text);
}

// Empty if all is there.
std::string_view FirstFault(const LogCollector::InitParam& param)
{
    // All conditions are worked out first, and the first that holds is reported: AppId 0 together
    // with no market gives the AppId text. Callbacks and addresses that may be missing are not
    // listed; they are tested where they are used.
    const std::pair<bool, std::string_view> faults[] = {
        {param.AppId == 0, "AppId is wrong id."},
        {param.PlatformType == EPlatformType::Unknown, "PlatformType is Unknown"},
        {param.Country.empty(), "Country is null or empty"},
        {param.Market == EMarket::NONE, "Market is NONE"},
        {!param.ServerModel, "ServerModel is null"},
        {IsNullOrEmpty(param.ClientVersion), "ClientVersion is null or empty"},
        {!param.GetQelNativeExtension, "GetQelNativeExtension is null"},
    };
    for (const auto& [holds, text] : faults)
        if (holds)
            return text;
    return {};
}

std::string_view OrNothing(std::string_view text)
{
    return IsNullOrEmpty(text) ? "" : text;
}

// Calling an empty std::function would throw, so an unset question counts as an empty answer.
std::string Ask(const std::function<std::string()>& question)
{
    return question ? question() : "";
}

platform::Task<std::string> NetworkStatus(QelNativeExtention::IMorvelantNativeExtension* bridge)
{
    if (!bridge)
        co_return UNKNOWN_NETWORK;
    // Shared with the callback, which may come after the wait has run out and this coroutine has
    // ended; a plain local would be gone by then.
    const auto status = std::make_shared<std::optional<std::string>>();
    bridge->GetNetworkStatus([status](bool success, const std::string& text)
                             { *status = success ? text : UNKNOWN_NETWORK; });
    // Ends at the answer or after five seconds, whichever is first; without an answer the status
    // is Unknown.
    co_await platform::Until([&] { return status->has_value(); }, NETWORK_ANSWER_SECONDS,
                             platform::Clock::Now);
    co_return status->value_or(UNKNOWN_NETWORK);
}

std::string AboutDevice(const std::string& network, const std::string& country)
{
    const DeviceInfo& device = DeviceInfo::Current();
    return Format(
        "device: {0}\nnetwork: {1}\nos: {2}\nmemory: (sys: {3}MB, gpu: {4} {5}MB)\nrunningTime: {6}\n"
        "language: (sys: {7}, config: {8})",
        device.model, network, device.os, device.memoryMb, device.graphics, device.graphicsMemoryMb,
        ErrorReport::RunningTime(), device.language, country);
}
}

LogCollector& LogCollector::Instance()
{
    static platform::Global<LogCollector> instance;
    return *instance;
}

// Faulty parameters leave the earlier ones in force, since new ones are stored only after the
// check.
bool LogCollector::Init(const InitParam& param)
{
    QelPluginLogger::RegisterColor(PLUGIN, "#ffAA55");
    Verbose(__func__, "Begin");
    if (const std::string_view fault = FirstFault(param); !fault.empty())
    {
        platform::Log::Error(Format("[LogCollector.Init.CheckContext] {0}.", fault));
        return false;
    }
    _initParam = param;
    Verbose(__func__, "End");
    return true;
}

void LogCollector::Release()
{
    _initParam.reset();
    // After a new Init, lines that were reported before count as new again.
    _reportedHashes.clear();
}

bool LogCollector::IsEnabledType(LogType type) const
{
    // Without parameters no type is enabled. OnLog relies on this when it reads _initParam right
    // after the call.
    if (!_initParam)
        return false;
    // The order has to match LogType's numbers, as in ErrorReport::TypeName.
    const std::array flags{_initParam->EnableError, _initParam->EnableAssert, _initParam->EnableWarning,
                           _initParam->EnableLog, _initParam->EnableException};
    const auto number = static_cast<size_t>(type);
    return number < flags.size() && flags[number];
}

bool LogCollector::IsIgnoreContent(std::string_view content) const
{
    // The whole message has to equal an entry; one that merely contains an entry is not ignored.
    return _initParam && std::ranges::count(_initParam->IgnoreContents, content) > 0;
}

bool LogCollector::TryRecordReport(std::string_view content, std::string_view stackTrace, LogType type)
{
    // Message, trace and type together make the key, so one place logging "id 1" and then "id 2"
    // counts as two reports. The call records the line even if the caller then does not send it.
    const std::string key =
        Format("{0}{1}{2}", OrNothing(content), OrNothing(stackTrace), ErrorReport::TypeName(type));
    return _reportedHashes.insert(StringHelper::HashCode(key)).second;
}

std::string LogCollector::UserId() const
{
    // Needs _initParam to be set, which the callers have checked. Init refuses a null ServerModel,
    // but the user may still be missing, and the id is then empty.
    const auto info = _initParam->ServerModel->UserInfo();
    return std::string(info ? OrNothing(info->Id()) : "");
}

void LogCollector::OnLog(const platform::LogLine& line)
{
    if (!IsEnabledType(line.type) || _initParam->PlatformType == EPlatformType::Editor)
        return;
    const std::string_view typeName = ErrorReport::TypeName(line.type);
    Verbose(__func__, Format("Begin.  content: {0},  logType: {1}", line.message, typeName));
    // Comes before the repeat check, so the callback gets repeated lines as well.
    if (_initParam->SendFabricException)
        _initParam->SendFabricException(typeName, line.message, line.trace);

    const bool isNew = TryRecordReport(line.message, line.trace, line.type);
    const bool isService = _initParam->Deploy == EDeploy::SERVICE;
    if (isNew && !isService && !IsIgnoreContent(line.message))
    {
        Verbose(__func__, "Send to slack");
        const platform::TaskRun::Scope noRun; // The error may be the end of the run that logs it.
        // The texts are copied into the coroutine, because it may go on after OnLog has returned
        // and the line is gone.
        SendToSlack(line.type, std::string(line.message), std::string(line.trace));
    }
    if (isNew && isService && !UserId().empty())
    {
        Verbose(__func__, "Send to monitor");
        SendToMonitor(ErrorReport::MonitorMessage(OrNothing(line.message), OrNothing(line.trace)),
                      ErrorReport::MonitorSubData(line.type));
    }
    Verbose(__func__, "End.");
}

platform::Task<> LogCollector::SendToSlack(LogType type, std::string content, std::string stackTrace) const
{
    if (!_initParam || IsNullOrEmpty(_initParam->SlackUrl))
        co_return;
    const InitParam param = *_initParam; // It may be released during the wait.
    try
    {
        // UserId reads _initParam and not the copy, so it has to be asked before the wait, during
        // which Release may empty it.
        const std::string id = UserId();
        std::string about = Format("userId: {0}\nplatformId: {1}\nname: {2}\n", id.empty() ? "UNKNOWN" : id,
                                   Ask(param.GetServerPID), Ask(param.GetUsernickname));
        about += AboutDevice(co_await NetworkStatus(param.GetQelNativeExtension()), param.Country);
        const std::string text =
            ErrorReport::ChatText(Format("`{0}` `{1}` `{2}`", param.OSKey, param.Deploy, param.ClientVersion),
                                  {{"ff5040", ErrorReport::TypeName(type), content},
                                   {"50ff40", "Callstack", stackTrace},
                                   {"50ff40", "Additional Info", about}});
        // The JSON travels as the form field "payload", not as the body itself.
        platform::HttpClient::Send(platform::HttpRequest::Post(param.SlackUrl, {{"payload", text}}));
    }
    catch (const std::exception& error) // Logged as an error, this would be reported in turn.
    {
        Verbose("SendToSlack", error.what());
    }
}

void LogCollector::SendToMonitor(const std::string& message, const std::string& subData) const
{
    if (!_initParam)
        return;
    const DeviceInfo& device = DeviceInfo::Current();
    ErrorReport::PostToMonitor(_initParam->MonitorUrl, {{"game_id", std::to_string(_initParam->AppId)},
                                                        {"user_id", UserId()},
                                                        {"version", _initParam->ClientVersion},
                                                        {"message", message},
                                                        {"report_data", subData},
                                                        {"device_id", device.uniqueId},
                                                        {"device_name", device.model},
                                                        {"country", _initParam->Country},
                                                        {"lang", device.language},
                                                        {"osver", device.os},
                                                        {"os", Format("{0}", _initParam->OSKey)},
                                                        {"market", Format("{0}", _initParam->Market)}});
}
}
