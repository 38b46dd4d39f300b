/*
 * Holds the start of the game up at its various steps and checks what the player is told, whether
 * he can go on or leave, and that no step is passed that should stop him. The fixture brings a
 * guest to stage 3 first, so the tests deal with the starts after that one. They spoil calls,
 * change the books or slip rows into the client's tables, then start again and follow the alerts.
 * Counts of the server's visits show how far a start has come. The later tests deal with long
 * absences, updates of the session and returns to the title.
 */
#include "app/navigation/AppManager.h"
#include "app/session/SessionManager.h"
#include "platform/device/Storage.h"
#include "platform/scene/Object.h"
#include "platform/time/Subscription.h"
#include "platform/time/Tasks.h"
#include "server/statics/Statics.h"
#include "server/statics/content/AssetbundleUrl.h"
#include "server/statics/service/Maintenance.h"
#include "server/statics/service/Systems.h"
#include "tests/player/Journey.h"
#include "tests/player/Sight.h"

using standin::Fault;
using testing::ElementsAre;
using testing::HasSubstr;

namespace
{
class HeldUpStart : public Journey
{
protected:
    HeldUpStart()
    {
        player.StartAsGuestAt(3);
        // Visits are kept only after the first start, so the counts of Requests begin at 0 with
        // the tests' own starts.
        server.KeepVisits();
    }

    void StartAgain()
    {
        phone.Quit();
        phone.Start();
    }

    std::string Alert() { return player.WaitForPopup("PopupSimple").Reads("TXT_contents"); }

    // As if the server's answer to the sign-in had brought other tables.
    void StartAgainWith(const std::function<void(game::Statics&)>& change)
    {
        StartAgain();
        player.WaitUntil("the sign-in", [&] { return player.Sees("(8/18)"); });
        // The change is made anew in every frame of this step, since the tables that arrive with
        // the sign-in could replace it. It therefore has to bear being repeated.
        while (!player.Sees("(9/18)"))
        {
            change(game::Statics::Instance());
            phone.Frames(1);
        }
    }

    void ExpectBackKeyToQuit()
    {
        player.PressBack().WaitForPopup("PopupAppExit").Tap("BTN_center");
        // The app needs some frames to shut down after the tap.
        phone.Frames(120);
        EXPECT_FALSE(phone.IsRunning());
    }

    int Requests(std::string_view call) const
    {
        // Only the first call of a visit is looked at, so a call further back in a batch is not
        // counted.
        const auto isIt = [call](const standin::Visit& visit)
        { return !visit.calls.empty() && visit.calls[0].name == call; };
        return static_cast<int>(std::ranges::count_if(server.Visits(), isIt));
    }

    static int ObjectsIn(const std::vector<platform::Object*>& objects)
    {
        int count = 0;
        // Counts each object together with everything below it: a root with two children gives 3.
        for (const platform::Object* object : objects)
            count += 1 + ObjectsIn(object->Children());
        return count;
    }
};

TEST_F(HeldUpStart, ACallThatEndsInAnAlertFailsItsStepAndTheNextTryGetsThrough)
{
    phone.Expect("Failed to init process");
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "init", .code = 100});
    StartAgain();
    // Two alerts follow each other, one for the refused call and one for the step that failed with
    // it, and each has to be closed.
    EXPECT_THAT(Alert(), HasSubstr("Oops"));
    player.Tap("ButtonCenter").Wait(1);
    EXPECT_THAT(Alert(), HasSubstr("1040"));
    // The fault was good for one call, so the next try finds a server that answers.
    player.Tap("ButtonCenter").ReachHome();
}

TEST_F(HeldUpStart, WithoutANetworkItGoesOnWhenThatIsBack)
{
    phone.ExpectFailedRequests();
    phone.SetOnline(false);
    StartAgain();
    player.Tap("ButtonCenter").Wait(1).WaitForPopup("PopupSimple");
    phone.SetOnline(true);
    player.Tap("ButtonCenter").ReachHome();
    EXPECT_THAT(player.Reads("BTN_Stage"), HasSubstr("3"));
}

TEST_F(HeldUpStart, ABannedPlayerIsToldSoAndGetsNoFurther)
{
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.status = standin::Player::BANNED; });
    StartAgain();
    EXPECT_THAT(Alert(), HasSubstr("suspended"));
    // Signing in once more must not get him round the ban.
    player.Tap("ButtonCenter").Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter");
    EXPECT_THAT(Alert(), HasSubstr("suspended"));
    ExpectBackKeyToQuit();
    // stage/info would be asked for further on in the start, so no such request means that he was
    // really stopped.
    EXPECT_EQ(Requests("stage/info"), 0);
}

