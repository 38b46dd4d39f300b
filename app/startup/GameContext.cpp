/*
 * Builds the context through which the start-up steps reach this game. MakeGameContext creates an
 * empty one and has three helpers fill separate groups of members: build data, services and
 * screens. Most services are handed over as functions, which look up the singleton when a step
 * calls them. Members that aren't set here keep the defaults of the struct. The title is passed
 * along as a reference that may become empty, so the login button's function tests it before use.
 */
#include "app/startup/GameContext.h"

#include "analytics/ports/CrashKitPort.h"
#include "app/hooks/QelApplicationExtensionProc.h"
#include "app/session/MaintenanceController.h"
#include "app/session/UnsavedFiles.h"
#include "app/startup/Context.h"
#include "app/startup/StartupPopups.h"
#include "app/title/TitleMain.h"
#include "events/AchievementController.h"
#include "events/EventController.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QELCommon.h"
#include "native/MorvelantNativeExtension.h"
#include "native/NativeSettings.h"
#include "native/push/MorvelantFcmExtension.h"
#include "native/reminders/PushNotificationController.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "server/api/ApiSpec.h"
#include "server/api/Server.h"
#include "server/api/transport/ServerRequestManager.h"
#include "server/model/ServerModel.h"
#include "server/model/cache/ServerModelCacheController.h"
#include "server/records/player/UserData.h"
#include "server/statics/Statics.h"
#include "server/statics/locale/LocaleUrl.h"
#include "services/ServiceSettings.h"
#include "services/agegate/AgeGateManager.h"
#include "services/notices/PublicNotificationManager.h"
#include "versus/league/boosts/RoyalBoostController.h"
#include "xpromo/XPromoController.h"

namespace game
{
namespace
{
using Context = QelApplication::Context;

// Its address serves as a getter: the singleton is looked up at each call, not while the context
// is filled. The pointer to T converts to the interface that the getter promises.
template <class T>
T* InstanceOf()
{
    return &T::Instance();
}

// Whether he wants messages is not known before the server has told it.
bool IsPushSubscribable()
{
    constexpr std::string_view FINDING = "QelApplicationHelper::IsPushSubscribable()-> {0} ";
    const auto user = ServerModel::Instance().user_data();
    const bool isKnown = user->DirtyFlag();
    platform::Log::Info(isKnown ? platform::Format(FINDING, user->IsPushDisabled())
                                : platform::Format(FINDING, "ServerModel.Instance.user_data null"));
    // Unknown counts as no, so a caller that asks too early gets false even for a player who wants
    // messages.
    return isKnown && !user->IsPushDisabled();
}

// Every text that the context's check wants non-empty is set here, so an empty value in the native
// settings makes Init refuse the context.
void SetBuild(Context& context)
{
    context.AppId = QelBuildSettings::APP_ID();
    context.AppName = "zq8w";
    context.AppVersion = QelBuildSettings::CLIENT_VERSION();
    context.AppBundleId = NativeSettings::Instance().appIdentifier;
    context.MainActivityName = NativeSettings::Instance().mainActivity;
    context.DefaultCountry = "kr";
    context.PlatformType = EPlatformType::Android;
    context.Deploy = QelBuildSettings::Deploy();
    context.Market = EMarket::google;
    // Can't be left empty while SetServices sets GetLocaleUrl, as the context's check demands both
    // together.
    context.SupportedLocaleCodes = {ELocaleCode::ko, ELocaleCode::en};
    context.UrlImageSavePath = QELCommon::localSavePath();
    // The members not named here stay empty strings. The assignment itself fills the optional,
    // which is what the context's check looks at.
    context.AccountParam = {.PlumoAppId = ServiceSettings::Instance().plumoAppId,
                            .PlumoAppSecret = ServiceSettings::Instance().plumoAppSecret};
}

void SetServices(Context& context)
{
    context.GetStatics = InstanceOf<Statics>;
    context.GetServerModel = InstanceOf<ServerModel>;
    context.GetServer = InstanceOf<Server>;
    context.GetFcm = InstanceOf<MorvelantFcmExtension>;
    context.GetApiSpec = InstanceOf<ApiSpec>;
    context.GetServerRequestManager = InstanceOf<ServerRequestManager>;
    context.GetAgeGateManager = InstanceOf<AgeGateManager>;
    context.GetQelNativeExtension = InstanceOf<MorvelantNativeExtension>;
    // A lambda, since the table belongs to Statics and has no Instance of its own to give to
    // InstanceOf.
    context.GetLocaleUrl = [] { return &Statics::Instance().AllocLocale(); };
    // Unlike the getters around it, this is a plain pointer, so the manager is looked up now,
    // while the context is being filled.
    context.PublicNotification = &PublicNotificationManager::instance();
    context.GetUnixServerTimeNow = [] { return ServerTime::Now().UnixMilliseconds(); };
    context.GetClientTimeNow = ServerTime::Now;
    context.IsPushSubscribable = IsPushSubscribable;
    // Takes whatever arguments the delegate passes, here three texts, and hands them on in the
    // same order.
    context.SendCrashException = [](auto... report)
    { CrashKitPort::Current().RecordCustomException(report...); };
    // Made anew for each context, so a second start-up doesn't meet controllers that still hold
    // the state of the first. The context shares their ownership with whoever copies the pointers.
    context.Controllers = {
        std::make_shared<MaintenanceController>(), std::make_shared<EventController>(),
        std::make_shared<AchievementController>(), std::make_shared<PushNotificationController>(),
        std::make_shared<XPromoController>(),      std::make_shared<ServerModelCacheController>(),
        std::make_shared<RoyalBoostController>(),  std::make_shared<UnsavedFiles>(),
    };
}

void SetScreens(Context& context, const platform::Ref<TitleMain>& titleMain)
{
    context.ShowAlertPopup = StartupPopups::OnShowAlertPopup;
    context.ShowConfirmPopup = StartupPopups::OnShowConfirmPopup;
    // The popup needs just the function that takes the choice, so the first argument is dropped.
    context.ShowAlertDiffAccount = [](const auto&, const auto& choose)
    { StartupPopups::OnShowAlertDiffAccount(choose); };
    // Holds its own copy of the reference, because the button may be asked for long after this
    // function has returned. If the title is gone by then, nothing is shown and chosen isn't
    // called.
    context.ShowAccountBtn = [titleMain](const TitleMain::LoginChosen& chosen)
    {
        if (titleMain)
            titleMain->ShowSnsLoginButton(true, chosen);
    };
}
}

// The helpers write different members, so their order is free. The hooks get the same title as the
// login button.
std::shared_ptr<Context> MakeGameContext(const platform::Ref<TitleMain>& titleMain)
{
    auto context = std::make_shared<Context>();
    SetBuild(*context);
    SetServices(*context);
    SetScreens(*context, titleMain);
    context->ExtensionProc = std::make_shared<QelApplicationExtensionProc>(titleMain);
    return context;
}
}
