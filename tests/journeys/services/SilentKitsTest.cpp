/*
 * Gives the game kits that take requests and do not answer, and checks that the player is not
 * stuck when he starts, signs in or out, links an account, invites a friend, watches an ad or
 * buys. A silent kit is put in place with Use once the phone has started. Some of them keep the
 * callback they were given, so a test can answer late, when he has moved on. Such an answer must
 * neither disturb him nor lose what he has paid for.
 */
#include "native/bridge/NativePluginPort.h"
#include "native/push/PushServicePort.h"
#include "server/statics/shop/EItemType.h"
#include "standin/host/HostPlatform.h"
#include "standin/host/HostState.h"
#include "standin/phone/PhoneSettings.h"
#include "tests/journeys/services/ServicesJourney.h"
#include "tests/journeys/services/SilentShop.h"

using testing::HasSubstr;
using testing::Lt;

namespace
{
constexpr double A_MINUTE = 60;
// Long enough for BTN_StopWaiting to be on offer; if the game offered it later, this would have to
// grow too.
constexpr double UNTIL_HE_MAY_LEAVE = 11;

// Drops the messages and the Receiver, so no reply can come back. The network status is a plain
// return value and can't be withheld; with WIFI the silence isn't mixed up with being offline.
struct SilentPhone final : game::NativePluginPort
{
    struct Plugin final : game::AndroidPlugin
    {
        void sendMessageToNative(const std::string&) override {}
    };
    std::unique_ptr<game::AndroidPlugin> createInstance(Receiver) override
    {
        return std::make_unique<Plugin>();
    }
    std::string getNetworkStatus() const override { return "WIFI"; }
};

// The callbacks are dropped, so the check of the dependencies doesn't end and no Listener hears
// anything.
struct SilentPush final : game::PushServicePort
{
    void Listen(Listener) override {}
    void CheckAndFixDependencies(std::function<void(game::EPushDependencies)>) override {}
    void Subscribe(const std::string&) override {}
    void Unsubscribe(const std::string&) override {}
};

// It answers all requests but one.
struct SilentHost final : standin::HostPlatform
{
    explicit SilentHost(std::string_view request) : silent(request) {}

    void Start(const Answered<Started>& answered) override
    {
        // Set on each Start, silent or not, and empty before the first: a test may call it only
        // after the game has asked for a start. It captures a plain this, so the host must still
        // be alive then, which the test's own shared_ptr ensures.
        startLate = [this, answered]
        {
            // Cleared before the start is passed on, because its answer may bring on further
            // requests at once.
            silent = "";
            HostPlatform::Start(answered);
        };
        if (silent != "Start")
            HostPlatform::Start(answered);
    }
    void Resume(const Answered<Result>& answered) override
    {
        if (silent != "Resume")
            HostPlatform::Resume(answered);
    }
    void Login(IdpCode idpCode, const Answered<Result>& answered) override
    {
        // The callback is kept instead of dropped. A second Login replaces the first, so late
        // answers the most recent one.
        if (silent == "Login")
            late = answered;
        else
            HostPlatform::Login(idpCode, answered);
    }
    void Logout(const Answered<Result>& answered) override
    {
        if (silent != "Logout")
            HostPlatform::Logout(answered);
    }
    void LoadFriendPlayers(const Answered<Players>& answered) override
    {
        if (silent != "LoadFriendPlayers")
            HostPlatform::LoadFriendPlayers(answered);
    }
    void SendNewInviteMessage(const Profile& receiver, const std::string& templateId,
                              const Arguments& arguments, const Answered<Result>& answered) override
    {
        if (silent != "SendNewInviteMessage")
            HostPlatform::SendNewInviteMessage(receiver, templateId, arguments, answered);
    }

    // A view and not a copy: the name must outlive the host, as the string literals in these tests
    // do.
    std::string_view silent;
    std::function<void()> startLate; // And from then on it answers everything.
    Answered<Result> late;
};

// Each kit of the phone keeps silent for good, and nobody is held up by that.
class SilentKits : public ServicesJourney
{
protected:
    using Silence = std::function<void()>;

