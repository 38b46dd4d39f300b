// How the player takes part in a promotion, and how its state changes on the server.
#include "framework/core/text/QelExtensionMethod.h"
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"

namespace game::CrossPromotion
{
using API = Request::API;
using Parameter = Request::Parameter;

namespace
{
using PromoList = std::vector<std::string>;

// Requests describe several promotions as parallel lists, such as "12,15" beside "3,4": entries at
// the same place belong together. The lists of one request must therefore have the same length and
// order.
std::string JoinPromos(const PromoList& texts)
{
    return QelExtensionMethod::Join(texts, ",");
}

// The enumerator's number goes to the server, so renumbering an enum that is sent this way changes
// the meaning of the requests.
template <class E>
std::string NumberOf(E value)
{
    return std::to_string(static_cast<int>(value));
}
}

// A promotion that is unknown or not open is refused at once, and nothing is sent.
void Manager::RequestUserPromo(const Callback& inCallback, const std::string& xpromo_id,
                               RequestType requestType, Path path)
{
    const auto xpromo = GetXpromo(xpromo_id);
    if (!xpromo || !IsOpen(*xpromo))
    {
        if (inCallback)
            inCallback(false);
        return;
    }

    std::vector<Wish> wishes;
    if (xpromo->GetRequiredKey() == RequiredKey::install)
    {
        // An install brings along the stage missions that lead from this app to the same one, are
        // valid now and suit the player's tiers. Each is marked as a special offer if it has a row
        // as one, and its path is Auto, since the player didn't pick it himself.
        for (const auto& mission : _statics.GetXpromos(TimeManager::GetUtcNow(), MyAppId(),
                                                       xpromo->dest_app_id, RequiredKey::goal_stage, _tiers))
            wishes.push_back(
                {.xpromo_id = std::to_string(mission->id),
                 .type = GetSpecialOfferStatic(mission->id) ? RequestType::SpOffer : RequestType::Normal,
                 .path = Path::Auto});
    }
    // The promotion asked for comes last and keeps the caller's type and path. If install 12 finds
    // missions 13 and 14, the ids are sent as "13,14,12".
    wishes.push_back({.xpromo_id = xpromo_id, .type = requestType, .path = path});
    RequestUserPromos(inCallback, wishes);
}

void Manager::RequestUserPromos(const Callback& inCallback, const std::vector<Wish>& wishes)
{
    PromoList xpromoIds, appIds, types, paths;
    for (const Wish& wish : wishes)
    {
        const auto xpromo = GetXpromo(wish.xpromo_id);
        // Skipping must happen before the first push; an id in one list without its partners would
        // shift all entries after it.
        if (!xpromo)
            continue;
        xpromoIds.push_back(wish.xpromo_id);
        appIds.push_back(std::to_string(xpromo->src_app_id));
        types.push_back(NumberOf(wish.type));
        paths.push_back(NumberOf(wish.path));
    }
    // The tiers are passed separately so that they follow the app id and version which
    // SendAsPlayer appends.
    SendAsPlayer("RequestUserPromos", inCallback, API::requestUserPromos,
                 {{Parameter::xpromo_ids, JoinPromos(xpromoIds)},
                  {Parameter::app_ids, JoinPromos(appIds)},
                  {Parameter::types, JoinPromos(types)},
                  {Parameter::paths, JoinPromos(paths)}},
                 {{Parameter::tier, _tiersStr}});
}

// Takes the ids of the player's own promotions, not those of the table; the table's id is read
// from each promotion. The change is always from a normal promotion to a special offer, and the
// app id sent is this app's, not one from the table.
void Manager::UpdateUserPromoTypes(const Callback& inCallback, const PromoList& user_xpromo_ids)
{
    PromoList ids, xpromoIds, appIds, types;
    for (const std::string& id : user_xpromo_ids)
    {
        const UserPromoPtr promo = GetUserPromoWithUserPromoId(id);
        if (!promo)
            continue;
        ids.push_back(id);
        xpromoIds.push_back(std::to_string(promo->promo_id));
        appIds.push_back(std::to_string(MyAppId()));
        types.push_back(NumberOf(RequestType::Change_Normal_To_SpOffer));
    }
    SendAsPlayer("UpdateUserPromoTypes", inCallback, API::updateUserPromoTypes,
                 {{Parameter::user_promo_ids, JoinPromos(ids)},
                  {Parameter::xpromo_ids, JoinPromos(xpromoIds)},
                  {Parameter::app_ids, JoinPromos(appIds)},
                  {Parameter::types, JoinPromos(types)}});
}

void Manager::RequestCompleteUserPromos(const Callback& inCallback, const PromoList& user_promo_ids)
{
    RequestChangeUserPromosStatus(inCallback, API::requestCompleteUserPromos, user_promo_ids);
}

void Manager::RequestCancelUserPromos(const Callback& inCallback, const PromoList& user_promo_ids)
{
    RequestChangeUserPromosStatus(inCallback, API::requestCancelUserPromos, user_promo_ids);
}

// Completing and cancelling differ only in the API and in whose app id goes with each promotion.
void Manager::RequestChangeUserPromosStatus(const Callback& inCallback, API api,
                                            const PromoList& user_promo_ids)
{
    PromoList ids, xpromoIds, appIds;
    for (const std::string& id : user_promo_ids)
    {
        const UserPromoPtr promo = GetUserPromoWithUserPromoId(id);
        // Both the player's promotion and its row in the table are needed, the latter for the app
        // ids. If either is missing, the entry is left out of all three lists.
        const auto xpromo = promo ? GetXpromo(promo->promo_id) : nullptr;
        if (!xpromo)
            continue;
        ids.push_back(id);
        xpromoIds.push_back(std::to_string(xpromo->id));
        // The app where the mission is done completes it, while the app that offered it cancels
        // it. For a promotion from app 3 to app 6, completing sends 6 and cancelling sends 3.
        appIds.push_back(
            std::to_string(api == API::requestCompleteUserPromos ? xpromo->dest_app_id : xpromo->src_app_id));
    }
    SendAsPlayer("RequestChangeUserPromosStatus", inCallback, api,
                 {{Parameter::user_promo_ids, JoinPromos(ids)},
                  {Parameter::xpromo_ids, JoinPromos(xpromoIds)},
                  {Parameter::app_ids, JoinPromos(appIds)}});
}

// Sends each changed value in one request, leaving out promotions that have expired or have no row
// in the table. The value is the total so far, not the increase. The mark of change isn't cleared
// here, so a promotion is sent again by the next call as long as it stays marked.
void Manager::UpdateUserPromoVals(const Callback& inCallback)
{
    PromoList ids, xpromoIds, appIds, values;
    for (const auto& [id, promo] : _model.userPromoSet)
    {
        const auto xpromo = GetXpromo(promo->promo_id);
        if (!promo->valueChanged || CheckExpried(promo->expired) || !xpromo)
            continue;
        ids.push_back(id);
        xpromoIds.push_back(std::to_string(promo->promo_id));
        appIds.push_back(std::to_string(xpromo->dest_app_id));
        values.push_back(std::to_string(promo->Value()));
    }
    // Having nothing to send counts as success, and the callback hears it before this method
    // returns.
    if (ids.empty())
    {
        if (inCallback)
            inCallback(true);
        return;
    }
    SendAsPlayer("UpdateUserPromoVals", inCallback, API::updateUserPromoVals,
                 {{Parameter::user_promo_ids, JoinPromos(ids)},
                  {Parameter::xpromo_ids, JoinPromos(xpromoIds)},
                  {Parameter::app_ids, JoinPromos(appIds)},
                  {Parameter::vals, JoinPromos(values)}});
}

// An empty date means no end, while one that can't be read counts as expired. The comparison is
// strict, so a promotion is still good at the very moment of its date. The current time must be
// the server's local time as well, or the result would be off by the difference in zones.
bool Manager::CheckExpried(std::string_view dateStringLocal)
{
    if (Util::IsNullOrEmpty(dateStringLocal))
        return false;
    const auto date = platform::DateTime::Parse(dateStringLocal);
    return !date || *date < TimeManager::GetServerLocalNow();
}
}
