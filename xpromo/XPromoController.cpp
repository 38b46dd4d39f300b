/*
 * Ties the promotion Manager to sign-in, lobby, matches and app focus. Init activates the
 * controller for players with an account and starts the Manager, whose answers return through
 * ToController. Most events then act only if IsReady holds, and _currentSceneState tells a first
 * lobby entry, which starts a session, from later ones, which report play. When the lobby comes
 * before the Manager is ready, _isLobbyWaiting lets OnInitialized make up for the entry.
 */
#include "xpromo/XPromoController.h"

#include "account/AccountManager.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/news/ObserverManager.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/settings/QelPaymentSettings.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "platform/time/Once.h"
#include "platform/time/Timers.h"
#include "server/model/ServerModel.h"
#include "server/records/player/UserAttr.h"
#include "server/statics/Statics.h"
#include "server/statics/locale/LocaleUrl.h"
#include "server/statics/table/Audience.h"
#include "services/agegate/AgeGateManager.h"
#include "shell/due/Due.h"
#include "xpromo/manager/Manager.h"

namespace game
{
using CrossPromotion::DEPLOY;
using CrossPromotion::Manager;
using platform::Format;
using platform::Log;

namespace
{
constexpr std::string_view COUNTRY = "kr";
constexpr std::string_view PAYING_USER = "PU";
constexpr std::string_view NON_PAYING_USER = "NPU";

DEPLOY PromotionDeploy()
{
    // A build that is neither service nor stage falls through to DEV.
    if (QelBuildSettings::IsService())
        return DEPLOY::SERVICE;
    return QelBuildSettings::IsStage() ? DEPLOY::STAGE : DEPLOY::DEV;
}

Manager::Settings PromotionSettingsOfBuild()
{
    using Market = CrossPromotion::ANDROID_MARKET;
    // Without user information the platform id is sent empty.
    const auto* user = AccountManager::Instance().UserInfo();
    return {.deploy = PromotionDeploy(),
            .platformId = user ? user->Id() : "",
            .appId = QelBuildSettings::APP_ID(),
            .clientVersion = QelBuildSettings::CLIENT_VERSION(),
            .deviceId = QELCommon::DeviceUniqueIdentifier(),
            .language = std::string(platform::EnumName(Statics::Instance().AllocLocale().CurrentCode())),
            .aos_market = QelPaymentSettings::Market() == QelPaymentSettings::MARKET::ONESTORE
                              ? Market::ONE_STORE
                              : Market::GOOGLE,
            .isIos = ServerStatics::Audience::OfThisBuild().market == "ios"};
}

// Answers may come when the game has gone back to its title, and the controller with it.
template <class Argument>
auto ToController(void (XPromoController::*hear)(Argument))
{
    // Only the member pointer is captured, and the controller is looked up anew for each answer.
    // If it is no longer registered, the answer is dropped. The argument's type follows from the
    // handler, so one template serves the flag and the list of ids.
    return [hear](Argument argument)
    {
        QelAppController& hub = QelAppController::Instance();
        if (hub.IsRegistered<XPromoController>())
            (hub.GetController<XPromoController>()->*hear)(argument);
    };
}
}

void XPromoController::Init()
{
    // Reset before the guest check, so that a guest who follows a signed-in player doesn't inherit
    // the activation.
    _isActivated = false;
    _currentSceneState = ESceneState::LOBBY_FROM_TITLE;
    if (AccountManager::Instance().IsGuest())
        return;
    // Has to be set before the Manager starts. Its answer runs OnInitialized, which may enter the
    // lobby, and that needs IsReady to be true.
    _isActivated = true;

    Manager& manager = Manager::Instance();
    manager.Init(ToController(&XPromoController::OnInitialized), PromotionSettingsOfBuild());
    manager.AddListener_ShowCompletePopup(ToController(&XPromoController::OnCompletedPromotion));
    manager.AddListener_SessionCallback(ToController(&XPromoController::OnSessionCallback));
    manager.SetAge(AgeGateManager::Instance().Age());
    manager.SetCountryCode(COUNTRY);
    // The count comes as text. "0" makes him a non-paying user, "1" or more a paying one.
    const bool hasPaid = QelExtensionMethod::ToInt(ServerModel::Instance().user_attr()->pay_count()) > 0;
    manager.SetTiers(std::string(hasPaid ? PAYING_USER : NON_PAYING_USER));
    Log::Info("<color=#ff8855>[XPromoController.Init]</color> Done.");
}

void XPromoController::Release()
{
    // From here on IsReady is false, so changes of focus do nothing, and Retry finds nothing to
    // wait for.
    _isActivated = false;
}

bool XPromoController::IsReady() const
{
    return _isActivated && Manager::IsInitialized();
}

bool XPromoController::Retry() const
{
    // Three cases: an inactive controller loads nothing and returns true, a ready one returns
    // true, and one still waiting loads again. IsReady is asked once more below, in case the load
    // has finished at once.
    if (_isActivated && !IsReady())
        Manager::Instance().Load();
    return !_isActivated || IsReady();
}

void XPromoController::RefreshXPromoBadge(bool inValue)
{
    ObserverManager::it().Dispatch(EObserverEventKey::SET_XPROMO_BADGE_UI, QELCommon::Hash("SET", inValue));
}

// The start-up doesn't wait for the promotions, so the player may be in the lobby already.
void XPromoController::OnInitialized(bool isDone)
{
    RefreshXPromoBadge(isDone);
    // Without the check of _isLobbyWaiting, an answer during a match would run the lobby's steps
    // there and set the state to LOBBY.
    if (isDone && _isLobbyWaiting)
        OnEnterLobby();
}

// ---- Where the player is

void XPromoController::OnEnterLobby()
{
    Log::Info("<color=#ff8855>[XPromoController.OnEnterLobby]</color> Begin.");
    if (AccountManager::Instance().IsGuest())
        return;
    // Written on each entry past the guest check, so one that finds the promotions ready also ends
    // an earlier wait.
    _isLobbyWaiting = !IsReady();
    if (_isLobbyWaiting)
        return Log::Warning("[XPromoController.OnEnterLobby] Is not activated");

    RefreshXPromoBadge(true);
    Manager& manager = Manager::Instance();
    manager.SendInstallEvent();
    // The stage before the current one counts as cleared: at stage 12 this reports 11. At 0 the
    // result is -1 and nothing is sent.
    if (const int stage = ServerModel::Instance().currentStage() - 1; stage >= 0)
    {
        const bool result = manager.SendStageClearEvent(stage);
        Log::Info(
            Format("<color=#ffff00>[XPromoController]</color> SendStageClearEvent. stage: {0}, result : {1}",
                   stage, result));
    }
    // The exchange reads the old state and sets LOBBY in one step. The first entry after Init
    // starts the session, and later ones report play instead. OnEnterFocus and OnLeaveFocus rely
    // on LOBBY being set here.
    if (std::exchange(_currentSceneState, ESceneState::LOBBY) == ESceneState::LOBBY_FROM_TITLE)
        manager.StartSession();
    else
        Log::Info(
            Format("[XPromoController] SendStagePlayEvent Result : {0}", manager.SendStagePlayEvent(1)));
    if (!manager.SendToServerCompleteXPromo())
        Log::Info("[XPromoController.OnEnterLobby] Failed to send to complete xpromo");
}

void XPromoController::OnLeaveLobby()
{
    // Cleared even if nothing is ready, or a late OnInitialized would enter a lobby that the
    // player has left.
    _isLobbyWaiting = false;
    if (IsReady())
        RefreshXPromoBadge(false);
}

// Start, failure and clearing of a game all come here. While the state is INGAME, a change of
// focus neither ends nor starts a session.
void XPromoController::SetInGame(bool isInGame)
{
    // The first session is still to come.
    if (_isActivated && _currentSceneState != ESceneState::LOBBY_FROM_TITLE)
        _currentSceneState = isInGame ? ESceneState::INGAME : ESceneState::LOBBY;
}

// Whoever comes back from another app may have achieved something there.
void XPromoController::OnEnterFocus(float inElapsedTime)
{
    // Before the first lobby entry the state is still LOBBY_FROM_TITLE, so coming back to the app
    // then leaves the first session to OnEnterLobby.
    if (IsReady() && _currentSceneState == ESceneState::LOBBY)
        Manager::Instance().StartSession();
}

void XPromoController::OnLeaveFocus()
{
    // The same conditions as in OnEnterFocus, so that a session ended here is one that the return
    // can start again.
    if (!IsReady() || _currentSceneState != ESceneState::LOBBY)
        return;
    if (PopupManager::Instance().IsActiveXPromoPopup())
        PopupManager::Instance().CloseXPromoPopup();
    Manager::Instance().EndSession();
}

// ---- What he has earned

// RewardsInLobby.cpp tells the player.
void XPromoController::OnCompletedPromotion(const std::vector<int>& inPromoIds)
{
    if (!inPromoIds.empty())
        Due::AskAgain();
}

// ---- For public notices

platform::DateTime XPromoController::GetCurrentTime()
{
    return ServerTime::Now().Calendar();
}

bool XPromoController::CheckXpromo(int xpromoId)
{
    return Manager::Instance().IsAvailableXPromotion_V2(xpromoId);
}

// The notice takes no taps until then, and the promotion server may be silent.
void XPromoController::OpenXPromo(int xpromoId, const std::function<void()>& doneCallback)
{
    constexpr float PATIENCE = 5;
    // The answer and the timer both call this, and the first one counts. An answer after 2 seconds
    // opens the app, and the timer then changes nothing. If the timer is first, a later answer no
    // longer opens the app.
    const auto answered = platform::Once(
        [xpromoId, doneCallback](bool success)
        {
            // After a failure, or for an id that the Manager doesn't know, no app opens, yet
            // doneCallback still runs so that the notice can go on.
            if (const auto xpromo = success ? Manager::Instance().GetXpromo(xpromoId) : nullptr)
                Manager::Instance().GoToApp(xpromo->dest_app_id);
            if (doneCallback)
                doneCallback();
        });
    platform::Timers::After(PATIENCE, std::make_shared<platform::Subscription::Link>(),
                            [answered] { answered(false); });
    Manager::Instance().RequestUserPromo(answered, std::to_string(xpromoId),
                                         CrossPromotion::RequestType::Normal, CrossPromotion::Path::Notice);
}
}
