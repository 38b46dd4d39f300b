#pragma once

#include "framework/core/settings/BuildEnums.h"

#include <functional>
#include <string>

namespace game
{
class IQelServerBase;
class IQelServerModelBase;
}
namespace game::QelNativeExtention
{
class IMorvelantNativeExtension;
}

namespace game::QelAccount
{
class ITestUserData;

// What start-up tells the account. All that it points to outlives the account's Release.
struct InitParam
{
    bool IsEditorMode = false; // Users are made up, and no platform is asked.
    const ITestUserData* TestUserData = nullptr;
    IQelServerBase* Server = nullptr;
    IQelServerModelBase* ServerModel = nullptr;
    std::string Country{};
    std::string DeviceUniqueId{};
    EDeploy Deploy = EDeploy::DEV;
    std::string LineScheme{};
    std::string LineGcmId{};
    std::string FacebookAppId{};
    EPlatformType PlatformType = EPlatformType::Editor;
    std::string PlumoAppId{};
    std::string PlumoAppSecret{};
    std::string AppVersion{};
    std::function<QelNativeExtention::IMorvelantNativeExtension*()> GetQelNativeExtension{};
    // Set by the account manager: nothing can stand in for the platform, so only the player ends the wait for
    // it.
    bool IsPlatformNeeded = false;

    std::string ToString() const; // A text for the log, and so without the secret.
};
}
