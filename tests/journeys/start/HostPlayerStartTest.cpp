/*
 * Follows a player who signs in through the host platform: his name and push token, his move
 * between devices, failing extras and a sign-in that runs out. The fixture makes the first
 * sign-in, with visits kept from before it, so the first registration of the push token is already
 * counted when a test begins. From there the tests quit and start again, change the server's or
 * the host's state in between, and read the result from the alerts, the books and the visits.
 */
#include "platform/device/DeviceInfo.h"
#include "standin/host/HostState.h"
#include "standin/phone/PushService.h"
#include "tests/player/Journey.h"

using testing::HasSubstr;

namespace
{
// A grown-up who signs in with the host platform.
class HostPlayerStart : public Journey
{
protected:
    HostPlayerStart()
    {
        server.StartPlayersWith([](standin::Player& books) { books.SkipTo(3); });
        server.KeepVisits();
        phone.Start();
        player.Tap("BTN_AgreeAll");
        // Calling the sign-in off again and again must leave its button usable.
        for (int i = 0; i < 3; ++i)
            player.Tap("BTN_SNSLogin").Tap("BTN_Cancel");
        player.Tap("BTN_SNSLogin").Tap("BTN_Account1").Type("IV_INP_Age", "30").Tap("IV_BTN_Ok");
        ReachHome();
    }

    // Past the notices, which are no popups.
    void ReachHome()
    {
        // The condition also acts: each time it is asked it closes a notice that can be closed,
        // until the last step or the stage button comes into view.
        const auto isPast = [this]
        {
            if (player.CanTap("BTN_Close"))
                player.Tap("BTN_Close");
            return player.Sees("(17/18)") || player.Sees("BTN_Stage");
        };
        player.WaitUntil("the last notice", isPast).ReachHome();
    }

    void StartAgain()
    {
        phone.Quit();
        phone.Start();
    }

    void PlayElsewhere()
    {
        server.ChangeBooks(Books().id, [](standin::Player& books) { books.deviceId = "tablet"; });
    }

    int Requests(std::string_view path) const
    {
        // Compares only the beginning of the path. That is why the tests end it with /v, which
        // keeps /register/pushtoken/disable out of the count.
        const auto isIt = [path](const standin::Visit& visit) { return visit.path.starts_with(path); };
        return static_cast<int>(std::ranges::count_if(server.Visits(), isIt));
    }

    // To whom the server was told to push what comes to this phone.
    std::vector<std::string> RegisteredPlayers() const
    {
        // In the order of the requests, and with those that the server refused.
        std::vector<std::string> players;
        for (const standin::Visit& visit : server.Visits())
            for (const standin::Visit::Call& call : visit.calls)
                if (call.name == "register/pushtoken")
                    players.push_back(*platform::FindField(call.parameters, "user_id"));
        return players;
    }

