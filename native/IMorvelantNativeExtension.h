#pragma once

#include "framework/core/settings/BuildEnums.h"
#include "native/IAppleAccountData.h"
#include "native/IDeviceData.h"

#include <functional>

namespace game::QelNativeExtention
{
// What start-up and the account need of the phone. Every callback may be left empty.
class IMorvelantNativeExtension
{
public:
    static constexpr double PATIENCE = 10; // Seconds after which a silent phone has failed.
    using Done = std::function<void(bool success)>;
    template <class T>
    using Answered = std::function<void(bool success, const T& value)>;

    virtual ~IMorvelantNativeExtension() = default;

    // Each is none until the phone has answered.
    virtual const IDeviceData* DeviceData() const = 0;
    virtual const IAppleAccountData* AppleAccountData() const = 0;

    virtual void Initialize(Done callback, const std::string& mainActivityClassName,
                            EPlatformType platform) = 0;
    // "MOBILE", "WIFI" or "NOT_CONNECTED"; the last also before Initialize.
    virtual std::string GetNetworkStatus() const = 0;
    virtual void GetNetworkStatus(Answered<std::string> callback) = 0;
    virtual void CancelLocalNotificationAll(Done callback) = 0;

    virtual void InitAppleAccount(Done callback) = 0;
    virtual void LoginAppleAccount(Done callback, const std::string& profileScope) = 0;
    virtual void LogoutAppleAccount(Done callback) = 0;
};
}
