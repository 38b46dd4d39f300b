// The events that reward stages: the winning streak, the star collector and the top league.
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
// On the second day of the calendar, when all of them run.
constexpr int STREAK_SEASON = 263210;

// Called before Arrive in each stop, so that the visit begins on a day of the events.
void SetDate(Visitor& visitor, const char* utc)
{
    visitor.clock->SetDate(utc);
}

// Else the seven days' gifts greet him before all others.
void HasHadAllGifts(standin::Player& player)
{
    // The turn is the day before the stops' 3 March, and level 7 is the last of the seven gifts.
    player.eventClaims["10002"] = {.turn = "2026-03-02 00:00:00", .level = 7};
}

// Sees the popup without a streak and with one of two, which is written into the books instead of
// being won.
void WinningStreak(Visitor& visitor)
{
    SetDate(visitor, "2026-03-03 03:00:00");
    visitor.Arrive(9).Tap("OfferWinningStreak");
    visitor.LookAt("PopupWinningStreak", "none").Tap("BTN_exit");
    // The streak carries its season's number along with the count of 2.
    visitor.ComeBack([](standin::Player& player) { player.streak = {STREAK_SEASON, 2}; });
    visitor.Look("home").Tap("OfferWinningStreak");
    visitor.LookAt("PopupWinningStreak", "two").Tap("BTN_Start").WaitForPopup("PopupGameStart");
}

// Sees the race while it runs, then its end and the reward. The stars have to be in the books
// before the date moves on, since the race is settled with them.
void StarCollector(Visitor& visitor)
{
    SetDate(visitor, "2026-03-03 03:00:00");
    visitor.Arrive(12, HasHadAllGifts).Tap("OfferStarCollector");
    visitor.LookAt("PopupStarCollector", "group").Tap("BTN_Info");
    // The path names the popup whose BTN_Close is meant, after the details have had time to go.
    visitor.LookAt("PopupEventDetail", "details").Tap("BTN_OK").Wait(1).Tap("PopupStarCollector/BTN_Close");
    visitor.ComeBack([](standin::Player& player) { player.starRace.stars = 41; });
    visitor.player.Tap("OfferStarCollector");
    visitor.LookAt("PopupStarCollector", "many").Tap("PopupStarCollector/BTN_Close");
    // From 3 March 03:00 to 4 March 12:00 are 33 hours, which takes him past the end of the race.
    // The app is started anew after that, for the reward greets him on arrival.
    SetDate(visitor, "2026-03-04 12:00:00");
    visitor.player.Phone().Quit();
    visitor.player.Phone().Start();
    visitor.player.AwaitGreeting("PopupCommonReward", "PopupStarCollector");
    visitor.LookAt("PopupCommonReward", "reward").Tap("BTN_Claim").Wait(2);
    visitor.LookAt("PopupStarCollector", "paid").Tap("PopupStarCollector/BTN_Close").ReachHome();
    // Opened directly, not by a tap on the page.
    visitor.LookBehindTheScenes("PopupStarCollectorDetail", "help");
}

void TopLeague(Visitor& visitor)
{
    SetDate(visitor, "2026-03-03 03:00:00");
    // One past the last stage means that he has cleared them all, which opens the league to him.
    visitor.Arrive(player::Player::LAST_STAGE + 1, HasHadAllGifts);
    visitor.Look("home").Tap("OfferTopLeague");
    visitor.LookAt("PopupTopLeague", "group").Tap("BTN_Info");
    visitor.LookAt("PopupEventDetail", "details").Tap("BTN_OK").Wait(1).Tap("PopupTopLeague/BTN_Close");
    visitor.ComeBack([](standin::Player& player) { player.topLeague.trophies = 40; });
    // 25 hours after the arrival, when the league's day is over. The trophies were written before,
    // so that they count for that day.
    SetDate(visitor, "2026-03-04 04:00:00");
    visitor.player.Phone().Quit();
    visitor.player.Phone().Start();
    visitor.player.AwaitGreeting("PopupTopLeagueReward");
    // The reward lies over the league's own popup, which is looked at after it has gone.
    visitor.LookAt("PopupTopLeagueReward", "reward").Tap("BTN_OK").Wait(2);
    visitor.LookAt("PopupTopLeague", "over").Tap("PopupTopLeague/BTN_Close").ReachHome();
    visitor.LookBehindTheScenes("PopupOpenTopLeague", "opening");
}

const Stop WINNING_STREAK("winning-streak", WinningStreak);
const Stop STAR_COLLECTOR("star-collector", StarCollector);
const Stop TOP_LEAGUE("top-league", TopLeague);
}
}
