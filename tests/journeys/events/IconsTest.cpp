/*
 * Checks that the lobby icons of timed events vanish when their event ends, and that a tap just
 * before the end opens nothing. Both tests go through a list of icons and events and let
 * ComeBackJustBeforeItGoes move the clock to 3 seconds before each end.
 */
#include "server/statics/events/EEventID.h"
#include "tests/journeys/events/GiftJourney.h"
#include "tests/player/EventDates.h"

namespace
{
using game::EEventID;
using player::EventDates::UntilGone;

class IconsJourney : public GiftJourney
{
protected:
    // He has been in another app for an hour, and the game makes up for its seconds.
    void ComeBackJustBeforeItGoes(int event)
    {
        constexpr double JUST_BEFORE = 3;
        // UntilGone is asked again for the second step because the first has moved the clock. With
        // ten hours left he returns after nine, then leaves for an hour less 3 seconds.
        ComeBackAfter(UntilGone(event, *clock) - HOUR);
        player.LeaveFor(UntilGone(event, *clock) - JUST_BEFORE);
    }
};

TEST_F(IconsJourney, EachGoesWithItsEventWhileHeLooksOn)
{
    ArriveAt(30);
    for (const auto& [icon, event] : {std::pair{"OfferStarCollector", EEventID::STAR_COLLECTOR},
                                      {"OfferWinningStreak", EEventID::WINNING_STREAK},
                                      {"OfferRPEvent", EEventID::RECOMMEND_POINT_EVENT},
                                      {"OfferTovelaEventStage", EEventID::TOVELA_STAGE},
                                      {"OfferEventAttend", EEventID::EVENT_ATTEND}})
    {
        ComeBackJustBeforeItGoes(event);
        EXPECT_TRUE(player.Wait(1).Sees(icon)) << icon;
        // It may soon be back, for some begin anew as they end.
        player.WaitUntil(std::string(icon) + " to go", [&] { return !player.Sees(icon); }, 4);
    }
}

TEST_F(IconsJourney, ATapInTheVeryLastMomentOpensNothing)
{
    constexpr double LAST_MOMENT = 0.4;
    ArriveAt(30);
    for (const auto& [icon, event] : {std::pair{"OfferStarCollector", EEventID::STAR_COLLECTOR},
                                      {"OfferWinningStreak", EEventID::WINNING_STREAK}})
    {
        ComeBackJustBeforeItGoes(event);
        // About 2.6 of the 3 seconds pass before the tap, and the 2 seconds after it reach well
        // beyond the end.
        player.Wait(UntilGone(event, *clock) - LAST_MOMENT).Tap(icon).Wait(2);
        EXPECT_EQ(player::Sight::TopPopup(), "");
    }
}
}
