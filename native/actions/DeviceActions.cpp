#include <utility>

#include "native/MorvelantNativeExtension.h"
#include "native/QelNativeNotSupportException.h"
#include "native/actions/NativeAction.h"
#include "native/messages/QelNativeDeviceData.h"
#include "native/messages/QelNativeResults.h"
#include "platform/device/NetworkState.h"

namespace game
{
using enum EQelNativeAction;
using platform::Log;

std::string MorvelantNativeExtension::GetNetworkStatus() const
{
    const NativeAction action("GetNetworkStatus");
    const std::string status = MorvelantResponseHandler::Instance().GetNetworkStatus();
    action.Log("End. status: " + status);
    return status;
}

void MorvelantNativeExtension::GetNetworkStatus(Answered<std::string> callback)
{
    const NativeAction action("GetNetworkStatus");
    if (IsPlatformAndroid())
        return action.Ask(QelNativeCallSimple(GET_NETWORK_STATUS), callback,
                          &QelNativeResult_Network::NetworkType, "status");
    if (_platform != EPlatformType::Editor && !IsPlatformIOS())
        throw QelNativeNotSupportException("Invalid platform.");

    const std::string status = platform::NetworkState::Current().Status();
    action.Log("End. status: " + status);
    if (callback)
        callback(true, status);
}

void MorvelantNativeExtension::OnChangeNetworkStatus(const std::string& json)
{
    if (const auto result = ReadNativeResult<QelNativeResult_Network>(json))
        OnChangedNetworkStatus.Send(result->NetworkType());
    else
        Log::Error("[MorvelantNativeExtension.OnChangeNetworkStatus] Result is null.");
}

void MorvelantNativeExtension::GetFreeSpaceMb(const Answered<int>& callback)
{
    const Answered<int> keep = [=, this](bool success, int size)
    {
        if (success && _deviceData)
            _deviceData->SetFreeSpaceMb(size);
        if (callback)
            callback(success, size);
    };
    NativeAction("GetFreeSpaceMb")
        .Ask(QelNativeCallSimple(GET_FREE_SPACE_MB), keep, &QelNativeResult_FreeStorageSize::Size, "size");
}

void MorvelantNativeExtension::GetLanguage(Answered<std::string> callback)
{
    NativeAction("GetLanguage")
        .Ask(QelNativeCallSimple(GET_LANGUAGE), std::move(callback), &QelNativeResult_Language::Language,
             "language");
}

void MorvelantNativeExtension::IsInstalled(Answered<bool> callback, const std::string& packageName)
{
    const QelNativeCall<QelNativeCallData_IsInstalled> call(IS_INSTALLED, packageName);
    NativeAction("IsInstalled")
        .Ask(call, std::move(callback), &QelNativeResult_Installed::IsInstalled, "installed");
}

void MorvelantNativeExtension::GetSchemeData(Answered<std::string> callback)
{
    NativeAction("GetSchemeData")
        .Ask(QelNativeCallSimple(GET_SCHEME_DATA), std::move(callback),
             &QelNativeResult_SchemeData::SchemeData, "schemeData");
}

void MorvelantNativeExtension::ClearSchemeData(Done callback)
{
    NativeAction("ClearSchemeData").Send(QelNativeCallSimple(CLEAR_SCHEME_DATA), std::move(callback));
}

void MorvelantNativeExtension::InstallInAppUpdate(const Done& callback)
{
    const NativeAction action("InstallInAppUpdate");
    if (!_isInited)
    {
        Log::Error("[MorvelantNativeExtension.InstallInAppUpdate] not initialized.");
        return action.End(callback, false);
    }
    const EInAppUpdate status = _deviceData ? _deviceData->InAppUpdateStatus() : EInAppUpdate::None;
    if (status == EInAppUpdate::None || status == EInAppUpdate::NotAvailable)
    {
        Log::Error(platform::Format(
            "[QelNativeExtension] InstallInAppUpdate()-> Failed InAppUpdateStatus : {0}", status));
        return action.End(callback, false);
    }
    const QelNativeCallSimple call(status == EInAppUpdate::Downloaded ? IN_APP_UPDATE_INSTALL_FLEXIBLE
                                                                      : IN_APP_UPDATE_INSTALL_IMMEDIATE);
    action.Await<QelNativeResult_Base>(call, [=](const QelNativeResult_Base* answer)
                                       { action.End(callback, NativeAction::Succeeded(answer)); });
}

void MorvelantNativeExtension::OnDownloadInAppUpdate(const std::string& json)
{
    NativeLog::Verbose("OnDownloadInAppUpdate", "Begin. jsonToken: " + json);
    const auto result = ReadNativeResult<QelNativeResult_InAppUpdateDownloaded>(json);
    if (!result)
        return Log::Error("[MorvelantNativeExtension.OnDownloadInAppUpdate] Result is null.");
    if (result->IsDownloaded() && _deviceData)
        _deviceData->InAppUpdateDownloaded();
    if (OnInAppUpdateDownloaded)
        OnInAppUpdateDownloaded();
}
}
