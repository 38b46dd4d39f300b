/*
 * Picks from the candidates in two passes, first by recommended app, then in the list's own order,
 * and at last moves plain links to the front.
 */
#include "xpromo/popup/PromotionChoice.h"

#include <algorithm>
#include <set>

namespace game::CrossPromotion
{
using XpromoList = Statics::List<Xpromo>;

namespace
{
void PutLinksFirst(XpromoList& promotions)
{
    // Each link found jumps to the front, so links end up in reverse order: A, L1, B, L2 becomes
    // L2, L1, A, B.
    for (auto place = promotions.begin(); place != promotions.end(); ++place)
    {
        if ((*place)->GetRequiredKey() == RequiredKey::app_link)
            std::rotate(promotions.begin(), place, place + 1);
    }
}
}

// The limits are asked after each step, so the first of each kind is always looked at.
XpromoList PromotionChoice::From(const XpromoList& candidates) const
{
    XpromoList chosen;
    std::set<int> chosenApps;
    for (const int app : recommendedApps)
    {
        const auto found =
            std::ranges::find_if(candidates, [&](const RowPtr<Xpromo>& candidate)
                                 { return candidate->id != 0 && candidate->dest_app_id == app; });
        if (found != candidates.end())
        {
            chosen.push_back(*found);
            chosenApps.insert(app);
        }
        if (!countByWeight || std::ssize(chosen) >= *countByWeight)
            break;
    }
    for (const RowPtr<Xpromo>& candidate : candidates)
    {
        if (!chosenApps.contains(candidate->dest_app_id))
            chosen.push_back(candidate);
        // The limit is a total: with 2 and 3, a single recommended find leaves room for four more
        // here.
        if (!countByWeight || !countByOrder || std::ssize(chosen) >= *countByWeight + *countByOrder)
            break;
    }
    PutLinksFirst(chosen);
    return chosen;
}
}