    // Returns an action instead of acting, so the caller chooses the moment, and each run of it
    // makes a new host.
    static Silence OfHost(std::string_view request)
    {
        return [request] { game::QelAccount::HostKit::Use(std::make_shared<SilentHost>(request)); };
    }
    static void OfPush() { SilentPush::Use(std::make_shared<SilentPush>()); }
    static void OfPhone() { SilentPhone::Use(std::make_shared<SilentPhone>()); }
    static void LackOfPush()
    {
        standin::PhoneSettings::Edit([](standin::PhoneSettings& phone) { phone.hasPushService = false; });
    }

    // Needs a running phone and a player at stage 8, the number that the stage button must still
    // show after the restart. The time counts from the moment the kit is silenced until he is
    // home.
    void ExpectToStartSoon(std::string_view kit, const Silence& silence)
    {
        SCOPED_TRACE(kit);
        phone.Quit();
        phone.Start();
        silence();
        const double start = phone.Now();
        EXPECT_THAT(player.ReachHome().Reads("BTN_Stage"), HasSubstr("8"));
        EXPECT_THAT(phone.Now() - start, Lt(A_MINUTE));
    }
    void ExpectToStartSoonWithout(std::initializer_list<const char*> hostRequests)
    {
        // The expected messages are announced once, before the first of the starts, whichever kit
        // causes them.
        for (const char* line : {"push service", "Fcm not available", "hasn't answered", "InitHelper",
                                 "keeps silent", "LoadFriends", "UpdateFriends", "response result is null"})
            phone.Expect(line);
        for (const char* request : hostRequests)
            ExpectToStartSoon(request, OfHost(request));
        ExpectToStartSoon("a silent push service", OfPush);
        ExpectToStartSoon("the phone", OfPhone);
        // This has to stay last: it changes a setting of the phone and does not set it back.
        ExpectToStartSoon("no push service", LackOfPush);
    }
};

TEST_F(SilentKits, AGuestStartsSoonWithoutThem)
{
    player.StartAsGuestAt(8);
    ExpectToStartSoonWithout({"Start", "Login", "Logout"});
}

TEST_F(SilentKits, WhoHasAnAccountStartsSoonWithoutThem)
{
    StartAt(8);
    ExpectToStartSoonWithout({"Start", "LoadFriendPlayers"});
}

TEST_F(SilentKits, ANewcomerWhoseSignInNeverEndsMayStopWaitingAndPlaysAsAGuest)
{
    const auto host = std::make_shared<SilentHost>("Login");
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(5); });
    phone.Start();
    game::QelAccount::HostKit::Use(host);
    player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Wait(UNTIL_HE_MAY_LEAVE).Tap("BTN_StopWaiting");
    // He left the first wait by the button and leaves this one by the back key; both must let him
    // choose again.
    player.Tap("BTN_SNSLogin").Wait(UNTIL_HE_MAY_LEAVE).PressBack();
    player.Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").ReachHome();
    // The sign-in is answered when he already plays as a guest, and must not take the lobby from
    // him.
    host->late(game::QelAccount::HostResult());
    EXPECT_TRUE(player.Wait(1).CanTap("BTN_Stage"));
}

TEST_F(SilentKits, ANewcomerWaitsForAHostThatStartsSlowlyUntilHeHasWaitedEnough)
{
    const auto host = std::make_shared<SilentHost>("Start");
    server.StartPlayersWith([](standin::Player& books) { books.SkipTo(5); });
    phone.Start();
    game::QelAccount::HostKit::Use(host);
    player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Wait(UNTIL_HE_MAY_LEAVE).Tap("BTN_StopWaiting");
    // This time he is still waiting when the host comes up, so the second attempt goes on to the
    // choice of an account.
    player.Tap("BTN_SNSLogin").Wait(UNTIL_HE_MAY_LEAVE);
    host->startLate();
    player.Tap("BTN_Account1").ReachHome();
}

