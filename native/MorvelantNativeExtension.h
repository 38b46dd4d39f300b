#pragma once

#include "native/IMorvelantNativeExtension.h"
#include "native/messages/LocalNotification.h"
#include "platform/time/Subject.h"

#include <memory>
#include <vector>

namespace game
{
class QelNativeAppleAccountData;
class QelNativeDeviceData;
struct QelNativeResult_Base;

// The game's one door to the phone's own services, one method an action.
//
// Actions that bring something back call back when the phone has answered: on a later frame, or in the
// editor at once. Only one of them can be under way, its callback included; any other action meanwhile
// hears false and an empty value. The rest tell at once whether they were handed to the phone.
class MorvelantNativeExtension final : public QelNativeExtention::IMorvelantNativeExtension
{
public:
    static MorvelantNativeExtension& Instance();
    MorvelantNativeExtension();
    ~MorvelantNativeExtension() override;

    void Initialize(Done callback, const std::string& mainActivityClassName, EPlatformType platform) override;
    bool IsInited() const { return _isInited; } // Also true after a failed answer.
    bool IsPlatformIOS() const { return _platform == EPlatformType::iOS; }
    bool IsPlatformAndroid() const { return _platform == EPlatformType::Android; }
    const QelNativeResult_Base& LastError() const;

    // ---- The device
    const QelNativeExtention::IDeviceData* DeviceData() const override;
    std::string GetNetworkStatus() const override;
    void GetNetworkStatus(Answered<std::string> callback) override;
    void GetFreeSpaceMb(const Answered<int>& callback);
    void GetLanguage(Answered<std::string> callback);
    void IsInstalled(Answered<bool> callback, const std::string& packageName);
    void GetSchemeData(Answered<std::string> callback); // The data of the link that launched the app.
    void ClearSchemeData(Done callback);
    void InstallInAppUpdate(const Done& callback);

    platform::Subject<std::string> OnChangedNetworkStatus;
    std::function<void()> OnInAppUpdateDownloaded;

    // ---- What the player sees of the system
    void AddLocalNotification(Done callback, const LocalNotification& notification);
    void CancelLocalNotification(Done callback, int alarmId, int type);
    void CancelLocalNotificationAll(Done callback) override;
    void SetTextToSystemClipboard(Done callback, const std::string& text);
    // Tells whether okay was pressed. Without a cancel label that is the only button.
    void ShowAlert(const Answered<bool>& callback, const std::string& title, const std::string& message,
                   const std::string& okay = {}, const std::string& cancel = {});

    // ---- Android only: elsewhere these throw QelNativeNotSupportException
    void GetPermissionGrantType(Answered<EPermissionGrantType> callback, const std::string& permissionName);
    void GetAllUngrantedPermissions(Answered<std::vector<std::string>> callback);
    void RequestPermission(Answered<std::vector<EPermissionGrantType>> callback,
                           const std::vector<std::string>& permissionNames);
    void ClearInstallReferrer(Done callback);

    // ---- iOS only, likewise
    void RegistAPNSNotification(Done callback);
    void GetPushId(Answered<std::string> callback);
    void GetKeychainValue(Answered<std::string> callback);
    void SetKeychainValue(Done callback, const std::string& value);
    // What the app of that bundle id has set; without one, this app.
    void GetSharedValue(Answered<std::string> callback, const std::string& key,
                        const std::string& bundleId = {});
    void SetSharedValue(Done callback, const std::string& key, const std::string& value);
    void StartDeviceLoading(Done callback);
    void StopDeviceLoading(Done callback);

    const QelNativeExtention::IAppleAccountData* AppleAccountData() const override;
    void InitAppleAccount(Done callback) override;
    void LoginAppleAccount(Done callback, const std::string& profileScope) override;
    void LogoutAppleAccount(Done callback) override; // Leaves the account's data as it is.

private:
    void OnChangeNetworkStatus(const std::string& json);
    void OnDownloadInAppUpdate(const std::string& json);

    EPlatformType _platform = EPlatformType::Unknown;
    bool _isInited = false;
    std::unique_ptr<QelNativeDeviceData> _deviceData;
    std::unique_ptr<QelNativeAppleAccountData> _appleAccountData;
};
}