TEST_F(HeldUpStart, AStartThatFailsEveryTimeCanBeLeft)
{
    phone.Expect("Failed to init process");
    // With ALWAYS no retry can succeed, and the back key has to work while the alert is open.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "init", .times = Fault::ALWAYS, .code = 100});
    StartAgain();
    player.Tap("ButtonCenter").Wait(1);
    EXPECT_THAT(Alert(), HasSubstr("1040"));
    ExpectBackKeyToQuit();
}

TEST_F(HeldUpStart, APlayerWhoIsLeavingIsAskedUntilHeStays)
{
    server.ChangeBooks(Books().id, [](standin::Player& books) { books.status = standin::Player::LEAVING; });
    StartAgain();
    EXPECT_THAT(Alert(), HasSubstr("delete this account"));
    // The left button declines to stay. He remains LEAVING, and the next sign-in puts the same
    // question to him.
    player.Tap("ButtonLeft").Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter");
    EXPECT_EQ(Books().status, standin::Player::LEAVING);

    EXPECT_THAT(Alert(), HasSubstr("delete this account"));
    player.Tap("ButtonRight").ReachHome();
    EXPECT_EQ(Books().status, standin::Player::ACTIVE);
}

TEST_F(HeldUpStart, AClientThatIsTooOldEndsInTheStore)
{
    const auto least = std::make_shared<game::ServerStatics::Systems>("1.0.10");
    least->key = "android_min_client_version";
    StartAgainWith([&](game::Statics& statics) { statics.systems.Put(least); });
    EXPECT_THAT(Alert(), HasSubstr("new version"));
    player.Tap("ButtonCenter");
    phone.Frames(120);
    // The app closes by itself after the tap, and the store's page is the only one that was
    // opened.
    EXPECT_FALSE(phone.IsRunning());
    EXPECT_THAT(phone.OpenedPages(), ElementsAre(HasSubstr("store.example.com")));
}

TEST_F(HeldUpStart, ABreakOfTheServiceIsToldInLocalTimeAndHoldsTheStart)
{
    const auto row = std::make_shared<game::ServerStatics::Maintenance>();
    row->id = row->enabled = 1;
    row->msg = "MAINTENANCE_NOTICE";
    // The break lasts from 11:30 for 60 minutes, so the clock at 12:00 stands in the middle of it.
    // The alert shows the same span nine hours later, from 20:30 to 21:30, as the phone's local
    // time.
    row->start = "2026-01-01 11:30:00";
    row->duration = 60;
    clock->SetDate("2026-01-01 12:00");
    StartAgainWith([&](game::Statics& statics) { statics.maintenance.Put(row); });
    EXPECT_THAT(Alert(), testing::ContainsRegex("2026-01-01 20:30:00.*01-01 21:30:00"));
    // Closing the alert and waiting must not let the start go on.
    player.Tap("ButtonCenter").Wait(10);
    ExpectBackKeyToQuit();
    EXPECT_EQ(Requests("stage/info"), 0);
}

TEST_F(HeldUpStart, BundlesWaitForRoomAndARefusedDownloadLeadsToTheTitle)
{
    struct Disk final : platform::Storage
    {
        int64_t freeMb = 8;
        int64_t FreeMb() const override { return freeMb; }
    };
    const auto row = std::make_shared<game::ServerStatics::AssetbundleUrl>();
    row->file_name = "large";
    row->file_size = 60'000;
    StartAgainWith([&](game::Statics& statics) { statics.assetbundle_url.Put(row); });
    const auto disk = std::make_shared<Disk>();
    // The disk is exchanged after the sign-in and before the downloads, so that the check of the
    // free space already meets it.
    platform::Storage::Use(disk);
    phone.Expect("Not enough device free size");

    // The bundle takes 60'000 KB, about 58.6 MB. With 8 MB free the phone is trusted with 58,
    // which is too little, so the alert comes a second time; with 9 it is 59, which is enough.
    for (const int freeMb : {8, 9}) // the phone is trusted with 50 MB more than it tells
    {
        EXPECT_THAT(Alert(), HasSubstr("out of space"));
        disk->freeMb = freeMb;
        player.Tap("Try again").Wait(1);
    }
    player.Tap("PopupDownloader/BTN_exit").ReachHome();
    // One init belongs to the start that waited for room, the other to the new one after he has
    // refused the download.
    EXPECT_EQ(Requests("init"), 2);
}

