// The way to the maker's other games. Guests don't see it.
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
constexpr double UNTIL_THE_BADGE_SPEAKS = 10.5;

void OtherGames(Visitor& visitor)
{
    visitor.ArriveWithAccount();
    visitor.Look("badge", UNTIL_THE_BADGE_SPEAKS).Tap("XPromoBadge/collider").Wait(Visitor::SETTLING);
    visitor.Look("list").Tap("help");
    visitor.Look("help").Tap("helpClose");
}

const Stop OTHER_GAMES("other-games", OtherGames);
}
}
