// From a mission that is met to a reward that has been shown.
#include "platform/data/Format.h"
#include "platform/device/Log.h"
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/manager/Manager.h"

#include <algorithm>

namespace game::CrossPromotion
{
namespace
{
std::vector<int> XPromoIds(const Manager::UserPromos& promos)
{
    std::vector<int> ids;
    for (const UserPromoPtr& promo : promos)
        ids.push_back(promo->promo_id);
    return ids;
}
}

void Manager::StartSession()
{
    // Before the setup this does nothing, and the session callback isn't called either.
    if (_isSetUp)
        GetAllUserPromo([this](bool) { OnSessionLoaded(); });
}

// Is called also when no answer has come: then what this device knows has to do.
void Manager::OnSessionLoaded()
{
    SendInstallEvent();
    SendStageClearEvent(_currentStage);
    const bool isAsking = SendToServerCompleteXPromo();
    if (!_onSessionCallback)
        return;
    // The popup isn't lost by returning here: the answer to the request calls it.
    if (isAsking) // The answer will tell what is complete.
        return _onSessionCallback(false);

    // Collected before the session callback runs, so that nothing it changes can alter what the
    // popup is told.
    const std::vector<int> completed = XPromoIds(CheckExistCompleteXPromotion());
    _onSessionCallback(true);
    if (_onShowCompletePopup)
        _onShowCompletePopup(completed);
}

// True means that a request is on its way and that the popup will be called from its answer.
bool Manager::SendToServerCompleteXPromo()
{
    std::vector<std::string> met;
    for (const auto& [type, pending] : _userPromoSetByType)
    {
        for (const auto& [id, promo] : pending)
        {
            const auto xpromo = GetXpromo(promo->promo_id);
            // Only missions that lead to this app are reported from here; those that this app
            // offers for others are left out.
            if (promo->GetStatus() != Status::complete && xpromo && xpromo->dest_app_id == MyAppId())
                met.push_back(id);
        }
    }
    if (met.empty())
        return false;

    // Whether the request succeeded isn't looked at; the popup gets what the model holds as
    // complete by then, which may be an empty list.
    const auto answered = [this](bool)
    {
        const UserPromos completed = CheckExistCompleteXPromotion();
        // Puts the completed records among the pending ones, so that the next call finds them
        // complete and doesn't report them again.
        for (const UserPromoPtr& promo : completed)
            UpdateUserPromoSetByType(promo);
        if (_onShowCompletePopup)
            _onShowCompletePopup(XPromoIds(completed));
    };
    RequestCompleteUserPromos(answered, met);
    return true;
}

Manager::UserPromos Manager::CheckExistCompleteXPromotion() const
{
    UserPromos completed;
    for (const auto& [id, promo] : _model.userPromoSet)
    {
        const auto xpromo = GetXpromo(promo->promo_id);
        // The shown value alone isn't enough: SendXPromoRewardConfirmDone skips it in an app that
        // is only the target, and there `_showPromoReward` can still keep a reward from being
        // listed again.
        if (promo->GetStatus() == Status::complete && !CheckExpried(promo->expired) &&
            promo->Value() != UserPromo::SHOWED_WAS_REWARDED_VALUE && xpromo &&
            xpromo->IsAvailableDate(TimeManager::GetUtcNow()) &&
            (xpromo->src_app_id == MyAppId() || xpromo->dest_app_id == MyAppId()) &&
            std::ranges::count(_showPromoReward, promo->id) == 0)
            completed.push_back(promo);
    }
    return completed;
}

void Manager::UpdateUserPromoSetByType(const UserPromoPtr& inUserPromo)
{
    // A null record, or one whose promotion is unknown, changes nothing.
    const auto xpromo = inUserPromo ? GetXpromo(inUserPromo->promo_id) : nullptr;
    if (!xpromo)
        return;
    for (const Type type : platform::EnumValues<Type>())
    {
        if (TypeToRequiredKey(type) != xpromo->GetRequiredKey())
            continue;
        // Replaces a record that is already pending under this id but never adds one.
        if (UserPromoPtr* pending = _userPromoSetByType[type].Find(inUserPromo->id))
            *pending = inUserPromo;
        return;
    }
    // Reached only if no type stands for the promotion's kind.
    platform::Log::Warning(platform::Format(
        "[CrossPromotion.Manager.UpdateUserPromoSetByType] Do not found PromoPool. rqre_key : {0}",
        xpromo->GetRequiredKey()));
}

void Manager::SendXPromoRewardConfirmDone(const UserPromoPtr& userPromo)
{
    if (userPromo)
        SendXPromoRewardConfirmDone(UserPromos{userPromo});
}

// Only the app that pays tells the server.
void Manager::SendXPromoRewardConfirmDone(const UserPromos& list)
{
    if (list.empty())
        return;
    for (const UserPromoPtr& shown : list)
    {
        RegistShowedPromo(shown->id);
        // The value has to be set on the model's own record, which needn't be the object that was
        // passed in.
        const UserPromoPtr promo = GetUserPromoWithUserPromoId(shown->id);
        const auto xpromo = GetXpromo(shown->promo_id);
        // If the promotion's row is gone, the payer can't be told, and the value is set all the
        // same.
        if (promo && !promo->ShowedWasRewarded() && (!xpromo || xpromo->src_app_id == MyAppId()))
            promo->SetValue(UserPromo::SHOWED_WAS_REWARDED_VALUE);
    }
    // Called once after the loop, so a list of several rewards needs a single update.
    UpdateUserPromoVals({});
}
}