TEST_F(HeldUpStart, OnlyFourHoursAwayAndANetworkStartTheGameAnew)
{
    // Four hours are 14'400 seconds, so this is one second short of a new start and 14'401 is one
    // second beyond.
    player.LeaveFor(14'399).ReachHome();
    phone.ExpectFailedRequests();
    phone.SetOnline(false);
    player.LeaveFor(14'401).Wait(5);
    // Five seconds away would not call for a new start. The long absence before it has to be
    // remembered until the network is there.
    player.LeaveFor(5).Wait(1); // He has switched the network on.
    EXPECT_EQ(Requests("init"), 0);
    phone.SetOnline(true);
    player.Wait(5).ReachHome();
    // However often he came back in the meantime, the network's return brings one new start and
    // not several.
    EXPECT_EQ(Requests("init"), 1);

    player.LeaveFor(14'401).ReachHome();
    EXPECT_EQ(Requests("init"), 2);
}

TEST_F(HeldUpStart, TheSessionsUpdateEndsHoweverItsCallEnds)
{
    for (const bool endsInAlert : {false, true})
    {
        bool hasEnded = false;
        if (endsInAlert)
            server.Spoil({.kind = Fault::ERROR_CODE, .code = 100});
        // What waits for the update would hang for good if the callback were left out after an
        // alert.
        game::SessionManager::Instance().ForceUpdate([&] { hasEnded = true; });
        if (endsInAlert)
            player.Tap("ButtonCenter");
        player.WaitUntil("its end", [&] { return hasEnded; }).ReachHome();
    }
}

TEST_F(HeldUpStart, AnUpdateThatThePlayerHasLeftDoesNotStandInForHisNext)
{
    game::SessionManager& sessions = game::SessionManager::Instance();
    server.Spoil({.kind = Fault::LATE, .call = "init/session", .seconds = 20});
    // This callback belongs to an update that the return to the title gives up, while its answer
    // is still 20 seconds away.
    sessions.ForceUpdate([] { ADD_FAILURE() << "who has left is told nothing"; });
    game::AppManager::GotoTitle();
    player.Wait(1).ReachHome();

    bool hasEnded = false;
    sessions.ForceUpdate([&] { hasEnded = true; });
    // The new update may not count as done at once, nor be answered by the old call, which is why
    // two requests are expected.
    EXPECT_FALSE(hasEnded);
    player.WaitUntil("its end", [&] { return hasEnded; });
    EXPECT_EQ(Requests("init/session"), 2);
}

TEST_F(HeldUpStart, TwentyReturnsToTheTitleLeaveNoMoreBehindThanTwo)
{
    const auto afterReturns = [&](int count)
    {
        for (int i = 0; i < count; ++i)
        {
            game::AppManager::GotoTitle();
            player.Wait(1).ReachHome();
        }
        // Gives what is still fading out or running time to end, so that it is not counted as left
        // behind.
        player.Wait(5);
        return std::tuple(ObjectsIn(platform::World::Current().Roots()), platform::Tasks::Count(),
                          platform::Subscription::Count());
    };
    // The state after two returns is the measure, as the first ones may create things that are
    // meant to stay. Eighteen more must leave exactly as many objects, tasks and subscriptions.
    const auto second = afterReturns(2);
    EXPECT_EQ(afterReturns(18), second);
    EXPECT_EQ(Requests("init"), 20);
}

TEST_F(Journey, TheTermsGoToTheServerWithOneBatchOfAnInstallation)
{
    // This one is built on Journey itself, because the visits must be kept from the very first
    // start, which HeldUpStart has already behind it.
    server.KeepVisits();
    player.StartAsGuestAt(3).Restart();

    const std::vector<standin::Visit> visits = server.Visits();
    const auto tellsOfTerms = [](const standin::Visit& visit)
    {
        // Looks through all calls of a batch, unlike Requests, since the terms may be told at any
        // place in it.
        return visit.path.starts_with("/batch") &&
               std::ranges::count(visit.calls, "register/pushtoken/disable", &standin::Visit::Call::name) > 0;
    };
    // There were two starts, and only one of them may have told the server.
    EXPECT_EQ(std::ranges::count_if(visits, tellsOfTerms), 1);
}
}
