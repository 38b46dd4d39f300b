#pragma once

#include "analytics/errors/LogHook.h"
#include "framework/core/settings/BuildEnums.h"
#include "platform/time/Task.h"

#include <set>
#include <string>
#include <vector>

namespace game
{
class IQelServerModelBase;

namespace QelNativeExtention
{
class IMorvelantNativeExtension;
}
}

namespace game::QelLogCollector
{
// The collector of logged messages that start-up configures. Each distinct message is reported once a
// run: to the developers' chat, and at the deploy level SERVICE to the error monitor.
class LogCollector
{
public:
    using SendFabricExceptionDelegate =
        std::function<void(std::string_view typeName, std::string_view content, std::string_view stackTrace)>;

    struct InitParam
    {
        int AppId = 0;
        EPlatformType PlatformType = EPlatformType::Unknown;
        EDeploy Deploy = EDeploy::DEV;
        std::string Country;
        EMarket Market = EMarket::NONE;
        EOSKey OSKey = EOSKey::a;
        const IQelServerModelBase* ServerModel = nullptr; // Must live until Release.
        std::string SlackUrl;
        std::string MonitorUrl; // Empty for the usual one.
        std::string ClientVersion;
        bool EnableError = true;
        bool EnableAssert = true;
        bool EnableWarning = false;
        bool EnableLog = false;
        bool EnableException = true;
        std::vector<std::string> IgnoreContents; // Whole messages.
        std::function<std::string()> GetServerPID;
        std::function<std::string()> GetUsernickname;
        SendFabricExceptionDelegate SendFabricException; // Sends to the crash reports.
        std::function<QelNativeExtention::IMorvelantNativeExtension*()> GetQelNativeExtension;
    };

    static LogCollector& Instance();

    // False, with an error in the log, if something that it needs is missing.
    bool Init(const InitParam& param);
    // It stays hooked, and ignores all messages until the next Init.
    void Release();
    bool EnableRemoteReport() const { return _hook.IsOn(); }
    void EnableRemoteReport(bool on) { _hook.Set(on); }

    bool IsEnabledType(platform::LogType type) const;
    bool IsIgnoreContent(std::string_view content) const;
    // True the first time.
    bool TryRecordReport(std::string_view content, std::string_view stackTrace, platform::LogType type);

    // Both send nothing before Init.
    platform::Task<> SendToSlack(platform::LogType type, std::string content, std::string stackTrace) const;
    void SendToMonitor(const std::string& message, const std::string& subData) const;

private:
    void OnLog(const platform::LogLine& line);
    std::string UserId() const;

    std::optional<InitParam> _initParam;
    std::set<int> _reportedHashes;
    LogHook _hook{[this](const platform::LogLine& line) { OnLog(line); }};
};
}
