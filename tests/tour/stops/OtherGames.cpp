// The way to the maker's other games. Guests don't see it.
#include "tests/tour/Visitor.h"

namespace tour
{
namespace
{
constexpr double UNTIL_THE_BADGE_SPEAKS = 10.5;

// He has done all there is in two of the games, and been rewarded.
void HasPlayedThemAll(standin::Player& player)
{
    constexpr int REWARDED = 999;
    constexpr int COMPLETE = 2;
    // Each of the four ids gets exactly one entry, complete and rewarded.
    for (const int xpromo : {101, 102, 121, 122})
    {
        // An entry may be kept under a key other than its xpromo. Whatever has this xpromo goes
        // first, so that the new one has no double.
        std::erase_if(player.promotions, [&](const auto& mine) { return mine.second.xpromo == xpromo; });
        player.promotions[std::to_string(xpromo)] = {
            .xpromo = xpromo, .value = REWARDED, .type = 1, .status = COMPLETE};
    }
}

// Follows one offer from the badge through the store to the reward, then looks at what is left of
// it in the list and in the mail. The second part comes back with everything done, when the badge
// has no offer.
void OtherGames(Visitor& visitor)
{
    visitor.ArriveWithAccount();
    visitor.Look("badge", UNTIL_THE_BADGE_SPEAKS).Tap("XPromoBadge/collider").Wait(Visitor::SETTLING);
    visitor.Look("list").Tap("help");
    visitor.Look("help").Tap("helpClose").Tap("Cell/collider").Wait(Visitor::SETTLING);
    // BTN_AppGo has to come before BTN_AppLeave: the reward greets him on his return from the
    // game.
    visitor.Look("store").Tap("BTN_AppGo").Wait(Visitor::SETTLING);
    visitor.Look("installed").Tap("BTN_AppLeave");
    visitor.LookAt("PopupSimple", "reward").Tap("ButtonCenter").Wait(Visitor::SETTLING);
    visitor.player.Tap("XPromoBadge/collider").Wait(Visitor::SETTLING);
    visitor.Look("under-way").Tap("Popup_CrossPromotion/BTN_exit").Tap("BTN_Mail");
    visitor.LookAt("PopupMail", "mail");
    visitor.ComeBack(HasPlayedThemAll);
    visitor.Look("badge-without-offer", UNTIL_THE_BADGE_SPEAKS).Tap("XPromoBadge/collider");
    visitor.Look("played");
}

const Stop OTHER_GAMES("other-games", OtherGames);
}
}
