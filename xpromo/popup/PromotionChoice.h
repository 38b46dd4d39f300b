#pragma once

#include "xpromo/statics/Statics.h"

#include <optional>
#include <vector>

namespace game::CrossPromotion
{
// Which of the player's promotions the popup shows, in which order.
struct PromotionChoice
{
    std::vector<int> recommendedApps; // These come first.
    // How many by recommendation, and how many more by the list's own order. Without them it is one each.
    std::optional<int> countByWeight;
    std::optional<int> countByOrder;

    // Plain links to an app stand before all others.
    Statics::List<Xpromo> From(const Statics::List<Xpromo>& candidates) const;
};
}
