/*
 * Carries the start-up from a finished login to a running ad service. AfterLogin first turns away
 * clients that are too old, then restarts the model's clocks and reports the login, and then stops
 * if there is maintenance. Only a player who passes both gates reaches the ad tracker and the ads.
 * A closed gate waits on Never, so the later steps of the start-up don't run behind its popup.
 */
#include "account/profile/PlayersOwn.h"
#include "analytics/AnalyticsHelper.h"
#include "analytics/SessionObserver.h"
#include "analytics/errors/AppLogCollector.h"
#include "app/hooks/Never.h"
#include "app/hooks/QelApplicationExtensionProc.h"
#include "app/navigation/AppManager.h"
#include "app/session/MaintenanceController.h"
#include "app/startup/OutsideRun.h"
#include "app/startup/QelApplicationHelper.h"
#include "assets/sound/SoundManager.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/files/UserConfig.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/SimpleLoading.h"
#include "server/model/ServerModel.h"
#include "server/model/time/HeartSimulator.h"
#include "server/model/time/TimeSimulator.h"
#include "server/records/identity/UserInfo.h"
#include "server/statics/Statics.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "server/status/ServerStatusChecker.h"
#include "services/ServiceSettings.h"
#include "services/ads/AdManager.h"
#include "services/ads/QelSoomlaTracebackHelper.h"
#include "shell/system/WaterMark.h"

namespace game
{
using platform::JsonNode;
using platform::Task;

namespace
{
// A negative comparison means that this client is below the required version; an equal version
// passes.
bool IsClientTooOld()
{
    const auto least = ServerStatics::Systems::Require(ESystem::ANDROID_MIN_CLIENT_VERSION);
    return QELCommon::CheckVersion(QelBuildSettings::CLIENT_VERSION(), least->value) < 0;
}

// The player has no way past this popup: closing it opens the market and quits the game.
void DemandUpdate()
{
    const auto leave = [](const HashtablePtr&)
    {
        AppManager::GotoMarket();
        AppManager::Quit();
    };
    SimpleLoading::Hide();
    PopupSimple::Alert(ProjectExtensions::Locale("E_FORCE_UPDATE"), &PopupSimple::SetCanvasOveray, leave);
}

// Empty while the model has no user.
std::string RegisterDate()
{
    const auto user = ServerModel::Instance().user_info();
    return user ? user->created() : "";
}

// The tracker calls this for an impression, so the tier, placement and stage are those of that
// moment and not of the start.
JsonNode ImpressionData(const std::string&, int, const JsonNode&)
{
    const AdManager& ads = AdManager::Instance();
    // A negative stage is reported as 0, so -1 becomes 0 while 12 stays 12.
    return JsonNode::Object()
        .Set("RegisterDate", RegisterDate())
        .Set("UserTier", ads.AdTierNow())
        .Set("PlacementId", ads.AdPlacementNow())
        .Set("UserStage", std::max(ServerModel::Instance().currentStage(), 0));
}

// Starts the tracker and waits until it answers or 5 seconds have passed, whichever is first.
// Either way the impression callback is set afterwards, and the start-up goes on.
Task<> StartAdTracker()
{
    using Tracker = QELYAD::Ads::QelSoomlaTracebackHelper;
    constexpr int PAUSE_MS = 33;
    constexpr float PATIENCE_SECONDS = 5; // The game can be played without it.
    if (ServerStatusChecker::Instance().IsSkip(ESkipPlatformType::AD_TRACKER,
                                               QELCommon::DeviceUniqueIdentifier()))
        co_return;

    const std::string userId = PlayersOwnId();
    // The signal is shared with the callback because the answer may come after the wait has run
    // out and this coroutine has ended. For the same reason the callback holds its own copy of the
    // user id.
    const auto answered = std::make_shared<platform::Signal>();
    const auto started = [answered, userId](bool)
    {
        Tracker::SetRegisteredTime(userId, RegisterDate());
        answered->Raise();
    };
    Tracker::Initialize(ServiceSettings::Instance().adTrackerAppKey, userId, !QelBuildSettings::IsService(),
                        started);
    co_await answered->Wait(PATIENCE_SECONDS);
    co_await platform::Delay(PAUSE_MS);
    Tracker::Instance().SetImpressionCustomDataEvent(ImpressionData);
}
}

Task<bool> QelApplicationExtensionProc::AfterLogin()
{
    if (IsClientTooOld())
    {
        DemandUpdate();
        co_await Never();
    }
    // This runs before the maintenance check, so the login is reported even when the player is
    // then held up.
    OutsideRun(ProcAfterLogin);
    if (QelAppController::Instance().GetOrRegister<MaintenanceController>().CheckMaintenance())
        co_await Never();

    co_await StartAdTracker();
    // The ads come after the tracker has had its chance to start, so that it isn't still pending
    // when they begin.
    OutsideRun([] { AdManager::Instance().Initialize(); });
    co_return true;
}

void QelApplicationExtensionProc::ProcAfterLogin()
{
    ServerModel& model = ServerModel::Instance();
    // Both simulators are restarted before anything else here, now that the login has brought the
    // player's data.
    model.timeSimulator().Restart();
    model.heartSimulator().Restart();

    AnalyticsHelper::SNSLoginComplete();
    AnalyticsHelper::SendGameServerLogin();
    WaterMark::Show();
    AppLogCollector::Instance().EnableRemoteReport(Statics::Instance().IsEnabledRemoteReport());
    // The launch is reported only by a start-up that finds the application not yet initialized,
    // not by a later return to the title.
    if (!QelApplicationHelper::Instance().IsInitialized())
        AnalyticsHelper::SendAppLaunch();
    SessionObserver::Init();

    // The settings on this device belong to another player, so they are reset. LoadSounds has
    // already applied the old ones, which is why the sounds must be given the new values here.
    if (model.user_id() != UserConfig::Instance().GetKey(UserConfig::USER_ID))
    {
        UserConfig::Instance().Reset();
        SoundManager::Instance().ApplyUserConfig();
    }
}
}
