/*
 * Follows the player from the title page to the home page, through consent, sign-in, download and
 * intro film, and from a stage back to the title. StartUntilIntro stops as soon as the film shows,
 * and WaitForHome takes the stage button as the sign of arrival. The seconds given to WaitForHome
 * are part of the test: they are what shows that nothing has held him up.
 */
#include "app/navigation/AppManager.h"
#include "assets/sound/SoundManager.h"
#include "platform/scene/SceneLoad.h"
#include "platform/time/MessageBus.h"
#include "platform/video/VideoPlayer.h"
#include "tests/player/Journey.h"

namespace
{
class TitleJourney : public Journey
{
protected:
    void StartUntilIntro() { player.SignInAsGuest().Tap("_btnStartDownload").WaitFor("_player"); }
    void WaitForHome(double seconds)
    {
        player.WaitUntil("the home page", [&] { return player.Sees("BTN_Stage"); }, seconds);
    }
};
}

TEST_F(TitleJourney, AGuestWhoClosesTheWarningIsStillAsked)
{
    phone.Start();
    player.WaitFor("BTN_AgreeAll");
    EXPECT_THAT(player.Reads("TXT_Gauge"), testing::EndsWith("/18)"));
    player.Tap("BTN_AgreeAll").Tap("BTN_SNSLoginAsGuest").Tap("BTN_exit").Wait(2);
    player.Tap("BTN_SNSLoginAsGuest").WaitForPopup("PopupSimple").PressBack().Wait(2);
    EXPECT_TRUE(player.CanTap("BTN_SNSLogin"));
    EXPECT_FALSE(player.Sees("BTN_AppleLogin"));
    EXPECT_FALSE(player.Sees("TXT_Gauge")); // it would stand still
    player.Tap("BTN_SNSLogin").Tap("BTN_Account1").WaitFor("TXT_Gauge");
}

// The skip button is awaited but not tapped, so the film has to end by itself within the 15
// seconds.
TEST_F(TitleJourney, TheIntroPlaysToItsEndAndOffersToSkipOnlyAfterATouch)
{
    StartUntilIntro();
    player.Wait(3);
    EXPECT_FALSE(player.Sees("BTN_Skip"));
    player.TapAt({360, 640}).Wait(3);
    EXPECT_TRUE(player.CanTap("BTN_Skip"));
    WaitForHome(15);
}

// The key must be used up by the film: the popup that asks whether to leave the game may not come
// as well.
TEST_F(TitleJourney, TheBackKeySkipsTheIntro)
{
    StartUntilIntro();
    player.PressBack().Wait(0.5);
    EXPECT_FALSE(player.Sees("_player"));
    EXPECT_NE(player::Sight::TopPopup(), "PopupAppExit");
    WaitForHome(5);
}

TEST_F(TitleJourney, AFilmThatCannotBeReadHoldsNobodyUp)
{
    phone.Expect("no film");
    phone.Start();
    player.WaitFor("BTN_AgreeAll");
    // Done while the consent page is up, because the player object has to exist by then and the
    // film must not have started.
    platform::World::Current().FindBehaviour<platform::VideoPlayer>(true)->Prepare("/nowhere");
    player.Tap("BTN_AgreeAll").Tap("BTN_SNSLoginAsGuest").Tap("ButtonCenter").Tap("_btnStartDownload");
    WaitForHome(8);
}

TEST_F(TitleJourney, AContentHostThatStaysAwayIsToldOfAndTheNextTryGetsThrough)
{
    phone.Expect("episode2");
    server.Spoil(
        {.kind = standin::Fault::NO_ANSWER, .call = "/pds/AssetBundles", .times = standin::Fault::ALWAYS});
    StartUntilIntro();
    player.WaitUntil("the alert", [&] { return player.CanTap("PopupSimple/ButtonCenter"); }, 30);
    EXPECT_THAT(player.Reads("TXT_contents"), testing::HasSubstr("download"));
    // Checked for null first, since the title music may have no source at all; it has to be
    // playing again once the film has given way to the alert.
    const auto* music = game::SoundManager::Instance().GetSoundSource("bgm_title", game::ESOUND_TYPE::BGM);
    EXPECT_TRUE(music && music->IsPlaying()) << "the film is over";

    server.EndFaults();
    player.Tap("ButtonCenter").Tap("_btnStartDownload");
    WaitForHome(30);
}

// He starts at stage 2, where the back key opens nothing. Winning it takes him to stage 3, where
// the same key brings the pause popup.
TEST_F(TitleJourney, TheBackKeyPausesAStageFromTheThirdOn)
{
    server.StartPlayersWith(
        [](standin::Player& books)
        {
            books.SkipTo(2);
            books.flags["TUTORIAL_CLEAR"] = "2"; // it doesn't begin by itself any more
        });
    player.SignInAsGuest().ReachHome().EnterStage().AwaitTurn().PressBack().Wait(1);
    EXPECT_EQ(player::Sight::TopPopup(), "");
    player.Play(player::BoardSense::Aim::WIN)
        .ReachHome()
        .EnterStage()
        .AwaitTurn()
        .PressBack()
        .WaitForPopup("PopupGamePause");
}

TEST_F(TitleJourney, AskedTwiceFromAStageItGoesToTheTitleOnceAndComesBack)
{
    player.StartAsGuestAt(3).EnterStage().AwaitTurn().PressBack().WaitForPopup("PopupGamePause");
    // Shared with the subscriber, which holds its own reference, so the list lives as long as
    // either of them needs it.
    const auto loaded = std::make_shared<std::vector<std::string>>();
    platform::MessageBus::Of<platform::SceneLoaded>().Subscribe([loaded](const platform::SceneLoaded& scene)
                                                                { loaded->push_back(scene.name); });
    // The second call comes 0.1 seconds after the first, while that one is still under way. The
    // list of loaded scenes must hold the title once and then the lobby.
    game::AppManager::GotoTitle();
    player.Wait(0.1);
    game::AppManager::GotoTitle();
    WaitForHome(15);
    player.ReachHome().EnterStage();
    player.WaitUntil("a move", [&] { return player.MakeMove(player::BoardSense::Aim::WIN); });
    EXPECT_THAT(*loaded, testing::ElementsAre("TitleScene", "LobbyScene"));
}

// Closing the question lets him in for now, but the next start asks again. At 12 he needs a
// guardian, and going back from the choice of guardian only returns him to the step before.
TEST_F(TitleJourney, AChildIsAskedUntilAGuardianHasAgreedAndThenSeesTheNotice)
{
    phone.Start();
    player.Tap("BTN_AgreeAll").Tap("BTN_SNSLogin").Tap("BTN_Account1").WaitFor("IV_INP_Age").PressBack();
    player.Tap("BTN_Close").ReachHome();

    phone.Quit();
    phone.Start();
    player.Type("IV_INP_Age", "12").Tap("IV_BTN_Ok").Tap("CFV_BTN_Ok").WaitFor("I agree (born 1985)");
    player.PressBack().Tap("CFV_BTN_Ok").Tap("I agree (born 1985)");
    player.WaitFor("The Village Fair is open!").Tap("BTN_IgnoreToday").ReachHome();
    player.Restart();
}
