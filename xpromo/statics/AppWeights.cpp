/*
 * Chooses the weight type of a promotion: install comes first, goal_stage is tutorial even for a
 * daily one, and the rest go by IsDailyXpromo.
 */
#include "xpromo/statics/AppWeights.h"

#include "xpromo/statics/Xpromo.h"

namespace game::CrossPromotion
{
AppWeights::Type AppWeights::GetAppWeightType(const Xpromo& xpromo)
{
    const RequiredKey key = xpromo.GetRequiredKey();
    if (key == RequiredKey::install)
        return Type::install;
    return key != RequiredKey::goal_stage && xpromo.IsDailyXpromo() ? Type::daily : Type::tutorial;
}
}