    std::string Alert() { return player.WaitForPopup("PopupSimple").Reads("TXT_contents"); }
};

TEST_F(HostPlayerStart, HisNameAndPushTokenReachTheServerAndAnUnchangedTokenOnlyOnceADay)
{
    EXPECT_NE(Books().profile.name, "");
    // After 23 hours there is still only the registration of the fixture's sign-in. Two more hours
    // make 25, and the second one is due.
    for (const auto& [hours, registrations] : {std::pair{23, 1}, {2, 2}})
    {
        phone.Quit();
        clock->Advance(hours * 3600);
        phone.Start();
        ReachHome();
        EXPECT_EQ(Requests("/register/pushtoken/v"), registrations);
    }
}

TEST_F(HostPlayerStart, PushedMessagesComeToWhoHasSignedInLast)
{
    const std::string last = std::to_string(Books().id);
    // Set before he changes the account, so it hits the registration of the next player.
    server.Spoil({.kind = standin::Fault::ERROR_CODE, .call = "register/pushtoken"});
    player.Tap("BTN_Setting").Tap("BTN_Logout").Tap("ButtonRight").Tap("BTN_SNSLogin").Tap("BTN_Account2");
    player.Type("IV_INP_Age", "30").Tap("IV_BTN_Ok");
    ReachHome();
    const std::string next = std::to_string(Books().id);
    EXPECT_THAT(RegisteredPlayers(), testing::ElementsAre(last, next)) << "but the server has refused it";
    // The refused registration has to be repeated at the next start. Once it is accepted, the
    // start after that sends nothing.
    StartAgain();
    ReachHome();
    EXPECT_THAT(RegisteredPlayers(), testing::ElementsAre(last, next, next));
    StartAgain();
    ReachHome();
    EXPECT_THAT(RegisteredPlayers(), testing::ElementsAre(last, next, next));
}

TEST_F(HostPlayerStart, ANewPushTokenIsToldUntilTheServerHasTakenIt)
{
    standin::PushRegistration::Edit([](standin::PushRegistration& device) { device.token = "new"; });
    server.Spoil({.kind = standin::Fault::ERROR_CODE, .call = "register/pushtoken"});
    StartAgain();
    // One registration was there before. The refused one makes 2, its repetition makes 3, and the
    // last start adds none.
    for (const int registrations : {2, 3, 3})
    {
        ReachHome();
        EXPECT_EQ(Requests("/register/pushtoken/v"), registrations);
        StartAgain();
    }
}

TEST_F(HostPlayerStart, HeMovesHereFromAnotherDeviceOnlyIfHeAgrees)
{
    const std::string here = Books().deviceId;
    PlayElsewhere();
    StartAgain();
    EXPECT_THAT(Alert(), HasSubstr("another device"));
    player.Tap("ButtonLeft").WaitFor("BTN_SNSLogin"); // he may play here with another account
    EXPECT_EQ(Books().deviceId, "tablet");

    // His no was not final: the same account brings the question again, and the right button moves
    // him here.
    player.Tap("BTN_SNSLogin").Tap("BTN_Account1").Tap("ButtonRight");
    ReachHome();
    EXPECT_EQ(Books().deviceId, here);
}

TEST_F(HostPlayerStart, ADeviceThatTheServerNeverComesToKnowIsGivenUpAfterThreeTries)
{
    phone.Expect("API_FAILED_INITRE");
    StartAgain();
    player.WaitFor("(5/18)"); // the transport has taken the id that it sends
    // From now on the id that is sent and the one that the phone gives differ, so no yes of his
    // can make the server know this device.
    platform::DeviceInfo::Current().uniqueId = "another";
    // Each yes leads to the same question, and after the third comes the alert with 1041.
    for (int i = 0; i < 3; ++i)
        player.Tap("ButtonRight").Wait(1);
    EXPECT_THAT(Alert(), HasSubstr("1041"));
}

TEST_F(HostPlayerStart, WhatHeCanPlayWithoutKeepsHimOutOnlyUntilHeHasReadOfIt)
{
    phone.ExpectFailedRequests();
    for (const char* call :
         {"friend/list/set", "yad/server/pid", "userprofile", "userprofile/update", "logs/stats",
          "familyinfo/get/my/family/infos", "murlefeed/history", "ads/get/ad/info", "payment/payment/stat"})
    {
        server.Spoil(
            {.kind = standin::Fault::ERROR_CODE, .call = call, .times = standin::Fault::ALWAYS, .code = 100});
        // A day passes before each start, so that what is asked for only once a day is due again.
        clock->Advance(24 * 3600);
        StartAgain();
        // An exception is caught here, so that the failure names its call and the remaining calls
        // are still tried.
        EXPECT_NO_THROW(player.FindWayHome()) << call;
        EXPECT_THAT(player.Reads("BTN_Stage"), HasSubstr("3")) << call;
        server.EndFaults();
    }
}

TEST_F(HostPlayerStart, ASignInThatHasRunOutWhileHeWasAwayLeadsToTheTitle)
{
    // The host now refuses to renew the sign-in when the app resumes, which happens as he comes
    // back from the 60 seconds away.
    standin::HostFile::Edit([](standin::HostState& host) { host.failures["Resume"] = 401; });
    player.Wait(2).LeaveFor(60);
    EXPECT_THAT(Alert(), HasSubstr("expired"));
    player.Tap("ButtonCenter").WaitFor("(5/18)");
}
}
