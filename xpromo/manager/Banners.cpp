// The promotion that an app has for the player next, its picture, and the popup's list of apps.
#include "framework/core/text/StringHelper.h"
#include "platform/time/Random.h"
#include "xpromo/helpers/TimeManager.h"
#include "xpromo/helpers/Util.h"
#include "xpromo/manager/Manager.h"

#include <algorithm>

namespace game::CrossPromotion
{
using Position = BannerInfo::Position;

namespace
{
constexpr int NO_PROMO = -1;

// Draws by their values: one of 3 is drawn three times as often as one of 1.
int DrawApp(const Statics::List<AppFrequency>& candidates)
{
    int sum = 0;
    for (const auto& row : candidates)
        sum += row->value;
    // With values 3 and 1 the sum is 4: draws 0 to 2 take the first app, while 3 is lowered by 3
    // to 0 and takes the second.
    int draw = platform::Random::ForLooks().Range(0, sum);
    for (const auto& row : candidates)
    {
        if (draw < row->value)
            return row->target_app_id;
        draw -= row->value;
    }
    // Reached when there are no candidates or all their values are 0.
    return Manager::ANY_APP;
}

bool HasValue(const Statics::List<AppFrequency>& candidates, int appId)
{
    // If several rows name the app, the last one decides; without a row it has no value.
    int value = 0;
    for (const auto& row : candidates)
        if (row->target_app_id == appId)
            value = row->value;
    return value != 0;
}

bool IsListed(std::string_view ids, int id)
{
    // Compares whole numbers, so "3,12" lists 12 but not 1.
    return std::ranges::any_of(StringHelper::Split(ids, ','),
                               [id](std::string_view text) { return Util::IntValue(text) == id; });
}
}

// ANY_APP lets the values draw an app. An app asked for by id must itself be a candidate with a
// value, else there is no banner.
std::optional<BannerInfo> Manager::GetXPromotionBannerInfo(Position position, int targetAppId)
{
    const Statics::List<AppFrequency> candidates = GetBannerCandidates();
    if (targetAppId == ANY_APP)
        targetAppId = DrawApp(candidates);
    else if (!HasValue(candidates, targetAppId))
        return std::nullopt;
    const auto app = GetXpromoApp(targetAppId);
    if (!app)
        return std::nullopt;

    // ChooseBannerPromo is const and can't build this table itself; without it each of its draws
    // would give NO_PROMO.
    GenerateXpromoBannerTargetDic();
    BannerInfo info{.position = position,
                    .promo_id = ChooseBannerPromo(targetAppId),
                    .app_id = targetAppId,
                    .app_name = app->name};
    // Set last, since the choice of image reads the promotion, the app and the position from the
    // record.
    info.banner_img_url = ChooseBannerImage(info);
    return info;
}

Statics::List<AppFrequency> Manager::GetBannerCandidates() const
{
    Statics::List<AppFrequency> candidates;
    for (const auto& [id, row] : _statics.appFrequencySet)
    {
        const auto app = GetXpromoApp(row->target_app_id);
        // Several rows may name the same app for different versions; only those whose comparison
        // holds for the running version count.
        if (row->app_id != MyAppId() || row->version_compare != CompareVersion(row->version) || !app ||
            !app->IsAvailable(_age, _countryCode))
            continue;
        // An app without a store address on this platform would lead nowhere and is left out.
        if (!Util::IsNullOrEmpty(IsIos() ? app->apple_url : GetMarketUrl_AOS(app->id)))
            candidates.push_back(row);
    }
    return candidates;
}

// The one that runs comes first, then a new one; whoever has completed one of a kind goes on to the next
// kind.
int Manager::ChooseBannerPromo(int targetAppId) const
{
    int chosen = NO_PROMO;
    for (const RequiredKey key :
         {RequiredKey::install, RequiredKey::goal_stage, RequiredKey::play_count, RequiredKey::app_link})
    {
        bool isAnyComplete = false;
        bool isAnyRunning = false;
        for (const auto& [id, promo] : _model.userPromoSet)
        {
            const auto xpromo = GetXpromo(promo->promo_id);
            // A daily promotion whose record has expired is passed over here, so yesterday's
            // completion doesn't push the choice on to the next kind.
            if (!xpromo || xpromo->src_app_id != MyAppId() || xpromo->dest_app_id != targetAppId ||
                xpromo->GetRequiredKey() != key || !xpromo->IsAvailableDate(TimeManager::GetUtcNow()) ||
                (xpromo->IsDailyXpromo() && CheckExpried(promo->expired)))
                continue;
            isAnyComplete |= promo->GetStatus() == Status::complete;
            if (promo->GetStatus() == Status::progressing)
            {
                isAnyRunning = true;
                chosen = promo->promo_id;
            }
        }
        // Completion outweighs a running one of the same kind: with one complete and one
        // progressing, the search still moves on.
        if (isAnyComplete)
            continue;
        if (isAnyRunning)
            return chosen;
        // Replaces whatever an earlier kind left in `chosen`. If this kind has nothing to draw,
        // that is NO_PROMO.
        chosen = GetXpromoBannerRandomTargetId(targetAppId, key);
        if (const auto xpromo = GetXpromo(chosen); xpromo && IsOpen(*xpromo))
            return chosen;
    }
    // What the last kind left may be a promotion that isn't open, or NO_PROMO.
    // GetValidCrossPromotionInfoList therefore asks IsOpen again before it lists one.
    return chosen;
}

std::string Manager::ChooseBannerImage(const BannerInfo& info) const
{
    const auto offer = GetValidSpecialOffer();
    // A banner made for the special offer is wanted only if that offer belongs to the chosen
    // promotion; 0 asks for the ordinary one.
    const bool isOffered = offer && offer->related_xpromo_id == info.promo_id;
    const std::string url =
        IsIos() ? "" : GetBannerImageUrl(info.promo_id, info.position, isOffered ? offer->id : 0);
    if (!Util::IsNullOrEmpty(url))
        return url;
    // The picture from the frequency row is the fallback, and on iOS the only source.
    const auto frequency = GetFrequency(MyAppId(), info.app_id);
    if (!frequency || info.position == Position::NONE)
        return "";
    return info.position == Position::POPUP_QUIT ? frequency->banner_2 : frequency->banner_1;
}

void Manager::GenerateXpromoBannerTargetDic()
{
    // While the table exists it isn't built again, so its dates were judged when it was made.
    // ChooseBannerPromo checks each draw with IsOpen for that reason.
    if (_xpromoTargetDic)
        return;
    _xpromoTargetDic.emplace();
    for (const auto& xpromo : _statics.GetXpromos(MyAppId()))
        if (xpromo->IsAvailableDate(TimeManager::GetUtcNow()))
            (*_xpromoTargetDic)[{xpromo->dest_app_id, xpromo->GetRequiredKey()}].push_back(xpromo->id);
}

int Manager::GetXpromoBannerRandomTargetId(int destAppId, RequiredKey requiredKey) const
{
    if (!_xpromoTargetDic)
        return NO_PROMO;
    const auto found = _xpromoTargetDic->find({destAppId, requiredKey});
    if (found == _xpromoTargetDic->end())
        return NO_PROMO;
    // Never empty, because an entry comes into being only together with its first id.
    const std::vector<int>& ids = found->second;
    return ids[platform::Random::ForLooks().Range(0, static_cast<int>(ids.size()))];
}

std::string Manager::GetBannerImageUrl(int promoId, Position position, int specialOfferId) const
{
    for (const auto& [id, row] : _statics.bannerSet)
        if (row->position == static_cast<int>(position) && row->sp_offer_id == specialOfferId &&
            (specialOfferId != 0 || row->promo_id == promoId))
            return row->url;
    return "";
}

// ---- The popup's list

Statics::List<Xpromo> Manager::GetValidCrossPromotionInfoList(int spOfferXPromoId)
{
    // If the id is unknown this is null and no app is skipped for it.
    const auto offered = GetXpromo(spOfferXPromoId);
    Statics::List<Xpromo> list;
    Statics::List<Xpromo> withoutMission;
    for (const auto& row : GetXpromoOrderList())
    {
        const int target = row->dest_app_id;
        const auto app = GetXpromoApp(target);
        if (GetFrequencyValue(target) == 0 || !app || !app->IsAvailable(_age, _countryCode) ||
            (offered && offered->dest_app_id == target)) // The offered app has the first cell.
            continue;

        // May draw a promotion at random, so two calls can give different lists.
        const auto info = GetXPromotionBannerInfo(Position::SHOP, target);
        if (info && IsListed(row->xpromo_id_order, info->promo_id))
        {
            // An app whose named promotion isn't open gets no cell at all; the one without a
            // mission is for apps whose choice the order row doesn't name.
            if (const auto xpromo = GetXpromo(info->promo_id); xpromo && IsOpen(*xpromo))
                list.push_back(xpromo);
        }
        else if (const auto empty = _statics.GetEmptyXpromo(MyAppId(), target))
            withoutMission.push_back(empty);
    }
    // Both groups keep the order of the apps, but those without a mission stand behind all others.
    list.insert(list.end(), withoutMission.begin(), withoutMission.end());
    return list;
}
}
