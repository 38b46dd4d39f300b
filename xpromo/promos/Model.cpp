/*
 * Keeps the player's promotions from the server's answers. Parse merges an answer into
 * userPromoSet, then rebuilds the index and the weights from the whole set.
 */
#include "xpromo/promos/Model.h"

#include "xpromo/helpers/TimeManager.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"

namespace game::CrossPromotion
{
bool Model::Parse(const platform::JsonNode& object)
{
    if (!object.Has("user_promo_set"))
        return true;
    for (const auto& [id, member] : object["user_promo_set"].Members())
    {
        auto promo = std::make_shared<UserPromo>();
        Util::DecodeTo(member, *promo);
        // Must come before the promotion is used, as GetStatus reads what this sets.
        promo->PostDecode();
        // With the same status, a local 7 not yet answered outlives the server's 5, and SetValue
        // marks it as changed again. If the status differs, the answer wins.
        if (const UserPromoPtr known = GetUserPromo(id); known && known->IsAheadOf(*promo))
            promo->SetValue(known->Value());
        userPromoSet.Set(id, std::move(promo));
    }
    IndexByXPromo();
    AddUpWeights();
    return true;
}

bool Model::ParseServerResponse(std::string_view text)
{
    return !Util::IsNullOrEmpty(text) &&
           Parse(platform::JsonNode::TryParse(text).value_or(platform::JsonNode()));
}

UserPromoPtr Model::GetUserPromo(std::string_view id) const
{
    const auto* promo = userPromoSet.Find(id);
    return promo ? *promo : nullptr;
}

void Model::IndexByXPromo()
{
    userPromoSetByXPromoID.Clear();
    // IsExpired expects the server's local time.
    const platform::DateTime now = TimeManager::GetServerLocalNow();
    for (const auto& [id, promo] : userPromoSet)
        if (!promo->IsExpired(now))
            userPromoSetByXPromoID.Set(promo->promo_id, promo);
}

void Model::AddUpWeights()
{
    userPromoAppWeightByAppId.Clear();
    const Manager& manager = Manager::Instance();
    for (const auto& [id, promo] : userPromoSet)
    {
        // Entries that only prevent a second giving add no weight.
        if (promo->IsPreventDuplicationPromo() || promo->GetStatus() != Status::complete)
            continue;
        const auto xpromo = manager.GetXpromo(promo->promo_id);
        const auto weight = xpromo ? manager.GetAppWeight(*xpromo) : nullptr;
        // A weight implies that xpromo was found. Two completed promotions weighing 2 and 3 for
        // one app add up to 5.
        if (weight && weight->weight != 0 && xpromo->dest_app_id != manager.MyAppId())
            userPromoAppWeightByAppId[xpromo->dest_app_id] += weight->weight;
    }
}
}
