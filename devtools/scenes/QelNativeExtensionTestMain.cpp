#include "devtools/scenes/QelNativeExtensionTestMain.h"

#include "devtools/apitest/ApiTestEditor.h"
#include "framework/core/log/QelPluginLogger.h"
#include "framework/core/waits/Answer.h"
#include "native/MorvelantNativeExtension.h"
#include "native/NativeSettings.h"
#include "native/messages/QelNativeResult_Base.h"
#include "platform/data/Format.h"

#include <map>

namespace game::Sample
{
using Morvelant::ApiTestEditor;
using platform::Format;
using Phone = MorvelantNativeExtension;

namespace
{
constexpr int ALARM = 2;
constexpr int ALARM_TYPE = 4;

// ---- What the phone answers

void PrintErrorLog()
{
    const QelNativeResult_Base& error = Phone::Instance().LastError();
    ApiTestEditor::Log(Format("    ERROR CODE: {0}", error.ErrorCode()));
    ApiTestEditor::Log("    ERROR MSG: " + error.ErrorMsg());
}

void PrintResult(bool success)
{
    ApiTestEditor::Log(Format("    - result: {0}", success));
    if (!success)
        PrintErrorLog();
}

// Says what a good answer holds, by that format.
template <class T>
auto Print(std::string_view line)
{
    return [line](bool success, const T& value)
    {
        PrintResult(success);
        if (success)
            ApiTestEditor::Log(Format(line, value));
    };
}

template <class T, class ToText>
auto PrintEach(std::string_view line, ToText toText)
{
    return [line, toText](bool success, const std::vector<T>& values)
    {
        PrintResult(success);
        for (const T& value : success ? values : std::vector<T>())
            ApiTestEditor::Log(Format(line, toText(value)));
    };
}

void PrintAppleAccount(bool success)
{
    PrintResult(success);
    const auto* account = Phone::Instance().AppleAccountData();
    if (!success || !account)
        return;
    ApiTestEditor::Log(Format("    - Status: {0}", platform::EnumName(account->Status())));
    ApiTestEditor::Log("    - StatusDetailMessage: " + account->StatusDetailMessage());
    ApiTestEditor::Log("    - Id: " + account->Id());
    ApiTestEditor::Log("    - Email: " + account->Email());
    ApiTestEditor::Log("    - UserFullName: " + account->UserFullName());
}

void PrintDevice(const QelNativeExtention::IDeviceData& device)
{
    const std::pair<std::string_view, std::string> texts[]{
        {"DeviceName", device.DeviceName()},
        {"carrier", device.Carrier()},
        {"SimState", device.SimState()},
        {"LocalCountry", device.LocalCountry()},
        {"NetworkCountry", device.NetworkCountry()},
        {"Country", device.Country()},
        {"OsVersion", device.OsVersion()},
        {"AppParams", device.AppParams()},
        {"Timezone", device.Timezone()},
        {"Timeoffset", device.Timeoffset()},
        {"InstallReferrer", device.InstallReferrer()},
        {"VersionName", device.VersionName()},
        {"FreeSpaceMb", std::to_string(device.FreeSpaceMb())},
        {"ApiLevel", std::to_string(device.ApiLevel())},
    };
    for (const auto& [name, text] : texts)
        ApiTestEditor::Log(Format("    - {0}: {1}", name, text));
}

// ---- What it is asked, by the headings in the log

using Ask = void (*)(Phone& phone, EMarket market);

void AddNotification(Phone& phone, EMarket market)
{
    phone.AddLocalNotification(PrintResult, {.alarm_id = ALARM,
                                             .time = 100,
                                             .title = "TEST NOTI",
                                             .message = "TEST NOTI MESSAGE",
                                             .counter = market == EMarket::apple ? 2 : 1,
                                             .type = ALARM_TYPE,
                                             .bg_image_name = "",
                                             .title_color = "",
                                             .msg_color = "",
                                             .title_size = 15,
                                             .msg_size = 15});
}

const std::map<std::string_view, Ask> ACTIONS{
    {"AddLocalNotification", AddNotification},
    {"CancelLocalNotification",
     [](Phone& phone, EMarket) { phone.CancelLocalNotification(PrintResult, ALARM, ALARM_TYPE); }},
    {"CancelLocalNotificationAll",
     [](Phone& phone, EMarket) { phone.CancelLocalNotificationAll(PrintResult); }},
    {"SetTextToSystemClipboard",
     [](Phone& phone, EMarket) { phone.SetTextToSystemClipboard(PrintResult, "COPY TEXT"); }},
    {"RegistAPNSNotification", [](Phone& phone, EMarket) { phone.RegistAPNSNotification(PrintResult); }},
    {"ShowAlert", [](Phone& phone, EMarket)
     { phone.ShowAlert(Print<bool>("    - isOk: {0}"), "TITLE", "MESSAGE", "OK", "CANCEL"); }},
    {"GetPushId", [](Phone& phone, EMarket) { phone.GetPushId(Print<std::string>("    - pushId: {0}")); }},
    {"GetSchemeData",
     [](Phone& phone, EMarket) { phone.GetSchemeData(Print<std::string>("    - scheme: {0}")); }},
    {"ClearSchemeData", [](Phone& phone, EMarket) { phone.ClearSchemeData(PrintResult); }},
    {"GetNetworkStatus",
     [](Phone& phone, EMarket) { phone.GetNetworkStatus(Print<std::string>("    - status: {0}")); }},
    {"IsInstalled",
     [](Phone& phone, EMarket) { phone.IsInstalled(Print<bool>("    - installed: {0}"), "packagename"); }},
    {"GetPermissionGrantType", [](Phone& phone, EMarket)
     { phone.GetPermissionGrantType(Print<EPermissionGrantType>("    - grant: {0}"), "CAMERA"); }},
    {"GetAllUngrantedPermissions", [](Phone& phone, EMarket)
     { phone.GetAllUngrantedPermissions(PrintEach<std::string>("    - permission: {0}", std::identity())); }},
    {"RequestPermission",
     [](Phone& phone, EMarket)
     {
         phone.RequestPermission(
             PrintEach<EPermissionGrantType>("    - grant: {0}", platform::EnumName<EPermissionGrantType>),
             {"CAMERA"});
     }},
    {"ClearInstallReferrer", [](Phone& phone, EMarket) { phone.ClearInstallReferrer(PrintResult); }},
    {"GetKeychainValue",
     [](Phone& phone, EMarket) { phone.GetKeychainValue(Print<std::string>("    - value: {0}")); }},
    {"SetKeychainValue", [](Phone& phone, EMarket) { phone.SetKeychainValue(PrintResult, "VALUE_DUMMY"); }},
    {"GetSharedValue", [](Phone& phone, EMarket)
     { phone.GetSharedValue(Print<std::string>("    - value: {0}"), "KEY_DUMMY"); }},
    {"SetSharedValue",
     [](Phone& phone, EMarket) { phone.SetSharedValue(PrintResult, "KEY_DUMMY", "VALUE_DUMMY"); }},
    {"StartDeviceLoading", [](Phone& phone, EMarket) { phone.StartDeviceLoading(PrintResult); }},
    {"StopDeviceLoading", [](Phone& phone, EMarket) { phone.StopDeviceLoading(PrintResult); }},
    {"InitAppleAccount", [](Phone& phone, EMarket) { phone.InitAppleAccount(PrintResult); }},
    {"LoginAppleAccount", [](Phone& phone, EMarket)
     { phone.LoginAppleAccount(PrintAppleAccount, "ASAuthorizationScopeFullName"); }},
    {"LogoutAppleAccount", [](Phone& phone, EMarket) { phone.LogoutAppleAccount(PrintResult); }},
    {"GetLanguage",
     [](Phone& phone, EMarket) { phone.GetLanguage(Print<std::string>("    - language: {0}")); }},
    {"GetFreeSpaceMb",
     [](Phone& phone, EMarket) { phone.GetFreeSpaceMb(Print<int>("    - free space mb: {0}")); }},
};
constexpr std::string_view INITIALIZE = "INITIALIZE";
}

// ---- The screen

void QelNativeExtensionTestMain::OnFirstFrame()
{
    _osKey = EOSKey::a;
    _platform = EPlatformType::Android;
    _market = EMarket::google;
    _sne = &Phone::Instance();
    QelPluginLogger::SetEnable(true);
    QelPluginLogger::SetPlatformType(_platform);
    InitWithAndroid();
    ApiTestEditor::UpdateUI();
}

void QelNativeExtensionTestMain::InitWithAndroid()
{
    constexpr Caption CAPTIONS[]{
        {"Initialize", INITIALIZE},
        {"Add Local Notification", "AddLocalNotification"},
        {"Cancel Local Notification", "CancelLocalNotification"},
        {"Cancel Local Notification All", "CancelLocalNotificationAll"},
        {"Set Text To System Clipboard", "SetTextToSystemClipboard"},
        {"Show Alert", "ShowAlert"},
        {"Get PushId", "GetPushId"},
        {"Get Scheme Data", "GetSchemeData"},
        {"Clear Scheme Data", "ClearSchemeData"},
        {"Get Networ Status", "GetNetworkStatus"},
        {"Is Installed", "IsInstalled"},
        {"Get Permission Grant Type", "GetPermissionGrantType"},
        {"Get All Ungranted Permissions", "GetAllUngrantedPermissions"},
        {"Request Permissions", "RequestPermission"},
        {"Clear Install Referrer", "ClearInstallReferrer"},
        {"Get Language", "GetLanguage"},
        {"Get FreeSpace Mb", "GetFreeSpaceMb"},
    };
    AddTab("ANDROID", CAPTIONS);
}

void QelNativeExtensionTestMain::InitWithIOS()
{
    constexpr Caption CAPTIONS[]{
        {"Initialize", INITIALIZE},
        {"Add Local Notification", "AddLocalNotification"},
        {"Cancel Local Notification", "CancelLocalNotification"},
        {"Cancel Local Notification All", "CancelLocalNotificationAll"},
        {"Set Text To System Clipboard", "SetTextToSystemClipboard"},
        {"Regist APNS Notification", "RegistAPNSNotification"},
        {"Show Alert", "ShowAlert"},
        {"Get Push Id", "GetPushId"},
        {"Get Scheme Data", "GetSchemeData"},
        {"Clear Scheme Data", "ClearSchemeData"},
        {"Get Network Status", "GetNetworkStatus"},
        {"Is Installed", "IsInstalled"},
        {"Get Keychain Value", "GetKeychainValue"},
        {"Set Keychain Value", "SetKeychainValue"},
        {"Get Shared Value", "GetSharedValue"},
        {"Set Shared Value", "SetSharedValue"},
        {"Start Device Loading", "StartDeviceLoading"},
        {"Stop Device Loading", "StopDeviceLoading"},
        {"Init Apple Account", "InitAppleAccount"},
        {"Login Apple Account", "LoginAppleAccount"},
        {"Logout Apple Account", "LogoutAppleAccount"},
        {"Get Language", "GetLanguage"},
        {"Get Free Space Mb", "GetFreeSpaceMb"},
    };
    AddTab("iOS", CAPTIONS);
}

void QelNativeExtensionTestMain::AddTab(std::string_view id, std::span<const Caption> captions)
{
    ApiTestEditor& editor = ApiTestEditor::Begin(id);
    for (const auto& [text, heading] : captions)
        editor.SetDataAction(text, [this, heading] { Run(heading); });
    editor.End();
}

void QelNativeExtensionTestMain::Run(std::string_view heading)
{
    if (heading == INITIALIZE)
    {
        StartRoutine(Co_Initialize());
        return;
    }
    for (const std::string_view line : {heading, std::string_view(" "), std::string_view("  + STEP SUCCESS")})
        ApiTestEditor::Log(line);
    ACTIONS.at(heading)(*_sne, _market);
}

// Initializes the phone's plugin first for no platform, which has to fail.
platform::Routine QelNativeExtensionTestMain::Co_Initialize()
{
    const std::string& activity = NativeSettings::Instance().mainActivity;
    const auto initialize = [this, &activity](EPlatformType platform)
    {
        return AwaitAnswer<bool>(_sne->PATIENCE, false, [this, &activity, platform](const auto& done)
                                 { _sne->Initialize(done, activity, platform); });
    };
    ApiTestEditor::Log(INITIALIZE);
    ApiTestEditor::Log(" ");
    ApiTestEditor::Log("  + STEP FAIL");
    ApiTestEditor::Log(Format("    - result: {0}", co_await initialize(EPlatformType::Unknown)));

    ApiTestEditor::Log(" ");
    ApiTestEditor::Log("  + STEP SUCCESS");
    ApiTestEditor::Log(Format("    - result: {0}", co_await initialize(_platform)));
    if (const auto* device = _sne->DeviceData())
        PrintDevice(*device);
}
}
