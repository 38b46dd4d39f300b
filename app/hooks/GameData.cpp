/*
 * Brings the player's data up to date after the login. UpdateGameData waits only for the calls
 * that the game can't begin without, and leaves reports, friends and notices to a task that runs
 * beside the later steps. UpdateFamily comes at the very end, after that task has finished. Calls
 * that belong together are gathered in a JSON array and sent as one batch. What the player can
 * begin without is sent unseen, and its failure doesn't stop the start-up.
 */
#include "account/AccountManager.h"
#include "account/friends/FriendManager.h"
#include "account/profile/PlayersOwn.h"
#include "analytics/AnalyticsHelper.h"
#include "app/hooks/QelApplicationExtensionProc.h"
#include "app/navigation/AppManager.h"
#include "app/title/TitleMain.h"
#include "events/EventController.h"
#include "events/attendance/CardAttendanceManager.h"
#include "events/streak/WinningHelper.h"
#include "framework/core/settings/QelBuildSettings.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/waits/Answer.h"
#include "guild/model/FamilyInfoUtil.h"
#include "native/MorvelantNativeExtension.h"
#include "platform/data/Preferences.h"
#include "platform/device/Log.h"
#include "server/api/Server.h"
#include "server/api/calls/Unseen.h"
#include "server/model/ServerModel.h"
#include "server/records/guild/FamilyInfo.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "server/statics/story/EpisodeComment.h"
#include "services/ads/AdManager.h"
#include "services/notices/NoticeHelper.h"
#include "services/words/Checker.h"
#include "tutorial/TutorialManager.h"

