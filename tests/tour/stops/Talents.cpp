// What the player trains between games against others.
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
void Talents(Visitor& visitor)
{
    // The books get their coins on arrival because the walk spends on talents later.
    visitor.Arrive(31, [](standin::Player& player) { player.coins = 1000; }).Tap("BlitzButton");
    visitor.Look("page").Tap("BTN_Talent");
    visitor.LookAt("PopupRoyalTalent", "to-buy").Tap("PopupRoyalTalentItem");
    visitor.Look("description").Tap("BTN_GetTenTalents");
    // One button is tapped twice: the first tap leads to "raised", the second to "no-more".
    visitor.Look("raised", 2).Wait(3).Tap("BTN_GetTenTalents").Wait(5);
    visitor.Look("no-more");
}

const Stop TALENTS("talents", Talents);
}
}
