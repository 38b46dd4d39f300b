/*
 * Plays through a calendar of daily gifts whose progress the books keep under event "10002", with
 * the level as the number of days claimed. Each test arrives, opens the calendar with
 * OfferEventAttend and then takes, is refused or walks away from the gift. Claim waits for the
 * gift's popup itself, so it can follow the opening tap directly. What he sees is checked on the
 * screen, what he has received through Days.
 */
#include "assets/sound/SoundManager.h"
#include "tests/journeys/events/GiftJourney.h"

namespace
{
using standin::Fault;

class WeekJourney : public GiftJourney
{
protected:
    // Comes from the server's books and not from the screen, so a refused claim leaves it as it
    // was.
    int Days() const { return static_cast<int>(Books().eventClaims["10002"].level); }
    void Claim() { player.WaitForPopup("PopupCommonReward").Tap("BTN_Claim").Wait(2); }
};

TEST_F(WeekJourney, EachDayHasItsGiftAndTheSeventhEndsIt)
{
    ArriveAt(6, [](auto& books) { books.eventClaims["10002"] = {}; });
    player.Tap("OfferEventAttend").WaitForPopup("PopupEventAttend");
    EXPECT_FALSE(player.Sees("BTN_OK")) << "he would leave without his gift";
    Claim();
    EXPECT_EQ(Days(), 1);
    player.WaitForPopup("PopupEventAttend").Tap("BTN_OK").WaitForPopup("");
    player.Tap("OfferEventAttend").WaitForPopup("PopupEventAttend").Wait(3);
    EXPECT_EQ(player::Sight::TopPopup(), "PopupEventAttend") << "nothing more today";

    // Skips the days between: with the level at 6, the claim of the next day is the seventh.
    server.ChangeBooks(Books().id, [](auto& books) { books.eventClaims["10002"].level = 6; });
    ComeBackAfter(DAY);
    player.Tap("OfferEventAttend");
    Claim();
    EXPECT_EQ(Days(), 7);
    player.WaitForPopup("PopupCommonReward").Tap("BTN_OK").WaitForPopup("PopupEventAttend");

    // One day has passed already, so this is about ten days after the arrival, and the next jump
    // makes it about thirteen.
    ComeBackAfter(9 * DAY);
    EXPECT_TRUE(player.Sees("OfferEventAttend")) << "its end is the fourteenth";
    ComeBackAfter(3 * DAY);
    EXPECT_TRUE(player.Sees("OfferEventAttend")) << "another turn has begun";
}

TEST_F(WeekJourney, TheStampIsHeardAsItLands)
{
    constexpr double UNTIL_IT_STRIKES = 0.16;
    ArriveAt(6);
    player.Tap("OfferEventAttend").WaitForPopup("PopupEventAttend");
    const auto isHeard = []
    { return game::SoundManager::Instance().GetSoundSource("sfx_stamp", "sfx") != nullptr; };
    // Goes frame by frame and stops at the first one with the sound, so that the stamp's size is
    // measured from that moment.
    for (int frame = 0; frame < 180 && !isHeard(); ++frame)
        phone.Frames(1);
    ASSERT_TRUE(isHeard());
    player.Wait(UNTIL_IT_STRIKES);
    EXPECT_NEAR(player::Sight::Find("IMG_Complete").at(0)->Scale().x, 0.9, 0.1);
}

TEST_F(WeekJourney, TheNextDaysGiftComesAlsoToWhoLooksOnAsItBegins)
{
    ArriveAt(6);
    player.Tap("OfferEventAttend");
    Claim();
    player.WaitForPopup("PopupEventAttend").FindWayHome();
    // Nothing is tapped after this, so the popup has to come up by itself.
    clock->Advance(13 * HOUR); // past nine in the morning, when the game's day begins
    player.WaitForPopup("PopupCommonReward");
}

TEST_F(WeekJourney, ARefusedGiftIsStillThereAtTheNextOpening)
{
    ArriveAt(6);
    // The fault has no .times and is not ended, yet the second claim below goes through: it
    // doesn't last.
    server.Spoil({.kind = Fault::ERROR_CODE, .call = "aopen/reward", .code = 987});
    player.Tap("OfferEventAttend");
    Claim();
    player.WaitForPopup("PopupSimple").FindWayHome();
    EXPECT_EQ(Days(), 0);
    player.Tap("OfferEventAttend");
    Claim();
    EXPECT_EQ(Days(), 1);
}

TEST_F(WeekJourney, WhoClosesTheCalendarAsItsStampFallsIsOfferedNothing)
{
    constexpr int CLOSING = 20; // frames
    constexpr double BEFORE_THE_OFFER = 1;
    ArriveAt(6);
    player.Tap("OfferEventAttend").WaitForPopup("PopupEventAttend").Wait(BEFORE_THE_OFFER).PressBack();
    // Looks after every frame, as a popup that shows for a single one would already be wrong.
    for (int frame = 0; frame < CLOSING; ++frame)
    {
        phone.Frames(1);
        EXPECT_NE(player::Sight::TopPopup(), "PopupCommonReward");
    }
}
}