namespace game
{
using platform::JsonNode;
using platform::Log;
using platform::Task;

namespace
{
// For what the player can begin without.
Task<> SendUnseen(const JsonNode& calls)
{
    if (calls.Size() > 0)
        co_await AwaitGame<bool>([&](const auto& done)
                                 { Server::Instance().batch(request::Unseen(done), calls); });
}

// Makes the call until it succeeds, but not more than three times.
Task<> Insist(std::function<void(const request::Callback&)> send)
{
    constexpr int TRIES = 3;
    for (int i = 0; i < TRIES; ++i)
    {
        if (co_await AwaitGame<bool>(send))
            co_return;
    }
}

// A failure of the bridge is only logged, since it is no reason to break off the start-up.
void ForgetInstallReferrer()
{
    try
    {
        MorvelantNativeExtension::Instance().ClearInstallReferrer({});
    }
    catch (const std::exception& error)
    {
        Log::Error(error.what());
    }
}

// Each installation tells this once, whatever becomes of it.
void TellOfFirstStart()
{
    using Proc = QelApplicationExtensionProc;
    platform::Preferences& preferences = platform::Preferences::Current();
    // ShowAgreement sets this state when the player closes the agreement. In any other state there
    // is nothing to tell, and a referrer that is still kept is dropped.
    if (preferences.Int(Proc::ID_POLICY_AGREED) != Proc::POLICY_AGREED_JUST)
        return ForgetInstallReferrer();
    // The new state is saved before anything is sent, so a program that ends in between doesn't
    // tell it a second time.
    preferences.Set(Proc::ID_POLICY_AGREED, Proc::POLICY_AGREED_ALREADY);
    preferences.Save();

    AnalyticsHelper::InitFunnel("terms");
    JsonNode calls = JsonNode::Array();
    // The referrer joins the batch only if there is one, while the push token's call is always in
    // it.
    if (!QelExtensionMethod::IsNullOrEmpty(AppManager::installReferrer()))
        calls.Add(Server::Instance().init_install_referrer({}, AppManager::installReferrer(), true));
    calls.Add(Server::Instance().register_pushtoken_disable({}, false, true, true));
    // The referrer is forgotten once the batch has succeeded. After a failure it stays until the
    // next start, which finds the agreed state and drops it.
    const auto told = [](bool success)
    {
        if (success)
            ForgetInstallReferrer();
    };
    Server::Instance().batch(request::Unseen(told), calls);
}
}

Task<bool> QelApplicationExtensionProc::UpdateGameData()
{
    // The server's data must be there before the event controller and the tutorials are set up.
    co_await UpdateServerModel();
    UpdateEventController();
    InitBannedWorkds();
    // RunBeside counts this task, and ProcCustomStepEnded waits for the count to fall to zero, so
    // it is finished before the start-up ends.
    RunBeside(UpdateInBackground());
    TutorialManager::Instance().Init();
    co_return true;
}

// The needed batch is sent first and awaited last, so the local work between them uses the time
// that the answer takes.
Task<> QelApplicationExtensionProc::UpdateServerModel() const
{
    Server& server = Server::Instance();
    const JsonNode needed =
        JsonNode::Array({server.stage_info({}, true), server.payment_payment_stat({}, true),
                         server.payment_cash_status({}, true)});
    const Answer<bool> answer;
    server.batch(answer, needed);
    AdManager::LoadViews();
    ServerStatics::EpisodeComment::LoadClaimed();
    TellOfFirstStart();
    // There is a title only in some start-ups, so the pointer is checked before it is asked for
    // the login click.
    if (_titleMain && _titleMain->IsClickLogin())
        AnalyticsHelper::InitFunnel("login");

    co_await answer.WaitForGame();
    // This has to stay behind the wait, when the answer to the needed calls has come.
    CardAttendanceManager::it().Initialize();
}

void QelApplicationExtensionProc::UpdateEventController()
{
    EventController::FollowTables();
}

// ---- Beside the later steps

// The start doesn't wait for it: the words of the last update serve until newer ones are there, and a server
// that accepts and never answers would hold the player up for a minute.
Task<> QelApplicationExtensionProc::InitBannedWorkds()
{
    auto& checker = QelBannedWords::Checker::Instance();
    checker.Init({.Deploy = QelBuildSettings::Deploy(), .WordStyle = QelBannedWords::EWordStyle::GLOBAL});
    // The check gives a pack only if there is something to update; otherwise the words stay as
    // Init left them.
    if (const auto pack = co_await checker.CheckVersionAsync())
        co_await checker.UpdateVersionAsync(pack);
}

// The three run one after another, not together, so they don't compete with each other for the
// connection.
Task<> QelApplicationExtensionProc::UpdateInBackground()
{
    co_await PostUpdateServerModel();
    co_await UpdateFriends();
    co_await NoticeHelper::Instance().CheckNotice();
}

Task<> QelApplicationExtensionProc::PostUpdateServerModel()
{
    // Both arrays are filled before the first wait. The events are sent ahead of the reports, and
    // either is skipped if it is empty.
    JsonNode reports = JsonNode::Array();
    AnalyticsHelper::FlushBatchedCalls(reports);
    JsonNode events = JsonNode::Array();
    WinningHelper::UpdateData(events);
    co_await SendUnseen(events);
    co_await SendUnseen(reports);
}

Task<> QelApplicationExtensionProc::UpdateFriends()
{
    constexpr int DAY_IN_MINUTES = 1440;
    // Guests have no friends list to load, so they leave before any call is made.
    if (AccountManager::Instance().IsGuest())
        co_return;
    if (const auto loaded = co_await AccountManager::Instance().LoadFriends(); !loaded.IsSuccess)
    {
        // A result can fail without an error object, and the log then says "unknown". The friends
        // stay as they were.
        Log::Error("[QelApplicatonExtensionProc.UpdateFriends] Failed to UpdateFriends. error-code: " +
                   std::string(loaded.Error ? platform::EnumName(loaded.Error->Code) : "unknown"));
        co_return;
    }

    const bool isService = QelBuildSettings::IsService();
    // Along with the setting's key goes 1440 minutes, one day, for the service build and 0 for the
    // others, so that developers needn't wait a day for fresh friends.
    const int minutes = ServerStatics::Systems::GetValue(ESystem::CACHED_FRIENDS_UPDATE_INTERVAL_MINS,
                                                         isService ? DAY_IN_MINUTES : 0);
    const int userId = QelExtensionMethod::ToInt(PlayersOwnId());
    FriendManager::Instance().Initialize(userId, minutes, !isService);
    co_await FriendManager::Instance().UpdateFriends();
}

// ---- At the end

Task<> QelApplicationExtensionProc::UpdateFamily()
{
    // The family's record must be fetched first, because PlayerHasGuild and the id for the later
    // calls depend on it.
    co_await Insist([](const auto& done)
                    { Server::Instance().familyinfo_get_my_family_infos(request::Unseen(done)); });
    if (!PlayerHasGuild())
        co_return;

    const auto family = ServerModel::Instance().family_info();
    Answer<> members;
    FamilyInfoUtil::GetAllFamilyMember(*family, members);
    co_await members.WaitForGame();
    // The id is copied into the function, so each try asks for the same family even if the model
    // changes in between.
    co_await Insist([id = family->FamilyInfoId()](const auto& done)
                    { Server::Instance().rtmessage_history(request::Unseen(done), id); });
}
}
