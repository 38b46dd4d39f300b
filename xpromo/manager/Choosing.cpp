// Which promotions and special offers are open to the player now, and in which order the apps stand.
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/manager/Manager.h"

#include <algorithm>

namespace game::CrossPromotion
{
bool Manager::IsOpen(const Xpromo& xpromo) const
{
    // The promotion's own target and kind are passed in, so what is left to judge is this app as
    // the source, the time and the tiers.
    return xpromo.IsAvailable(MyAppId(), xpromo.dest_app_id, xpromo.GetRequiredKey(),
                              TimeManager::GetUtcNow(), _tiers);
}

bool Manager::IsComplete(int xpromoId) const
{
    const UserPromoPtr promo = GetUserPromo(xpromoId);
    // A promotion without a user record counts as not complete.
    return promo && promo->GetStatus() == Status::complete;
}

// First the app is installed, then there are missions in it, and when all of them are done, daily ones.
bool Manager::IsAvailableXPromotion_V2(int xpromoId) const
{
    const auto xpromo = GetXpromo(xpromoId);
    // A completed promotion is no longer available, whatever its kind.
    if (!xpromo || !IsOpen(*xpromo) || IsComplete(xpromoId))
        return false;
    if (xpromo->GetRequiredKey() == RequiredKey::install)
        return true;
    if (xpromo->IsDailyXpromo())
        return std::ranges::all_of(GetValidCrossPromotions(MyAppId(), xpromo->dest_app_id),
                                   [this](const auto& other)
                                   { return other->IsDailyXpromo() || IsComplete(other->id); });
    const auto install = _statics.GetXpromo(TimeManager::GetUtcNow(), MyAppId(), xpromo->dest_app_id,
                                            RequiredKey::install, _tiers);
    // If no install promotion can be found for the target app, its missions stay closed too.
    return install && IsComplete(install->id);
}

bool Manager::HasValidCrossPromotion(int srcAppId, int destAppId) const
{
    return !GetValidCrossPromotions(srcAppId, destAppId).empty();
}

Statics::List<Xpromo> Manager::GetValidCrossPromotions(int srcAppId, int destAppId) const
{
    return _statics.GetXpromos(TimeManager::GetUtcNow(), srcAppId, destAppId, RequiredKey::NONE, _tiers);
}

// ---- Special offers

bool Manager::IsSpecialOfferEnabled() const
{
    const auto app = GetXpromoApp(MyAppId());
    // Special offers are never enabled on iOS, and elsewhere only if this app's own row exists and
    // says 1.
    return !IsIos() && app && app->special_offer_enabled == 1;
}

RowPtr<SpecialOffer> Manager::GetValidSpecialOffer() const
{
    if (!IsSpecialOfferEnabled())
        return nullptr;
    const auto isValid = [&](const SpecialOffer& offer)
    {
        // May be null, which means that no reward has been shown yet and doesn't rule the offer
        // out.
        const UserPromoPtr promo = GetUserPromo(offer.related_xpromo_id);
        return offer.src_app_id == MyAppId() && offer.IsAvailable(TimeManager::GetUtcNow()) &&
               (offer.related_xpromo_id < 1 || IsAvailableXPromotion(offer.related_xpromo_id)) &&
               MeetsCondition(offer) && !(promo && promo->ShowedWasRewarded());
    };
    // The first valid offer in the table's order wins, so that order is the priority.
    const auto found =
        std::ranges::find_if(_statics.specialOffers, [&](const auto& offer) { return isValid(*offer); });
    return found == _statics.specialOffers.end() ? nullptr : *found;
}

bool Manager::MeetsCondition(const SpecialOffer& offer) const
{
    using Condition = SpecialOffer::EConditionType;
    switch (static_cast<Condition>(offer.condition_type))
    {
    case Condition::StageClear:
        return offer.condition_value >= _currentStage;
    case Condition::XpromoDone:
        // Here the condition's value is the id of a promotion, not a stage.
        return IsComplete(offer.condition_value);
    // Other condition types don't hold an offer back.
    default:
        return true;
    }
}

RowPtr<SpecialOffer> Manager::GetSpecialOfferStatic(int promoId) const
{
    // Checks the date alone. Unlike GetValidSpecialOffer it ignores the platform, the condition
    // and a reward already shown.
    for (const auto& offer : _statics.specialOffers)
        if (offer->related_xpromo_id == promoId && offer->IsAvailable(TimeManager::GetUtcNow()))
            return offer;
    return nullptr;
}

RowPtr<SpecialOffer> Manager::GetUserSpecialOfferPromo(int xpromoId) const
{
    const UserPromoPtr promo = GetUserPromo(xpromoId);
    // The user's record decides whether the promotion was taken as an offer, either from the start
    // or by a later change.
    if (!promo || (promo->GetRequestType() != RequestType::SpOffer &&
                   promo->GetRequestType() != RequestType::Change_Normal_To_SpOffer))
        return nullptr;
    // The offer's dates aren't checked, so a promotion taken through an offer still finds its row
    // after the offer has ended.
    const auto found = std::ranges::find(_statics.specialOffers, xpromoId,
                                         [](const auto& offer) { return offer->related_xpromo_id; });
    return found == _statics.specialOffers.end() ? nullptr : *found;
}

// ---- The order of apps

Statics::List<XpromoOrder> Manager::GetXpromoOrderList() const
{
    const auto* mine = _statics.XpromoOrderSetBySrcId().Find(MyAppId());
    // A copy, because sorting must not rearrange the table's own rows. An app without rows gets an
    // empty list.
    Statics::List<XpromoOrder> list = mine ? *mine : Statics::List<XpromoOrder>();
    std::ranges::stable_sort(list, {}, [](const auto& row) { return row->order; });
    return list;
}

RowPtr<AppFrequency> Manager::GetFrequency(int appId, int targetAppId) const
{
    // One pair of apps may have several rows for different versions; the first whose comparison
    // holds for the running version counts.
    for (const auto& [id, row] : _statics.appFrequencySet)
        if (row->app_id == appId && row->target_app_id == targetAppId &&
            row->version_compare == CompareVersion(row->version))
            return row;
    return nullptr;
}

int Manager::GetFrequencyValue(int targetAppId) const
{
    const auto frequency = GetFrequency(MyAppId(), targetAppId);
    // A missing row and a value of 0 mean the same to callers: the app isn't shown.
    return frequency ? frequency->value : 0;
}

std::vector<int> Manager::GetRecommendXPromoApps() const
{
    const auto weightOf = [this](int appId)
    {
        const float* weight = _model.userPromoAppWeightByAppId.Find(appId);
        // Without a weight an app counts as 0 and isn't recommended.
        return weight ? *weight : 0;
    };
    std::vector<int> apps;
    std::map<int, int> orders; // An app that is listed twice has its last place.
    for (const auto& row : GetXpromoOrderList())
    {
        orders[row->dest_app_id] = row->order;
        if (weightOf(row->dest_app_id) > 0)
            apps.push_back(row->dest_app_id);
    }
    // The weight is negated so that the heaviest comes first, and the place decides between
    // equals. Weights 2, 3 and 2 at places 5, 9 and 1 give the places 9, 1, 5.
    std::ranges::stable_sort(apps, {}, [&](int appId) { return std::pair(-weightOf(appId), orders[appId]); });
    return apps;
}
}
