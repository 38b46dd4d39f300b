#include <utility>

#include "native/MorvelantNativeExtension.h"
#include "native/NativeSettings.h"
#include "native/actions/NativeAction.h"
#include "native/messages/QelNativeAppleAccountData.h"

namespace game
{
using enum EQelNativeAction;
using enum NativeAction::InLog;
using platform::Log;

namespace
{
constexpr std::string_view IOS_ONLY = "iOS Support only";
constexpr std::string_view IOS_PUSH_ONLY = "iOS Support Only";

std::string SharedKey(const std::string& key, const std::string& bundleId = {})
{
    return (bundleId.empty() ? NativeSettings::Instance().appIdentifier : bundleId) + "_" + key;
}

void EndWithoutAnswer(const NativeAction& action, const NativeAction::Done& callback)
{
    action.Log("End. result is null. FALSE");
    if (callback)
        callback(false);
}
}

void MorvelantNativeExtension::RegistAPNSNotification(Done callback)
{
    NativeAction("RegistAPNSNotification")
        .Require(IsPlatformIOS(), IOS_PUSH_ONLY)
        .Send(QelNativeCallSimple(APNS_NOTIFICATION_REGIST), std::move(callback));
}

void MorvelantNativeExtension::GetPushId(Answered<std::string> callback)
{
    NativeAction("GetPushId")
        .Require(IsPlatformIOS(), IOS_PUSH_ONLY)
        .Ask(QelNativeCallSimple(GET_PUSH_ID), std::move(callback), &QelNativeResult_PushId::PushId, "pushId",
             HIDDEN);
}

void MorvelantNativeExtension::GetKeychainValue(Answered<std::string> callback)
{
    const QelNativeCallSimple call(GET_KEYCHAIN_VALUE);
    NativeAction("GetKeychainValue")
        .Require(IsPlatformIOS(), IOS_ONLY)
        .Ask(call, std::move(callback), &QelNativeResult_KeychainValue::Value, "value", HIDDEN);
}

void MorvelantNativeExtension::SetKeychainValue(Done callback, const std::string& value)
{
    const QelNativeCall<QelNativeCallData_SetKeychainValue> call(SET_KEYCHAIN_VALUE, value);
    NativeAction("SetKeychainValue").Require(IsPlatformIOS(), IOS_ONLY).Send(call, std::move(callback));
}

void MorvelantNativeExtension::GetSharedValue(Answered<std::string> callback, const std::string& key,
                                              const std::string& bundleId)
{
    const QelNativeCall<QelNativeCallData_GetSharedValue> call(GET_SHARED_VALUE, SharedKey(key, bundleId));
    NativeAction("GetSharedValue")
        .Require(IsPlatformIOS(), IOS_ONLY)
        .Ask(call, std::move(callback), &QelNativeResult_KeychainValue::Value, "value", HIDDEN);
}

void MorvelantNativeExtension::SetSharedValue(Done callback, const std::string& key, const std::string& value)
{
    const QelNativeCall<QelNativeCallData_SetSharedValue> call(SET_SHARED_VALUE, SharedKey(key), value);
    NativeAction("SetSharedValue").Require(IsPlatformIOS(), IOS_ONLY).Send(call, std::move(callback));
}

void MorvelantNativeExtension::StartDeviceLoading(Done callback)
{
    NativeAction("StartDeviceLoading")
        .Require(IsPlatformIOS(), IOS_ONLY)
        .Send(QelNativeCallSimple(START_DEVICE_LOADING), std::move(callback));
}

void MorvelantNativeExtension::StopDeviceLoading(Done callback)
{
    NativeAction("StopDeviceLoading")
        .Require(IsPlatformIOS(), IOS_ONLY)
        .Send(QelNativeCallSimple(STOP_DEVICE_LOADING), std::move(callback));
}

void MorvelantNativeExtension::InitAppleAccount(Done callback)
{
    const NativeAction action("InitAppleAccount");
    action.Require(IsPlatformIOS(), IOS_ONLY);
    const auto take = [=, this](const QelNativeAppleAccountData* answer)
    {
        if (!answer)
            return EndWithoutAnswer(action, callback);
        _appleAccountData = std::make_unique<QelNativeAppleAccountData>(*answer);
        action.End(callback, !answer->HasError());
    };
    action.Await<QelNativeAppleAccountData>(QelNativeCallSimple(INIT_APPLE_ACCOUNT), take);
}

void MorvelantNativeExtension::LoginAppleAccount(Done callback, const std::string& profileScope)
{
    const NativeAction action("LoginAppleAccount");
    action.Require(IsPlatformIOS(), IOS_ONLY);
    if (!_appleAccountData)
    {
        Log::Error("[MorvelantNativeExtension.LoginAppleAccount] Not initialize AppleAccountSystem. Please "
                   "call InitAppleAccount first.");
        return action.End(callback, false);
    }
    const EAppleAccountStatus status = _appleAccountData->Status();
    if (status == EAppleAccountStatus::LoggedIn)
        return action.End(callback, true);
    if (status == EAppleAccountStatus::ImpossibleLogin || status == EAppleAccountStatus::Unknown)
    {
        Log::Warning("[MorvelantNativeExtension.LoginAppleAccount] Invalid status.");
        return action.End(callback, false, platform::Format("status: {0}", status));
    }

    const auto take = [=, this](const QelNativeResult_LoginAppleAccount* answer)
    {
        if (!answer)
            return EndWithoutAnswer(action, callback);
        _appleAccountData->Set(*answer);
        action.Log(platform::Format("End. status: {0}", _appleAccountData->Status()));
        if (callback)
            callback(_appleAccountData->Status() == EAppleAccountStatus::LoggedIn);
    };
    const QelNativeCall<QelNativeCallData_LoginAppleAccount> call(LOGIN_APPLE_ACCOUNT, profileScope);
    action.Await<QelNativeResult_LoginAppleAccount>(call, take);
}

void MorvelantNativeExtension::LogoutAppleAccount(Done callback)
{
    NativeAction("LogoutAppleAccount")
        .Require(IsPlatformIOS(), IOS_ONLY)
        .Send(QelNativeCallSimple(LOGOUT_APPLE_ACCOUNT), callback);
}
}
