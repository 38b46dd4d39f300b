// The chests that games against others fill.
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void LeagueChests(Visitor& visitor)
{
    visitor.Arrive(31).Tap("BlitzButton");
    visitor.Look("opening").Tap("BTN_Quest");
    visitor.Look("help", 0.5).Wait(3).Tap("BTN_TimeSkip");
    visitor.LookAt("PopupRoyalBoxUnlock", "skip").Tap("BTN_AD").Tap("BTN_AdDone").Wait(2);
    visitor.Look("filling");
    visitor.ComeBack([](standin::Player& player) { player.leagueChests["silver"].matches = 3; });
    visitor.player.Tap("BlitzButton");
    visitor.Look("full").Tap("BTN_ChestReward").WaitFor("TXT_Screen");
    visitor.Look("reward").Tap("BTN_Close").Wait(4);
    visitor.Look("emptied");
}

const Stop LEAGUE_CHESTS("league-chests", LeagueChests);
}
}
