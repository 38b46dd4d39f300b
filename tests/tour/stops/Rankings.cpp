#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void Rankings(Visitor& visitor)
{
    visitor.Arrive().Tap("RankButton");
    visitor.Look("players", 2).Tap("BTN_Fam/Off");
    visitor.Look("guilds").Tap("BTN_Royal/Off");
    visitor.Look("league").Tap("BTN_Friend/Off");
    visitor.Look("guest").Tap("BTN_LinkAccount").Tap("BTN_Account1").Wait(3).ReachHome();
    visitor.player.Tap("RankButton").Wait(1).Tap("BTN_Friend/Off");
    visitor.Look("friends", 2);
}

const Stop RANKINGS("rank", Rankings);
}
}
