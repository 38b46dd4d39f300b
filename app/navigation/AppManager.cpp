#include "app/navigation/AppManager.h"

#include "analytics/AnalyticsHelper.h"
#include "app/startup/QelApplication.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "lobby/scene/LobbyScene.h"
#include "native/reminders/PushNotificationController.h"
#include "platform/device/Browser.h"
#include "platform/scene/Global.h"
#include "platform/scene/Guard.h"
#include "platform/scene/SceneLoad.h"
#include "platform/time/Clock.h"
#include "puzzle/model/state/IGDataGame.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/api/transport/ServerRequestManager.h"
#include "server/model/ServerModel.h"
#include "server/statics/service/Systems.h"
#include "server/statics/table/Audience.h"
#include "shell/curtain/SceneLoading.h"
#include "tutorial/TutorialManager.h"

namespace game
{
using platform::Task;

namespace
{
constexpr double LONGEST_FAREWELL = 1; // seconds

struct State
{
    std::string appParam;
    std::string installReferrer;
    bool isOnWayToTitle = false;
    bool isQuitting = false;
};
platform::Global<State> state;

// Files that are still being written are finished as the world ends; calls would be cut off.
Task<> AwaitLastAnswers()
{
    const platform::Clock& clock = platform::Clock::Current();
    const double latest = clock.Seconds() + LONGEST_FAREWELL;
    while (ServerRequestManager::Instance().IsWaitingForServerResponse() && clock.Seconds() < latest)
        co_await platform::NextFrame();
}

// They would count for whoever signs in next.
void SendLastReports()
{
    platform::JsonNode calls = platform::JsonNode::Array();
    AnalyticsHelper::FlushBatchedCalls(calls);
    IGData::Analytics::RequestModels(calls);
    if (calls.Size() > 0)
        Server::Instance().batch(request::Unseen(), calls);
}

// A start-up could still load the lobby in the title's place, and a tutorial would go on without its board
// and count as done.
void LeaveScene()
{
    QelApplication::Instance().GiveUp();
    TutorialManager::Instance().CancelTutorial();
    PopupManager::Instance().Clear();
    if (LobbyScene* lobby = LobbyScene::Instance())
        lobby->GoToTitle();
}

// Comes when the last scene has gone, whose objects may refer to all this until their end, and before the
// title begins its start-up. What would still come for the player is given up first.
void EndSession()
{
    ServerRequestManager::Instance().ForgetCalls();
    platform::Globals::EndSession();
    ServerModel::Instance().Clear();
}

Task<> LoadTitle()
{
    co_await SceneLoading::ShowAsync();
    platform::Guarded(*state, "SendLastReports", SendLastReports);
    co_await AwaitLastAnswers();
    platform::Guarded(*state, "LeaveScene", LeaveScene);
    co_await platform::LoadSceneAsync(std::string(EScene::TITLE));
    platform::Guarded(*state, "EndSession", EndSession);
    state->isOnWayToTitle = false;
    co_await SceneLoading::HideAsync();
}

void PreQuit()
{
    AnalyticsHelper::FlushBatchedCallsNow();
    const QelAppController& hub = QelAppController::Instance();
    if (hub.IsRegistered<PushNotificationController>())
        hub.GetController<PushNotificationController>()->OnLeaveFocus();
}

Task<> EndWhenAllIsSent()
{
    co_await AwaitLastAnswers();
    platform::World::Current().Quit();
}
}

void AppManager::Setup(const std::string& inAppParams, const std::string& inReferrer)
{
    state->appParam = inAppParams;
    state->installReferrer = inReferrer;
}

const std::string& AppManager::appParam()
{
    return state->appParam;
}

const std::string& AppManager::installReferrer()
{
    return state->installReferrer;
}

std::string AppManager::localCachingPath()
{
    return QELCommon::localSavePath();
}

std::string AppManager::marketId()
{
    return ServerStatics::Audience::OfThisBuild().market;
}

std::string AppManager::marketUrl()
{
    return ServerStatics::Systems::Require("market_url_" + marketId())->value;
}

void AppManager::GotoMarket()
{
    platform::Guarded(*state, "GotoMarket", [] { platform::Browser::Current().Open(marketUrl()); });
}

int AppManager::CompareWithClientVersion(std::string_view inTargetVersion)
{
    return QELCommon::CompareVersion(inTargetVersion);
}

bool AppManager::IsLeaving()
{
    return state->isOnWayToTitle || state->isQuitting;
}

void AppManager::GotoTitle()
{
    if (state->isQuitting || std::exchange(state->isOnWayToTitle, true))
        return;
    const platform::TaskRun::Scope noRun; // The start-up that asks for it is abandoned by the new title.
    LoadTitle();
}

void AppManager::Quit()
{
    if (std::exchange(state->isQuitting, true))
        return;
    const platform::TaskRun::Scope noRun;
    PopupManager::Instance().Clear();
    platform::Guarded(*state, "PreQuit", PreQuit);
    EndWhenAllIsSent();
}
}
