#pragma once

#include "account/AccountManager.h"
#include "app/startup/AccountParam.h"
#include "app/startup/PopupRequests.h"
#include "app/startup/QelApplication.h"
#include "framework/core/time/ServerTime.h"
#include "server/statics/locale/ELocaleCode.h"
#include "services/agegate/AgeGateEnums.h"

#include <optional>
#include <span>

namespace platform
{
class FormatArgument;
}

namespace game
{
class BasePublicNotificationManager;
class IAgeGateManager;
class IControllable;
class IExtensionProc;
class IQelApiSpecBase;
class IQelFcmBase;
class IQelServerBase;
class IQelServerModelBase;
class IQelServerRequestManagerBase;
class IQelStaticsBase;
class LocaleUrl;
namespace QelNativeExtention
{
class IMorvelantNativeExtension;
}

// All that the steps know of the game.
struct QelApplication::Context
{
    template <class T>
    using Getter = std::function<T*()>;
    // A game that leaves for the title instead of answering needn't call back.
    using ShowAlertPopupDelegate = std::function<void(EAlertType type, const std::function<void()>& done)>;
    using ShowConfirmPopupDelegate =
        std::function<void(EConfirmType type, const std::function<void(bool yes)>& done)>;
    using GetLocaleTextDelegate =
        std::function<std::string(std::string_view key, std::span<const platform::FormatArgument> arguments)>;

    static constexpr const char* DEFAULT_URL_FOOT_PRINT = "https://steps.example.com/users/step";

    // Logs the first member that the steps can't do without.
    bool IsInvalidContextMember() const;

    // ---- The build
    int AppId = 0;
    std::string AppName; // A short tag.
    std::string AppVersion;
    std::string AppBundleId;
    std::string MainActivityName;
    std::string DefaultCountry; // Taken where the device tells none.
    EPlatformType PlatformType = EPlatformType::Unknown;
    EDeploy Deploy = EDeploy::DEV;
    EMarket Market = EMarket::NONE;
    EOSKey OSKey = EOSKey::a;
    EBuildGroup BuildGroup = EBuildGroup::KR;

    // ---- Its services
    Getter<IQelStaticsBase> GetStatics;
    Getter<IQelServerModelBase> GetServerModel;
    Getter<IQelServerBase> GetServer;
    Getter<IQelFcmBase> GetFcm;
    Getter<IQelApiSpecBase> GetApiSpec;
    Getter<IQelServerRequestManagerBase> GetServerRequestManager;
    Getter<IAgeGateManager> GetAgeGateManager;
    Getter<QelNativeExtention::IMorvelantNativeExtension> GetQelNativeExtension;
    BasePublicNotificationManager* PublicNotification = nullptr;
    std::vector<std::shared_ptr<IControllable>> Controllers; // They join the hub.
    std::shared_ptr<IExtensionProc> ExtensionProc;

    // ---- Texts: a table that the steps load, or a function of a game that loads its own
    Getter<LocaleUrl> GetLocaleUrl;
    GetLocaleTextDelegate GetLocaleText;
    std::vector<ELocaleCode> SupportedLocaleCodes;
    ELocaleCode DefaultLocaleCode = ELocaleCode::ko;

    // ---- Web images
    int UrlImageCapacity = 50;    // The number of pictures kept in memory.
    std::string UrlImageSavePath; // If empty, the platform's usual folder.

    // ---- The player
    std::optional<game::AccountParam> AccountParam;
    const QelAccount::ITestUserData* AccountTestUserData = nullptr;
    double YadSessionManagerCoolTime = 1800; // An absence of so many milliseconds doesn't end his session.
    std::function<void()> RequestYadSession;
    std::function<bool()> IsPushSubscribable;
    bool AgeGateIsSkipable = true;
    ERegulation AgeGateRegulation = ERegulation::KR;
    EScreenStyle AgeGateScreenStyle = EScreenStyle::Portrait;

    // ---- What he is shown
    ShowAlertPopupDelegate ShowAlertPopup;
    ShowConfirmPopupDelegate ShowConfirmPopup;
    AccountManager::ShowAccountBtnDelegate ShowAccountBtn;
    AccountManager::ShowAlertDiffAccount ShowAlertDiffAccount;
    std::function<void()> OnClickBackKey; // Called where there is a BackKeyController.

    // ---- Clocks
    std::function<double()> GetUnixServerTimeNow; // Whole milliseconds.
    std::function<ServerTime()> GetClientTimeNow;

    // ---- Reports
    bool UseFootPrint = true;
    std::string UrlFootPrint = DEFAULT_URL_FOOT_PRINT;
    std::string SlackChannelUrl;
    std::string MonitorUrl;
    bool EnableCollectError = true;
    bool EnableCollectAssert = true;
    bool EnableCollectWarning = false;
    bool EnableCollectLog = false;
    bool EnableCollectException = true;
    std::vector<std::string> CollectLogIgnoers;
    std::function<void(std::string_view text, std::string_view content, std::string_view stackTrace)>
        SendCrashException;
};
}
