// What the lobby asks of the server, and what stands behind the stage button.
#include "lobby/scene/LobbyRefresh.h"

#include "account/profile/EquipedCustomItem.h"
#include "analytics/AnalyticsHelper.h"
#include "events/EventController.h"
#include "framework/core/settings/EScene.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/waits/AwaitedCallbacks.h"
#include "lobby/scene/LobbyScene.h"
#include "lobby/scene/NextStage.h"
#include "native/NetworkHelper.h"
#include "platform/time/Random.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/PlayedGame.h"
#include "puzzle/model/state/UnconfirmedClear.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/records/player/AdventureItem.h"
#include "server/statics/Statics.h"
#include "shell/features/LobbyFeature.h"

namespace game
{
using platform::JsonNode;
using platform::Routine;

namespace
{
// What he wears, and what he owns of each kind of decoration of which he wears none. What he wears stays on:
// it may be newer. None if nothing is missing.
JsonNode FullDress()
{
    const auto profile = ServerModel::Instance().adventure_user_profile();
    const std::string worn = profile->GetCustomItemIds().value_or("");
    EquipedCustomItem dress(ServerDatas::AdventureItem::GetCustomItemIds());
    dress.ChageItem(worn);
    const JsonNode items = dress.GetStringItems();
    return items.Size() == EquipedCustomItem(worn).GetStringItems().Size() ? JsonNode() : items;
}

// The profile may have missed what he has put on since, so it is asked for first: else he would be dressed
// anew, for good.
void WearCustomItems(AwaitedCallbacks& answers)
{
    if (FullDress().IsNone())
        return;
    const auto isUpToDate = [done = answers.Expect()](bool success)
    {
        const JsonNode items = success ? FullDress() : JsonNode();
        if (items.IsNone())
            return done(success);
        const auto dressed = [done](bool) { Server::Instance().aprofile(request::Unseen(done)); };
        Server::Instance().aitem_use(request::Unseen(dressed), 0, 0, items, {});
    };
    Ask(
        {{EServerModelUpdateEventKey::adventure_user_profile}},
        [](const auto& answered) { Server::Instance().aprofile(answered); }, isUpToDate);
}

// They are of no use to the player, so he never waits for them.
void SendReports()
{
    JsonNode calls = JsonNode::Array();
    AnalyticsHelper::FlushBatchedCalls(calls);
    IGData::Analytics::RequestModels(calls);
    if (calls.Size() > 0)
        Server::Instance().batch(request::Unseen(), calls);
}

// ---- The stage button

// Another game may wait there than the player's own next stage.
void FillButton()
{
    for (const std::unique_ptr<LobbyFeature>& feature : LobbyFeature::All())
    {
        if (const std::optional<PlayedGame> offered = feature->OfferedGame())
        {
            PlayedGame::Set(*offered);
            return NextStage::Load(offered->mapNumber);
        }
    }
    NextStage::LoadCurrent();
}
}

// ---- When

Routine LobbyScene::Co_EventUpdateData()
{
    if (_prevSceneType == EScene::BLITZ_MODE_SCENE && _refresh.IsDone())
        SendReports();
    else
        co_await _refresh.Co_Arrive();
}

Routine LobbyRefresh::Co_Arrive()
{
    constexpr double PATIENCE = 10; // Seconds for which the lobby stays closed.
    Start(0);
    const auto isOver = [this] { return _hasCome || !_run.IsRunning(); };
    co_await platform::Until(isOver, PATIENCE, platform::Time::UnscaledNow);
    if (_hasCome)
        _run.Stop(); // The arrival itself shows it.
}

// An event begins for everybody at once. The pause spares the server.
void LobbyRefresh::OnNewSecond()
{
    constexpr float LONGEST_PAUSE = 20;
    if (_run.IsRunning() && !_isResting)
        return;
    const bool isAtPage =
        !_run.IsRunning() && _lobby.PageInUse() != EPageType::NONE && !_lobby.dueList.IsShowing();
    if (!NetworkHelper::IsOnline())
    {
        _missing.EndPauses();
        _tablesPause.End();
    }
    else if (isAtPage && _wasAway)
        Start(0);
    else if (isAtPage && !IsDone())
        Start(platform::Random::ForLooks().Range(0.f, LONGEST_PAUSE));
    else if (!_retry.IsRunning())
        RetryMissing(isAtPage);
}

void LobbyRefresh::OnReturn(float secondsAway)
{
    constexpr float LONG = 60;
    _wasAway |= secondsAway > LONG;
}

bool LobbyRefresh::IsDone() const
{
    return !_run.IsRunning() && !_wasAway && _period == EventController::PresentPeriod();
}

// What is missing then, the next arrival fetches.
void LobbyRefresh::Stop()
{
    if (_run.IsRunning())
        _period.clear();
    _run.Stop();
    _retry.Stop();
}

void LobbyRefresh::Start(float pause)
{
    _run.Stop();
    _retry.Stop();
    _hasCome = _isResting = false;
    _run = _lobby.StartRoutine(Co_Run(pause));
}

Routine LobbyRefresh::Co_Run(float pause)
{
    co_await platform::Seconds(pause);
    co_await Co_AwaitPage();
    co_await Co_Fetch();
    _hasCome = true;
    co_await Co_Show();
}

// Out of a popup he may begin a game. What is asked for then would count for that: the server would hear that
// it is over. At an arrival he can't begin any yet, nor while he waits for his stage.
Routine LobbyRefresh::Co_AwaitPage()
{
    const auto isThere = [this] { return !_stageAwaited.expired() || _lobby.PageInUse() != EPageType::NONE; };
    if (!_lobby.IsPageLoading())
        co_await Co_Rest(isThere);
}

// What he has paid for is asked for meanwhile.
Routine LobbyRefresh::Co_Rest(std::function<bool()> isOver)
{
    _isResting = true;
    co_await platform::Until(std::move(isOver));
    _isResting = false;
}

// ---- What

// Each step may change what the next one asks for: a clear takes the player to a stage at which an event
// begins for him, and newer tables tell when the next ones do.
Routine LobbyRefresh::Co_Fetch()
{
    _missing.ExpectAll();
    const std::optional<UnconfirmedClear> clear = UnconfirmedClear::Find();
    const AwaitedCallbacks report = clear ? clear->Report() : AwaitedCallbacks();
    co_await report.WaitForGame();
    if (_wasAway || !EventController::HasPresentTables())
        co_await Co_FetchTables();
    co_await Co_AwaitPage();

    _period = EventController::PresentPeriod();
    AwaitedCallbacks worn;
    WearCustomItems(worn);
    co_await _missing.Co_Ask();
    _missing.BeginPauses();
    _tablesPause.Begin();
    co_await worn.WaitForGame();
    SendReports(); // Last, for a silent call holds up all behind it.
}

bool LobbyRefresh::AreTablesDue() const
{
    return _tablesPause.IsOver() && !EventController::HasPresentTables();
}

void LobbyRefresh::RetryMissing(bool isAtPage)
{
    _missing.ExpectNew();
    if (_missing.AreDue(isAtPage) || (isAtPage && AreTablesDue()))
        _retry = _lobby.StartRoutine(Co_Retry(isAtPage));
}

Routine LobbyRefresh::Co_Retry(bool isAtPage)
{
    if (isAtPage && AreTablesDue())
    {
        co_await Co_FetchTables();
        if (EventController::HasPresentTables())
            co_return _period.clear(); // There is more to fetch than what was missing.
        _tablesPause.OnAnswer(false);
    }
    const int before = _missing.Count();
    co_await _missing.Co_AskAgain(isAtPage);
    if (isAtPage && (_missing.Count() < before || !NextStage::Loaded()))
        _run = _lobby.StartRoutine(Co_Show()); // Behind a popup it waits, and the next retry doesn't.
}

Routine LobbyRefresh::Co_FetchTables()
{
    _wasAway = false;
    JsonNode versions = JsonNode::Object();
    for (const auto& [table, version] : Statics::Instance().VersionSet())
        versions.Set(table, version);
    AwaitedCallbacks answer;
    Server::Instance().init_static(request::Unseen(answer.Expect()), versions, QELCommon::CLIENT_VERSION(),
                                   QELCommon::serverOsKey);
    co_await answer.WaitForGame();
    if (answer.HaveSucceeded())
        EventController::FollowTables();
}

// While he looks at the popup of a stage, that stage stays.
Routine LobbyRefresh::Co_Show()
{
    co_await Co_Rest([this] { return _lobby.PageInUse() != EPageType::NONE; });
    FillButton();
    _lobby.ShowRefreshed();
}

// The last clear may still be on its way, or the league may have kept silent about its stages.
bool LobbyRefresh::IsStageKnown() const
{
    return !UnconfirmedClear::IsBeingReported() && (NextStage::Loaded() || _missing.Count() == 0);
}

Routine LobbyRefresh::Co_AwaitStage()
{
    co_await platform::Until([] { return !UnconfirmedClear::IsBeingReported(); });
    FillButton();
    if (!IsStageKnown())
    {
        const auto awaited = std::make_shared<bool>(true);
        _stageAwaited = awaited;
        co_await platform::Until([this] { return _hasCome || !_run.IsRunning(); });
        FillButton();
    }
    if (!IsStageKnown())
    {
        _retry.Stop();
        co_await _missing.Co_Ask();
        FillButton();
    }
    _lobby.ShowRefreshed();
}

Routine LobbyScene::Co_StageDataLoad()
{
    FillButton();
    co_return;
}
}
