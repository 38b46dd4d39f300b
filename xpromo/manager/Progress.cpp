// The promotions of other apps that lead here, and how far the player has come with them.
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/manager/Manager.h"

#include <algorithm>

namespace game::CrossPromotion
{
bool Manager::SendStageClearEvent(int currentStage)
{
    _currentStage = currentStage;
    return ApplyXPromoValue(Type::STAGE_CLEAR, currentStage);
}

// Handles the player's promotions that lead to this app, ask for this kind of progress and are
// within their dates. If this build doesn't suit one, it is gathered for a single cancel request
// after the loop; the others advance if they are unexpired and in progress.
bool Manager::ApplyXPromoValue(Type type, int value)
{
    std::vector<std::string> outdated;
    for (const auto& [id, promo] : _model.userPromoSet)
    {
        const auto xpromo = GetXpromo(promo->promo_id);
        if (!xpromo || xpromo->dest_app_id != MyAppId() ||
            xpromo->GetRequiredKey() != TypeToRequiredKey(type) ||
            !xpromo->IsAvailableDate(TimeManager::GetUtcNow()))
            continue;
        if (!xpromo->IsAvailableDestVersion())
            outdated.push_back(id);
        else if (!CheckExpried(promo->expired) && promo->GetStatus() == Status::progressing)
            TakeProgress(id, promo, *xpromo, type, value);
    }
    if (!outdated.empty())
        RequestCancelUserPromos({}, outdated);
    // Looks at all types, not just the one reported: an install that is still pending makes a
    // stage event return true too.
    return std::ranges::any_of(_userPromoSetByType, [](const auto& set) { return !set.second.IsEmpty(); });
}

// A play counts each time; an install and a stage count once, when they are enough.
void Manager::TakeProgress(const std::string& id, const UserPromoPtr& promo, const Xpromo& xpromo, Type type,
                           int value)
{
    // This creates an empty set for a type seen for the first time, so a type's presence in the
    // map doesn't mean that anything is pending.
    PendingPromos& pending = _userPromoSetByType[type];
    const bool isPending = pending.Contains(id);
    if (type == Type::STAGE_PLAY)
    {
        // With 10 plays required and 8 so far, a report of 2 reaches 10 and makes the promotion
        // pending. Later plays are still added while it is in progress.
        IncreaseUserPromoValue(promo, value);
        if (!isPending && promo->Value() >= xpromo.rqre_value)
            pending.Set(id, promo);
    }
    else if (!isPending && (type == Type::INSTALL || value >= xpromo.rqre_value))
    {
        // The stage number itself is added: with stage 20 required, clearing 30 raises 0 to 30.
        // Being pending then keeps stage 31 from being added on top.
        IncreaseUserPromoValue(promo, value);
        pending.Set(id, promo);
    }
}

void Manager::IncreaseUserPromoValue(const UserPromoPtr& userPromo, int promoValue)
{
    // The value is changed on the model's own promotion, found by id, since UpdateUserPromoVals
    // sends from the model. One that the model no longer has is ignored.
    const UserPromoPtr promo = GetUserPromoWithUserPromoId(userPromo->id);
    if (!promo || userPromo->GetStatus() != Status::progressing)
        return;
    promo->SetValue(promo->Value() + promoValue);
    UpdateUserPromoVals({});
}

RequiredKey Manager::TypeToRequiredKey(Type type)
{
    switch (type)
    {
    case Type::INSTALL:
        return RequiredKey::install;
    case Type::STAGE_CLEAR:
        return RequiredKey::goal_stage;
    case Type::STAGE_PLAY:
        return RequiredKey::play_count;
    }
    platform::Log::Error(
        platform::Format("[CrossPromotion.TypeToRequiredKey] Found Invalid Type. {0}", type));
    return RequiredKey::MAX;
}
}
