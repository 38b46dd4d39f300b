/*
 * The ad offered before a stage is watched, closed early, refused by the server and left for
 * hours, on a simulated phone and server. The fixture's constructor already opens the offer, so a
 * test begins at BTN_WatchAdStart. What was paid is read from the calls that the server recorded,
 * not from the screen.
 */
#include "standin/ads/Ads.h"
#include "assets/sound/SoundManager.h"
#include "tests/journeys/services/ServicesJourney.h"

using standin::Fault;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace
{
// Before a stage he is offered an item for an ad.
class AdJourney : public ServicesJourney
{
protected:
    AdJourney()
    {
        StartAt(FIRST_STAGE_WITH_ADS);
        player.Tap("BTN_Stage").WaitFor("BTN_WatchAdStart");
    }

    // A call without an ad_id would still give an empty line, so an empty list proves that no
    // reward was asked for at all.
    Lines Payments() const { return Calls("ads/watch/reward/ad", {"ad_id"}); }
    void ExpectAnApologyAndNoStage()
    {
        // The three seconds give a stage that starts by mistake the time to show itself or to cost
        // a heart.
        player.WaitForPopup("PopupSimple").Tap("ButtonCenter").WaitForPopup("PopupGameStart").Wait(3);
        EXPECT_TRUE(player.CanTap("BTN_WatchAdStart"));
        EXPECT_EQ(player.Reads("TXT_Heart"), "5");
    }
    static bool IsMusicPlaying()
    {
        const auto* music =
            game::SoundManager::Instance().GetSoundSource("bgm_lobby", game::ESOUND_TYPE::BGM);
        return music && !music->IsPaused();
    }
};

TEST_F(AdJourney, OneThatIsClosedEarlyOrFailsIsNeverPaidAndTheNextIsPaidOnce)
{
    phone.Expect("The ad can't be shown");
    player.Tap("BTN_WatchAdStart").Wait(2).Tap("BTN_AdClose");
    ExpectAnApologyAndNoStage();
    for (const char* failure : {"show", "play"})
    {
        standin::AdSettings::Edit([&](standin::AdSettings& ads) { ads.fails = failure; });
        player.Tap("BTN_WatchAdStart");
        ExpectAnApologyAndNoStage();
    }
    EXPECT_THAT(Payments(), IsEmpty());

    // The setting outlasts the attempt, so without this the last ad would fail like the one
    // before.
    standin::AdSettings::Edit([](standin::AdSettings& ads) { ads.fails = ""; });
    player.Tap("BTN_WatchAdStart").Tap("BTN_AdDone").WaitFor("BTN_pause").Wait(5);
    EXPECT_THAT(Payments(), ElementsAre("3"));
}

TEST_F(AdJourney, TheMusicWaitsAndTheBackKeyClosesTheAdAlone)
{
    EXPECT_TRUE(IsMusicPlaying());
    player.Tap("BTN_WatchAdStart").WaitFor("BTN_AdClose");
    EXPECT_FALSE(IsMusicPlaying());
    player.PressBack();
    ExpectAnApologyAndNoStage();
    EXPECT_TRUE(IsMusicPlaying());
    EXPECT_THAT(Payments(), IsEmpty());
    player.PressBack().WaitForPopup("");
}

TEST_F(AdJourney, ARewardThatTheServerRefusesStartsNothing)
{
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "ads/watch/reward/ad"});
    player.Tap("BTN_WatchAdStart").Tap("BTN_AdDone").Wait(3);
    player.Tap("ButtonCenter").Wait(1); // the server's own word comes first
    ExpectAnApologyAndNoStage();
    // The refused call is on record too, so one means that it was sent and not repeated.
    EXPECT_THAT(Payments(), SizeIs(1));
}

TEST_F(AdJourney, BehindAnAdTheGameMayStartAnew)
{
    constexpr double LONG_ENOUGH = 14 * 3600;
    player.Tap("BTN_WatchAdStart").WaitFor("BTN_AdClose").LeaveFor(LONG_ENOUGH);
    player.Tap("BTN_AdDone").ReachHome();
}
}
