/*
 * Opens the bridge to the phone and keeps what it tells of itself. Initialize sets up the plugin,
 * then the listeners, and then awaits the device's data, which DeviceData hands out from then on.
 * LastError is read from the response handler that all of this goes through.
 */
#include "native/MorvelantNativeExtension.h"

#include "native/actions/NativeAction.h"
#include "native/messages/QelNativeAppleAccountData.h"
#include "native/messages/QelNativeDeviceData.h"
#include "platform/scene/Global.h"

namespace game
{
using enum EQelNativeAction;

// Both are defined here because the header only declares the two data classes, and unique_ptr
// needs them complete to delete them.
MorvelantNativeExtension::MorvelantNativeExtension() = default;
MorvelantNativeExtension::~MorvelantNativeExtension() = default;

MorvelantNativeExtension& MorvelantNativeExtension::Instance()
{
    static platform::Global<MorvelantNativeExtension> instance;
    QelPluginLogger::RegisterColor(NativeLog::PLUGIN, "#569CD6");
    return *instance;
}

void MorvelantNativeExtension::Initialize(Done callback, const std::string& mainActivityClassName,
                                          EPlatformType platform)
{
    const NativeAction action("Initialize", platform::Format("mainActivityClassName: {0}, platform: {1}",
                                                             mainActivityClassName, platform));
    // Is set before anything can fail, so IsPlatformIOS and IsPlatformAndroid hold even if the
    // plugin doesn't start.
    _platform = platform;
    MorvelantResponseHandler& handler = MorvelantResponseHandler::Instance();
    // On this way out IsInited is left as it was and no listener is touched.
    if (!handler.InitPlugin(platform))
        return action.End(callback, false);

    // Clears the handler first, so that a second Initialize doesn't hear each event twice.
    handler.RemoveAllListeners();
    handler.AddListener(ON_CHANGED_NETWORK_STATUS,
                        [this](const std::string& json) { OnChangeNetworkStatus(json); });
    handler.AddListener(IN_APP_UPDATE_DOWNLOAD,
                        [this](const std::string& json) { OnDownloadInAppUpdate(json); });

    // Captures by value, since the answer may come after Initialize has returned and its arguments
    // are gone.
    const auto take = [=, this](const QelNativeDeviceData* answer)
    {
        _isInited = true;
        // Keeps its own copy of the answer, and drops the old data if there is none. This comes
        // before the callback, which may thus already read DeviceData.
        _deviceData = answer ? std::make_unique<QelNativeDeviceData>(*answer) : nullptr;
        action.Log("End. result: " + (answer ? answer->ToString() : ""));
        if (callback)
            callback(NativeAction::Succeeded(answer));
    };
    action.Await<QelNativeDeviceData>(
        QelNativeCall<QelNativeCallData_Init>(INITIALIZE, mainActivityClassName), take);
}

const QelNativeResult_Base& MorvelantNativeExtension::LastError() const
{
    return MorvelantResponseHandler::Instance().LastError();
}

const QelNativeExtention::IDeviceData* MorvelantNativeExtension::DeviceData() const
{
    // Stays owned here and is replaced by the next answer to Initialize, so callers shouldn't hold
    // on to the pointer.
    return _deviceData.get();
}

const QelNativeExtention::IAppleAccountData* MorvelantNativeExtension::AppleAccountData() const
{
    return _appleAccountData.get();
}
}