TEST_F(SilentKits, AGuestLinksHisAccountThoughTheHostStartsSlowly)
{
    const auto host = std::make_shared<SilentHost>("Start");
    player.StartAsGuestAt(5).Tap("BTN_Setting");
    game::QelAccount::HostKit::Use(host);
    player.Tap("BTN_LinkAccount").Tap("ButtonRight").Wait(UNTIL_HE_MAY_LEAVE).Tap("BTN_StopWaiting");
    player.Tap("BTN_LinkAccount").Tap("ButtonRight").Wait(UNTIL_HE_MAY_LEAVE);
    host->startLate();
    // BTN_Logout in the settings shows that he now has an account.
    player.Tap("BTN_Account1").WaitFor("(5/18)").ReachHome().Tap("BTN_Setting").WaitFor("BTN_Logout");
}

TEST_F(SilentKits, AGuestWhoseAccountCanNotBeLinkedPlaysOnAsAGuest)
{
    player.StartAsGuestAt(5).Tap("BTN_Setting");
    standin::HostFile::Edit([](standin::HostState& state) { state.failures["Login"] = 9000; });
    player.Tap("BTN_LinkAccount").Tap("ButtonRight").Wait(1).WaitForPopup("PopupSimple");
    EXPECT_THAT(player.Reads("TXT_contents"), HasSubstr("didn't work"));
    player.Tap("ButtonCenter");
    standin::HostFile::Edit([](standin::HostState& state) { state.failures.clear(); });

    const auto host = std::make_shared<SilentHost>("Login");
    game::QelAccount::HostKit::Use(host);
    player.Tap("BTN_LinkAccount").Tap("ButtonRight").Wait(UNTIL_HE_MAY_LEAVE).Tap("BTN_StopWaiting");
    // The answer comes after he gave up. He must remain a guest, with the link button still there
    // and stage 5 after a restart.
    host->late(game::QelAccount::HostResult());
    EXPECT_TRUE(player.Wait(2).CanTap("BTN_LinkAccount"));
    EXPECT_THAT(player.PressBack().Restart().Reads("BTN_Stage"), HasSubstr("5"));
}

// The host that he signs in with answers all but one request.
class AtHome : public SilentKits
{
protected:
    void StartOnHostWithout(std::string_view request)
    {
        server.StartPlayersWith([](standin::Player& books) { books.SkipTo(14); });
        phone.Start();
        OfHost(request)();
        player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1").ReachHome();
    }
};

TEST_F(AtHome, HeSignsOutWithoutTheHost)
{
    StartOnHostWithout("Logout");
    player.Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight").WaitFor("BTN_SNSLogin");
    OfHost("")(); // It answers again, and still holds him signed in.
    // Another account than the one the host still holds, so the old sign-in can't pass for the new
    // one.
    player.Tap("BTN_SNSLogin").Tap("BTN_Account2").ReachHome();
}

TEST_F(AtHome, AHostThatIsOutOfReachAsHeComesBackCostsHimNoStage)
{
    StartOnHostWithout("Resume");
    // Coming back makes the game ask the host to resume, and the wait lets it give up on the
    // answer. No other popup may cover the pause.
    player.EnterStage().AwaitTurn().LeaveFor(A_MINUTE).Wait(UNTIL_HE_MAY_LEAVE);
    EXPECT_EQ(player::Sight::TopPopup(), "PopupGamePause");
    phone.Quit();
    phone.Start();
    player.ReachHome().EnterStage().AwaitTurn();
    phone.SetOnline(false);
    player.LeaveFor(A_MINUTE).Wait(1);
    EXPECT_EQ(player::Sight::TopPopup(), "PopupGamePause");
}

TEST_F(AtHome, AnInvitationThatNeverLeavesHoldsUpNothing)
{
    phone.Expect("response result is null");
    StartOnHostWithout("SendNewInviteMessage");
    player.Tap("RankButton").Wait(2).Tap("BTN_Friend/Off").Tap("BTN_InviteFriend").Tap("BTN_Invite");
    player.Wait(UNTIL_HE_MAY_LEAVE).Tap("BTN_exit").Tap("HomeButton").ReachHome();
}

