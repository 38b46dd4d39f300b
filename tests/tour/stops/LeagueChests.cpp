// The chests that games against others fill.
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
// Follows the silver chest from opening to empty, then turns to the gold one.
void LeagueChests(Visitor& visitor)
{
    visitor.Arrive(31).Tap("BlitzButton");
    visitor.Look("opening").Tap("BTN_Quest");
    // The help is caught early and given three seconds to vanish before the next tap.
    visitor.Look("help", 0.5).Wait(3).Tap("BTN_TimeSkip");
    visitor.LookAt("PopupRoyalBoxUnlock", "skip").Tap("BTN_AD").Tap("BTN_AdDone").Wait(2);
    visitor.Look("filling");
    const auto fillAndShowAllAds = [](standin::Player& player)
    {
        player.leagueChests["silver"].matches = 3;
        std::vector<int64_t>& seen = player.adViews["8"];
        seen.assign(3, seen.front());
    };
    // Three matches would take long to play, so they are written into his books and the game
    // starts again with a full chest.
    visitor.ComeBack(fillAndShowAllAds);
    visitor.player.Tap("BlitzButton");
    visitor.Look("full").Tap("BTN_ChestReward").WaitFor("TXT_Screen");
    visitor.Look("reward").Tap("BTN_Close").Wait(4);
    // This time coins, not an ad, shorten the wait.
    visitor.Look("emptied").Tap("Gold/BTN_TimeSkip");
    visitor.LookAt("PopupRoyalBoxUnlock", "skip-for-coins").Tap("BTN_Normal");
    visitor.Look("paid");
}

const Stop LEAGUE_CHESTS("league-chests", LeagueChests);
}
}
