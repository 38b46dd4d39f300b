/*
 * Carries out the game's native requests against the stored settings, the reminders and this
 * machine's own devices. Do handles the requests that get no answer and returns false for the
 * rest, which the caller then passes to Answer. Settings are loaded anew wherever they are needed,
 * so a change made by one request shows in the next. Errors leave both functions as exceptions.
 */
#include "standin/phone/PhoneActions.h"

#include "framework/core/settings/QelBuildSettings.h"
#include "native/messages/QelNativeCallData.h"
#include "native/messages/QelNativeDeviceData.h"
#include "native/messages/QelNativeResults.h"
#include "platform/data/Format.h"
#include "platform/device/Alert.h"
#include "platform/device/Clipboard.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/NetworkState.h"
#include "platform/device/Storage.h"
#include "platform/time/Clock.h"
#include "platform/time/PhoneTime.h"
#include "standin/phone/PhoneSettings.h"
#include "standin/phone/Reminders.h"

namespace standin
{
using namespace game;
using enum EQelNativeAction;
using enum EPermissionGrantType;
using platform::DateTime;
using platform::JsonNode;
using platform::PhoneTime;
using platform::TimeSpan;

namespace
{
constexpr int API_LEVEL = 30;

template <class Record>
Record Read(const JsonNode& request)
{
    Record record;
    FromNode(request, record);
    return record;
}

int FreeMb()
{
    // Capped at 2147483647 before the cast, as a larger value wouldn't fit the int.
    return static_cast<int>(std::min<int64_t>(platform::Storage::Current().FreeMb(), INT32_MAX));
}

NativeData::Device Device()
{
    const platform::DeviceInfo& device = platform::DeviceInfo::Current();
    const PhoneSettings settings = PhoneSettings::Load();
    // The offset is looked up for the present moment, since daylight saving can change it within a
    // year. Nine hours ahead, `timezone` is GMT+09:00 and `timeoffset` is 32400. Three and a half
    // hours behind, they are GMT-03:30 and -12600: the sign is written once in front, so hours and
    // minutes must lose theirs.
    const TimeSpan offset{platform::Clock::Current().LocalOffset(PhoneTime::Now().Utc().Ticks())};
    // Available and whatever ranks above it count as an update, and all three flags follow this
    // one.
    const bool hasUpdate = settings.update >= EInAppUpdate::Available;
    return {.device_name = device.model,
            .carrier = settings.carrier,
            .sim_state = settings.carrier.empty() ? "ABSENT" : "READY",
            .local_country = device.country,
            .network_country = device.country,
            .country = device.country,
            .os_version = device.os,
            .app_params = settings.launchLink,
            .timezone = platform::Format("GMT{0}{1:00}:{2:00}", offset.ticks < 0 ? "-" : "+",
                                         std::abs(offset.Hours()), std::abs(offset.Minutes())),
            .install_referrer = settings.installReferrer,
            .timeoffset = std::to_string(offset.ticks / TimeSpan::TICKS_PER_SECOND),
            .version_name = QelBuildSettings::CLIENT_VERSION(),
            .uuid = device.uniqueId,
            .free_space_mb = FreeMb(),
            .api_level = API_LEVEL,
            .update_available = hasUpdate,
            .update_flexible = hasUpdate,
            .update_immediate = hasUpdate};
}

void AddReminder(const LocalNotification& notification)
{
    // `notification.time` counts seconds from now. What is stored is the moment when the reminder
    // is due, which stays right however late the file is read: 3600 at 12:00 becomes 13:00.
    const DateTime due = (PhoneTime::Now() + TimeSpan::FromSeconds(notification.time)).Calendar();
    Reminders::Edit(
        [&](Reminders& all)
        { all.Add({notification.alarm_id, due.ToText(), notification.title, notification.message}); });
}

NativeData::Alert ShowAlert(const QelNativeCallData_ShowAlert& alert)
{
    // The cancel button comes second and exists only if it has a text.
    std::vector buttons{alert.okay};
    if (!alert.cancel.empty())
        buttons.push_back(alert.cancel);
    return {platform::Alert::Current().Show(alert.title, alert.message, buttons)};
}

NativeData::Installed IsInstalled(const std::string& package)
{
    return {std::ranges::count(PhoneSettings::Load().installedApps, package) > 0};
}

NativeData::Grant GrantOf(const std::string& permission)
{
    const PhoneSettings settings = PhoneSettings::Load();
    // A permission that has no entry was not asked for yet, and counts as NOT_NEED_EXPLANATION.
    const auto found = settings.permissions.find(permission);
    return {found == settings.permissions.end() ? NOT_NEED_EXPLANATION : found->second};
}

NativeData::Ungranted Ungranted()
{
    NativeData::Ungranted ungranted;
    // Goes by the stored entries, so a permission without one isn't listed.
    for (const auto& [name, grant] : PhoneSettings::Load().permissions)
    {
        if (grant != GRANTED)
            ungranted.permissions.push_back(name);
    }
    return ungranted;
}

NativeData::Grants AskPlayer(const std::vector<std::string>& permissions)
{
    NativeData::Grants grants;
    for (const std::string& name : permissions)
    {
        // What is stored as granted stays granted, even if the player would now say no; otherwise
        // grantsPermissions decides. A refusal is stored as NEED_EXPLANATION but answered as
        // DENIED, so a later GrantOf gives another value than this answer did. The results carry
        // no names, so they must keep the order of the request.
        const bool isGranted = GrantOf(name).status == GRANTED || PhoneSettings::Load().grantsPermissions;
        PhoneSettings::Edit([&](PhoneSettings& settings)
                            { settings.permissions[name] = isGranted ? GRANTED : NEED_EXPLANATION; });
        grants.result.push_back({isGranted ? GRANTED : DENIED});
    }
    return grants;
}

void InstallUpdate(PhoneSettings& settings)
{
    // This runs inside PhoneSettings::Edit, before the file is written, so throwing leaves the
    // settings as they are. After a success the state is NotAvailable, and a second install
    // request throws.
    if (settings.update < EInAppUpdate::Available)
        throw std::runtime_error("there is no update");
    settings.update = EInAppUpdate::NotAvailable;
}
}

bool PhoneActions::Do(EQelNativeAction action, const JsonNode& request)
{
    switch (action)
    {
    case LOCAL_NOTIFICATION_ADD:
        AddReminder(Read<QelNativeCallData_AddLocalNotification>(request));
        return true;
    case LOCAL_NOTIFICATION_CANCEL:
        Reminders::Edit([&](Reminders& all) { all.Cancel(request["alarm_id"].Int()); });
        return true;
    case LOCAL_NOTIFICATION_ALL_CANCEL:
        platform::Files::Remove(Reminders::Path());
        return true;
    case SET_TEXT_TO_SYSTEM_CLIPBOARD:
        platform::Clipboard::Current().SetText(request["text"].Text());
        return true;
    case CLEAR_INSTALL_REFERRER:
        PhoneSettings::Edit([](PhoneSettings& settings) { settings.installReferrer.clear(); });
        return true;
    case CLEAR_SCHEME_DATA:
        PhoneSettings::Edit([](PhoneSettings& settings) { settings.launchLink.clear(); });
        return true;
    default:
        // UNKNOWN ends here too, and then fails in Answer.
        return false;
    }
}

JsonNode PhoneActions::Answer(EQelNativeAction action, const JsonNode& request)
{
    switch (action)
    {
    case INITIALIZE:
        return ToNode(Device());
    case GET_FREE_SPACE_MB:
        return ToNode(NativeData::FreeStorage{FreeMb()});
    case GET_NETWORK_STATUS:
        return ToNode(NativeData::Network{platform::NetworkState::Current().Status()});
    case GET_LANGUAGE:
        // Taken from the device and not from the settings, where the language is empty until one
        // is chosen.
        return ToNode(NativeData::Language{platform::DeviceInfo::Current().language});
    case GET_SCHEME_DATA:
        return ToNode(NativeData::Scheme{PhoneSettings::Load().launchLink});
    case IS_INSTALLED:
        return ToNode(IsInstalled(request["package_name"].Text()));
    case SHOW_ALERT:
        return ToNode(ShowAlert(Read<QelNativeCallData_ShowAlert>(request)));
    case GET_PERMISSION_GRANT_TYPE:
        return ToNode(GrantOf(request["permission_name"].Text()));
    case GET_ALL_UNGRANTED_PERMISSIONS:
        return ToNode(Ungranted());
    case REQUEST_PERMISSIONS:
        return ToNode(AskPlayer(Read<QelNativeCallData_RequestPermissions>(request).permissions));
    case IN_APP_UPDATE_INSTALL_IMMEDIATE:
    case IN_APP_UPDATE_INSTALL_FLEXIBLE:
        PhoneSettings::Edit(InstallUpdate);
        return JsonNode::Object();
    default:
        throw std::runtime_error("this phone has no such action");
    }
}
}