TEST_F(AtHome, HeMayStopWaitingForAnAdAndIsPaidIfItOpensLate)
{
    const std::string item = std::to_string(game::EItemType::PASSIVE_ITEM_3001);
    StartAt(FIRST_STAGE_WITH_ADS);
    const int64_t owned = Books().items[item].count;
    const auto kit = std::make_shared<SilentAds>();
    SilentAds::Use(kit);
    player.Tap("BTN_Stage").WaitFor("BTN_WatchAdStart").Tap("BTN_WatchAdStart").Wait(UNTIL_HE_MAY_LEAVE);
    player.Tap("BTN_StopWaiting").WaitForPopup("PopupSimple").Tap("ButtonCenter");
    player.WaitForPopup("PopupGameStart").Tap("BTN_NoAdStart").WaitFor("BTN_pause");

    // The ad opens in the middle of a stage that he has started without it.
    kit->openLate();
    // The reward goes to the next offer: there BTN_WatchAdStart leads straight into the stage,
    // with no ad to finish. That start uses up the item he was paid, hence the unchanged count
    // below.
    player.Tap("BTN_AdDone")
        .Wait(2)
        .FindWayHome()
        .Tap("BTN_Stage")
        .Tap("BTN_WatchAdStart")
        .WaitFor("BTN_pause");
    EXPECT_EQ(Books().items[item].count, owned);
}

TEST_F(AtHome, AnAdThatKeptSilentWhileHeWasAwayForHoursHoldsUpNoOther)
{
    constexpr double UNTIL_THE_GAME_STARTS_ANEW = 14 * 3600;
    StartAt(FIRST_STAGE_WITH_ADS);
    const auto kit = std::make_shared<SilentAds>();
    SilentAds::Use(kit);
    // The first request is still open when he leaves for 14 hours. The second must get its ad and
    // start the stage even so.
    player.Tap("BTN_Stage").Tap("BTN_WatchAdStart").Wait(1).LeaveFor(UNTIL_THE_GAME_STARTS_ANEW).ReachHome();
    player.Tap("BTN_Stage").Tap("BTN_WatchAdStart").Wait(1);
    kit->openLate();
    player.Tap("BTN_AdDone").WaitFor("BTN_pause");
}

TEST_F(AtHome, WhoHasLeftASilentStoreBuysOtherThingsAndGetsWhatItConfirmsLate)
{
    const game::StoreKitPort::Receipt receipt;
    StartAt(5);
    const auto store = std::make_shared<SilentStore>();
    game::StoreKitPort::Use(store);
    const int64_t coins = Books().coins;
    player.Tap("ShopButton").Wait(1).Tap("BasicPackage/BTN_Buy").Wait(UNTIL_HE_MAY_LEAVE);
    player.Tap("BTN_StopWaiting").Tap("BasicPackage/BTN_Buy").Wait(2);
    EXPECT_THAT(store->late, testing::SizeIs(1)) << "a second order could be paid as well";

    player.Scroll("PageShop/_scrollView", {0, 300}).Tap("5,900").Wait(1);
    ASSERT_THAT(store->late, testing::SizeIs(2));
    // The orders are confirmed in reverse: the second brings 500 coins, then the first 700 more,
    // which makes 1200. Each confirmation has to find its own order, whichever comes first.
    store->late[1](receipt);
    player.Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    EXPECT_EQ(Books().coins, coins + 500);
    store->late[0](receipt);
    player.Tap("PopupPaymentSucess/BTN_OK").WaitForPopup("");
    EXPECT_EQ(Books().coins, coins + 1200);
    player.Scroll("PageShop/_scrollView", {0, -300});
    EXPECT_FALSE(player.Sees("BasicPackage/BTN_Buy")) << "it is sold once";
}
}
