/*
 * Receives logged lines through the hook and passes errors, asserts and exceptions on. Each of
 * these goes to the crash kit; what the ignore list leaves is reported once per stack trace, to
 * the chat in a build that is not the service one, and to the monitor in the service build if a
 * player id is known. ErrorReport makes the JSON texts, while the helpers here gather the headline
 * and the player and device details. ForceSendToSlack enters behind all these tests.
 */
#include "analytics/errors/AppLogCollector.h"

#include "account/AccountManager.h"
#include "account/profile/PlayersOwn.h"
#include "analytics/errors/ErrorReport.h"
#include "analytics/ports/CrashKitPort.h"
#include "analytics/ports/StageResultPort.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/ports/PlayerPort.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/settings/QelPaymentSettings.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QELExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/text/StringHelper.h"
#include "native/NetworkHelper.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/MemoryUse.h"
#include "platform/net/HttpClient.h"
#include "platform/scene/Global.h"
#include "server/api/ApiSpec.h"
#include "server/statics/service/Systems.h"

namespace game
{
using platform::DeviceInfo;
using platform::Format;
using platform::LogType;
using QelExtensionMethod::IsNullOrEmpty;

namespace
{
// Parts of messages, not whole ones: a line is ignored if it contains any of them.
constexpr std::string_view IGNORED_CONTENT[] = {
    "Releasing render texture that is set as Camera.targetTexture!",
    "Incomplete mesh data in Sprite. Please reimport or recreate the Sprite",
    "Too many sprite tiles on Image",
    "Mesh can not have more than 65000 vertices",
    "Plumo.Analytics.App",
    "[QelAccount.LoadFriends] Failed to load friends",
};

std::string MarketName()
{
    return std::string(platform::EnumName(QelPaymentSettings::Market()));
}

// Build 57 ends the headline with #57; a build count of 0 ends it with #LOCAL_BUILD.
std::string Headline()
{
    const int build = QelBuildSettings::Instance().buildCount;
    return Format("`{0}` `{1}` `{2}` `{3}` `#{4}`", MarketName(), AccountManager::Instance().AccountType(),
                  QelBuildSettings::Deploy(), QelBuildSettings::CLIENT_VERSION(),
                  build == 0 ? "LOCAL_BUILD" : std::to_string(build));
}

// Without a player id, link and name stay empty and their lines are still written. The user record
// may be null as well, which leaves its two places blank.
std::string AboutPlayer()
{
    const std::string id = PlayersOwnId();
    const AccountManager& account = AccountManager::Instance();
    const auto* user = account.UserInfo();
    std::string link, name;
    if (!IsNullOrEmpty(id))
    {
        // Chat markup for a link: the address stands before the bar, the id shown to the reader
        // after it.
        link = Format("<{0}/admin/user?user_id={1}|{1}>", ApiSpec::Instance().ServerUrl(), id);
        name = QELExtension::RemoveSpecialText(PlayerPort::Current().ProfileName(), "");
    }
    return Format("userId: {0}\nplatformId: {1}(sns: `{2}`)\nname: {3}(sns: {4})", link,
                  user ? user->Id() : "", account.AccountType(), name, user ? user->NickName() : "");
}

// Begins with a line break because it is appended to AboutPlayer, whose last line has none. The
// stage is blank while none is loaded.
std::string AboutDevice()
{
    const DeviceInfo& device = DeviceInfo::Current();
    const auto stage = StageResultPort::Current().LoadedStage();
    const auto memory = platform::MemoryUse::Now();
    std::string language;
    UserConfig::Instance().TryGetValue(UserConfig::LANGUAGE, language);
    return Format("\ndevice: {0}\nnetwork: `{1}`\nstage: `{2}`\nos: {3}", QELCommon::DeviceUniqueIdentifier(),
                  NetworkHelper::GetNetworkStatus(), stage ? std::to_string(*stage) : "", device.os) +
           Format("\ncpu: {0}(core: `{1}`, mem: `{2}`MB)", device.processor, device.processorCount,
                  device.memoryMb) +
           Format("\ngpu: {0}(mem: {1}MB, maxTextureSize: `{2}`, shaderLevel: `{3}`)\n", device.graphics,
                  device.graphicsMemoryMb, device.largestTexture, device.shaderLevel) +
           Format("usedTotal: {0}MB, reserved: {1}MB, heap: {2}MB\n", memory.residentMb, memory.reservedMb,
                  memory.heapMb) +
           Format("language: (sys: {0}, config: {1})\nrunningTime: {2}", device.language, language,
                  ErrorReport::RunningTime());
}
}

AppLogCollector& AppLogCollector::Instance()
{
    static platform::Global<AppLogCollector> instance;
    return *instance;
}

void AppLogCollector::Initialize(bool error, bool exception, bool asserts, bool warning, bool debug)
{
    // Stored by the numbers of LogType, the order ErrorReport::TypeName uses. That is not the
    // order of the parameters: asserts comes second here and exception last.
    _logLevel = {error, asserts, warning, debug, exception};
}

bool AppLogCollector::IsEnabled(LogType type) const
{
    // A type beyond the five flags counts as switched off and is not looked up in the array; a
    // negative number would become a huge size_t and fail the test too.
    const auto number = static_cast<size_t>(type);
    return number < _logLevel.size() && _logLevel[number];
}

bool AppLogCollector::IsIgnored(std::string_view content)
{
    return std::ranges::any_of(IGNORED_CONTENT,
                               [&](std::string_view part) { return content.find(part) != content.npos; });
}

std::string AppLogCollector::ParseOSVersion(std::string_view os)
{
    return QelExtensionMethod::ParseOSVersion(os);
}

void AppLogCollector::OnApplicationLog(const platform::LogLine& line)
{
    if (line.type == LogType::WARNING || line.type == LogType::INFO)
        return;
    const std::string_view typeName = ErrorReport::TypeName(line.type);
    // Stands ahead of the ignore list and the repeat check, so the crash kit gets ignored and
    // repeated lines too.
    CrashKitPort::Current().RecordCustomException(typeName, line.message, line.trace);
    if (IsIgnored(line.message))
        return;

    // Hashes the trace alone: one place logging "id 1" and then "id 2" is reported once, with the
    // first message.
    const int id = StringHelper::HashCode(line.trace);
    // In the service build the player id is tested before RecordReport. An error logged before
    // sign-in is thus not marked as reported and can still be sent when it comes again.
    if (!QelBuildSettings::IsService())
    {
        if (RecordReport(id))
            SendToSlack(typeName, line.message, line.trace);
    }
    else if (!IsNullOrEmpty(PlayersOwnId()) && RecordReport(id))
        SendToMonitor(ErrorReport::MonitorMessage(line.message, line.trace),
                      ErrorReport::MonitorSubData(line.type));
}

// Passes by the ignore list and the record of reported traces, so repeated calls send repeated
// messages. A build without a chat address still sends nothing.
void AppLogCollector::ForceSendToSlack(std::string_view title, std::string_view content,
                                       std::string_view stackTrace)
{
    SendToSlack(title, content, stackTrace);
}

void AppLogCollector::SendToSlack(std::string_view title, std::string_view content,
                                  std::string_view stackTrace)
{
    const std::string& url = QelBuildSettings::SLACK_CHANNEL_URL();
    if (IsNullOrEmpty(url))
        return;
    // The attachments only view their text, so this string has to live until ChatText has built
    // the report.
    const std::string about = AboutPlayer() + AboutDevice();
    std::string text = ErrorReport::ChatText(Headline(), {{"ff5040", title, content},
                                                          {"50ff40", "Callstack", stackTrace},
                                                          {"5040ff", "Additional Info", about}});
    platform::HttpClient::Send(platform::HttpRequest::Post(url, std::move(text), "application/json"));
}

void AppLogCollector::SendToMonitor(const std::string& message, const std::string& subData)
{
    const DeviceInfo& device = DeviceInfo::Current();
    // The address comes from the server's Systems values. OnApplicationLog has already made sure
    // that there is a player id.
    ErrorReport::PostToMonitor(ServerStatics::Systems::GetValue("monitor_url"),
                               {{"game_id", std::to_string(QelBuildSettings::APP_ID())},
                                {"user_id", PlayersOwnId()},
                                {"version", QelBuildSettings::CLIENT_VERSION()},
                                {"message", message},
                                {"report_data", subData},
                                {"device_id", QELCommon::DeviceUniqueIdentifier()},
                                {"device_name", device.model},
                                {"lang", device.language},
                                {"osver", ParseOSVersion(device.os)},
                                {"os", std::string(QELCommon::osKey)},
                                {"market", MarketName()}});
}
}
