/*
 * Goes through the terms at the first start, the switches and pages of the settings, and the
 * language of the phone. What a switch shows is read from the screen, and the player's wish for
 * alerts also from the server's books, as the two can differ while a call is late or fails.
 * Restarts separate what is stored from what only the running game knows.
 */
#include "framework/ui/controls/ToggleUI.h"
#include "platform/device/Clipboard.h"
#include "tests/journeys/account/AccountJourney.h"

using standin::Fault;
using testing::HasSubstr;

namespace
{
class SettingsJourney : public AccountJourney
{
protected:
    // Takes at least a second, which tests that count seconds must add. Waiting for the name also
    // keeps front() from being called on an empty result.
    bool IsOn(std::string_view name)
    {
        player.Wait(1).WaitFor(name);
        return player::Sight::Find(name).front()->Get<game::ToggleUI>()->IsOn;
    }
};

TEST_F(SettingsJourney, TheTermsAreLeftOnlyByAgreeingAndNeverComeAgain)
{
    phone.Start();
    player.Tap("Details").WaitForPopup("PopupWebView").PressBack();
    // Neither a tap beside the popup nor Back gets past the terms: Back only asks whether to quit,
    // and a second Back returns to them.
    player.WaitForPopup("PopupPolicyAgree").TapAt({8, 8}).PressBack();
    player.WaitForPopup("PopupAppExit").PressBack().Tap("BTN_AgreeAll").WaitFor("BTN_SNSLogin");

    phone.Quit();
    phone.Start();
    player.Tap("BTN_SNSLogin").WaitFor("BTN_Account1");
}

TEST_F(SettingsJourney, EachSwitchIsKeptByItself)
{
    clock->SetDate("2026-01-01 12:00");
    player.StartAsGuestAt(5).Tap("BTN_Setting").Tap("BTN_Music").Tap("BTN_Noti");
    EXPECT_THAT(Alert(player), testing::ContainsRegex(R"(off.*2026\.01\.01  [0-9]{2}:[0-9]{2}:[0-9]{2})"));
    EXPECT_FALSE(Books().wantsPush);

    player.Restart().Tap("BTN_Setting");
    EXPECT_FALSE(IsOn("BTN_Music"));
    EXPECT_TRUE(IsOn("BTN_Sound"));
    EXPECT_FALSE(IsOn("BTN_Noti"));

    // Each switch is turned from where the restart left it, so off, on, off must become on, off,
    // on. ButtonCenter closes the notice about alerts.
    player.Tap("BTN_Music").Tap("BTN_Sound").Tap("BTN_Noti").Tap("ButtonCenter");
    EXPECT_TRUE(IsOn("BTN_Music"));
    EXPECT_FALSE(IsOn("BTN_Sound"));
    EXPECT_TRUE(IsOn("BTN_Noti"));
}

TEST_F(SettingsJourney, TheSwitchForAlertsMovesOnlyWhenTheServerHasAgreed)
{
    constexpr const char* CALL = "register/pushtoken/disable";
    player.StartAsGuestAt(5).Tap("BTN_Setting");
    server.Spoil({.kind = Fault::ERROR_CODE, .call = CALL});
    player.Tap("BTN_Noti").Tap("ButtonCenter");
    EXPECT_TRUE(IsOn("BTN_Noti"));

    // The game gives up after ten seconds, and its second try is answered at once.
    server.Spoil({.kind = Fault::LATE, .call = CALL, .seconds = 600});
    // IsOn adds a second of its own: the first look comes after 9 seconds, before the game gives
    // up at ten, and the second after 11.
    player.Tap("BTN_Noti").Wait(8);
    EXPECT_TRUE(IsOn("BTN_Noti"));
    player.Wait(1);
    EXPECT_FALSE(IsOn("BTN_Noti"));
}

TEST_F(SettingsJourney, WhoWantsNoAlertsGetsNoneThoughHisConsentReachesTheServerLate)
{
    phone.ExpectFailedRequests();
    server.Spoil({.kind = Fault::NO_ANSWER, .call = "register/pushtoken/disable", .times = Fault::ALWAYS});
    player.StartAsGuestAt(5);
    // Until here the call has failed since the start, so his consent is still unsent when he turns
    // alerts off. The later wish must win.
    server.EndFaults();
    player.Tap("BTN_Setting").Tap("BTN_Noti").Tap("ButtonCenter").Restart();
    EXPECT_FALSE(Books().wantsPush);
}

TEST_F(SettingsJourney, WhatHeCannotChangeNowHeMayLeaveAsItIs)
{
    player.StartAsGuestAt(20).Tap("BTN_Setting");
    phone.ExpectFailedRequests();
    // Laid only after the start, so that he gets into the game and the faults meet nothing but his
    // two changes.
    for (const char* call : {"register/pushtoken/disable", "aprofile/update"})
        server.Spoil({.kind = Fault::NO_ANSWER, .call = call, .times = Fault::ALWAYS});
    player.Tap("BTN_Noti").WaitFor("Try again").Wait(1).PressBack().WaitForPopup("PopupSetting");
    EXPECT_TRUE(IsOn("BTN_Noti"));

    player.Tap("BTN_ProfileEdit").Type("_inputFieldName", "Clover").Tap("BTN_Save").WaitFor("Try again");
    player.Wait(1).PressBack().WaitForPopup("PopupUserProfile").PressBack().WaitForPopup("PopupSetting");
}

TEST_F(SettingsJourney, TheGameFollowsThePhonesLanguageFromItsNextStart)
{
    // The settings stay English in the running game, though the phone is Korean by now.
    player.StartAsGuestAt(5).PressMenu().Tap("BTN_Korean").Tap("BTN_Setting").WaitFor("Settings");
    player.Restart().Tap("BTN_Setting").WaitFor("설정");

    player.PressMenu().Tap("BTN_English");
    player.Restart().Tap("BTN_Setting").WaitFor("Settings");
}

TEST_F(SettingsJourney, HeCopiesHisNumberAndReadsThePages)
{
    StartOnHost();
    player.Tap("BTN_Setting").Tap("BTN_Copy");
    EXPECT_EQ(platform::Clipboard::Current().Text(), "9600 001");

    server.KeepVisits();
    for (const auto& [button, page] :
         {std::pair{"BTN_Policy", "terms"}, {"BTN_Support", "support"}, {"BTN_Notice", "board"}})
    {
        player.Tap(button).WaitForPopup("PopupWebView").Wait(1).PressBack();
        // Path and error are checked on the same visit, so a page that failed can't pass by the
        // success of another.
        EXPECT_THAT(server.Visits(),
                    testing::Contains(testing::AllOf(testing::Field(&standin::Visit::path, HasSubstr(page)),
                                                     testing::Field(&standin::Visit::error, 0))));
    }
}
}
