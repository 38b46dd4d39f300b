/*
 * Chooses which ad a place may offer, has it shown and turns a watched one into a reward.
 * Initialize sets up both kinds of ad unless the server status switches them off; until then no
 * place gets an ad. GetAdByPlacement picks a row by the tier that RefreshUserTier last set, and
 * WatchAdvertisement shows it, with the result passing through OnWatched and, for videos,
 * CollectReward. The Player data ties these steps together: the tier, the times from which places
 * rest, and the rewards still to be acted on.
 */
#include "services/ads/AdManager.h"

#include "analytics/ports/AdCohortPort.h"
#include "framework/core/controllers/BaseController.h"
#include "framework/core/controllers/IDailyUpdatable.h"
#include "framework/core/controllers/QelAppController.h"
#include "framework/core/log/SDebug.h"
#include "framework/core/settings/QelPaymentSettings.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/text/QELCommon.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/ServerTime.h"
#include "framework/ui/popups/PopupSimple.h"
#include "framework/ui/popups/ScreenCover.h"
#include "platform/data/Format.h"
#include "platform/scene/Global.h"
#include "platform/time/Once.h"
#include "platform/time/Random.h"
#include "server/api/Server.h"
#include "server/api/calls/Surely.h"
#include "server/api/calls/Unseen.h"
#include "server/model/Asking.h"
#include "server/model/ServerModel.h"
#include "server/model/ports/AdTierPort.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/records/player/UserAdInfo.h"
#include "server/records/rewards/Reward.h"
#include "server/records/spending/PaymentStatsMonthly.h"
#include "server/statics/Statics.h"
#include "server/statics/service/AgeGate.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "server/statics/shop/AdvertisementTier.h"
#include "server/status/ServerStatusChecker.h"

namespace game
{
using namespace QELYAD::Ads;
using platform::Format;
using QelExtensionMethod::ToInt;
using ServerStatics::Advertisement;
using ServerStatics::Systems;

namespace
{
// The column `type`.
constexpr int VIDEO_WITH_POPUPS = 1;
constexpr int VIDEO_WITH_ACTION = 2;
constexpr int INTERSTITIAL = 3;

constexpr int USUAL_LIMIT_STAGE = 30;
constexpr float LONGER_THAN_ANY_AD = 180; // seconds

// Lets code that knows only the two ports reach the tier, without depending on AdManager.
struct AdTiers final : AdTierPort, AdCohortPort
{
    void RefreshUserTier() override { AdManager::Instance().RefreshUserTier(); }
    int AdTierNow() const override { return AdManager::Instance().AdTierNow(); }
};

// Both video types are one kind to the ad kit. They part again in CollectReward, which pays them
// out differently.
EMoPubAdType KindOf(const Advertisement& ad)
{
    if (ad.type == VIDEO_WITH_POPUPS || ad.type == VIDEO_WITH_ACTION)
        return EMoPubAdType::REWARDED_VIDEO;
    return ad.type == INTERSTITIAL ? EMoPubAdType::INTERSTITIAL_AD : EMoPubAdType::UNKNOWN;
}

AD_PLACEMENT PlaceOf(const Advertisement& ad)
{
    return static_cast<AD_PLACEMENT>(ad.placement);
}

// The market's name in lower case begins the key: for ONESTORE, "_test_device_ids" reads
// "onestore_test_device_ids". A missing key counts as an empty text.
std::vector<std::string> ListOfThisMarket(const std::string& keyEnding)
{
    const std::string market = platform::ToLower(platform::EnumName(QelPaymentSettings::Market()));
    return Systems::GetOrDefault(market + keyEnding, "").arrayValue(',');
}

QELMoPubAdInfo InfoOf(EMoPubAdType type, const std::string& keyEnding)
{
    QELMoPubAdInfo info(type, ListOfThisMarket(keyEnding));
    // Shared by the three callbacks, so that the last one lifts the cover that an earlier one put
    // up.
    const auto cover = std::make_shared<ScreenCover>();
    const auto giveUp = [type] { AdManager::Instance().GiveUp(type); };
    info.RunBeforeShown = [cover, giveUp](int)
    {
        *cover = ScreenCover(ScreenCover::UNSEEN);
        cover->OfferWayOut(giveUp);
    };
    // An ad that is open ends by itself, but its kit may never tell.
    info.RunOnceOpened = [cover, giveUp](int)
    {
        *cover = ScreenCover(ScreenCover::UNSEEN);
        // Waits longer than any ad runs before offering the way out, so that nobody is led to
        // leave an ad that is still playing.
        cover->OfferWayOut(giveUp, LONGER_THAN_ANY_AD);
    };
    info.RunAfterShown = [cover](int) { cover->Lift(); };
    return info;
}

// Where the table names no age, nobody is known to be old enough.
bool MaySeeAds()
{
    // All must hold: ads enabled, which they are when the setting is missing, the age reached, and
    // the stage reached. With the usual limit, stage 30 is the first with ads.
    const ServerModel& model = ServerModel::Instance();
    const auto lowestAge = Statics::Instance().age_gate.Find("BASIS_AGE_KR");
    return Systems::GetValue(ESystem::ADVERTISEMENT_ENABLE, 1) > 0 && lowestAge &&
           ToInt(model.adventure_user_profile()->age()) >= ToInt(lowestAge->value) &&
           model.currentStage() >= Systems::GetValue(ESystem::ADVERTISEMENT_LIMIT_STAGE, USUAL_LIMIT_STAGE);
}

struct AdsInHub final : BaseController, IDailyUpdatable
{
    void OnReadyToEnterLobby() override
    {
        AdManager& ads = AdManager::Instance();
        if (!MaySeeAds())
            return;
        // Only kinds that were given up are asked for again; the others are left alone.
        for (const EMoPubAdType type : {EMoPubAdType::REWARDED_VIDEO, EMoPubAdType::INTERSTITIAL_AD})
            if (ads.HasGivenUp(type))
                ads.RequestAd(type);
    }
    // The server counts anew on each of its days how often an ad was watched, so all of them are back.
    void OnNewDay() override
    {
        if (const auto views = ServerModel::Instance().user_ad_info_set())
            views->ClearFromServer();
    }
    void OnNewMonth() override {}
};

// None if the place has no time.
std::optional<double> SecondsSince(const std::map<AD_PLACEMENT, double>& times, AD_PLACEMENT place)
{
    if (!times.contains(place))
        return std::nullopt;
    // The times are in milliseconds: a difference of 90000 gives 90.
    return (AdManager::GetUnixTimeStampNow() - times.at(place)) / 1000;
}

// A place without a time has never been used and counts as rested. Parts of a second are cut off,
// so with a cool time of 60, 59.9 seconds aren't enough and 60 are.
bool HasRested(const std::map<AD_PLACEMENT, double>& times, AD_PLACEMENT place, int coolTime,
               std::string_view function)
{
    const auto seconds = SecondsSince(times, place);
    if (!seconds)
        return true;
    const auto elapsed = static_cast<int64_t>(*seconds);
    AdManager::Log(function, Format("{0} => {1}sec > {2}sec", place, elapsed, coolTime));
    return elapsed >= coolTime;
}
}

ANSWERS(AdTierPort, AdTiers)
ANSWERS(AdCohortPort, AdTiers)

AdManager& AdManager::Instance()
{
    static platform::Global<AdManager> instance;
    return *instance;
}

// Kept apart from the manager, since tier, cool times and open rewards belong to one player's
// session.
AdManager::Player& AdManager::OfPlayer()
{
    static platform::SessionGlobal<Player> player;
    return *player;
}

void AdManager::Initialize()
{
    // Stays false if ads are skipped below, which makes GetAdByPlacement return null for every
    // place.
    _isInited = false;
    // The cover by which he could have left it went with the last session's scene.
    GiveUp(EMoPubAdType::REWARDED_VIDEO);
    GiveUp(EMoPubAdType::INTERSTITIAL_AD);
    const std::string& device = QELCommon::DeviceUniqueIdentifier();
    // The checker answers false until it has a list, so the list must be fetched before this for a
    // switched-off service to be noticed.
    const bool isSkipped = ServerStatusChecker::Instance().IsSkip(ESkipPlatformType::ADS, device);
    platform::Log::Info(Format("<color=#55ff55>[SERVER STATUS]</color> ADS enable: {0}", !isSkipped));
    if (isSkipped)
        return;

    // Empty for a device that isn't on the market's list; the last argument of Initialize is then
    // true.
    const std::string testDevice =
        std::ranges::count(ListOfThisMarket("_test_device_ids"), device) > 0 ? device : "";
    QelMoPubManagerBase::Initialize({InfoOf(EMoPubAdType::REWARDED_VIDEO, "_rewarded_video_ad_unit_ids"),
                                     InfoOf(EMoPubAdType::INTERSTITIAL_AD, "_interstitial_ad_unit_ids")},
                                    {CreateAdMobNetwork(testDevice)}, testDevice.empty());
    // Comes after the skip check, so a start without ads doesn't register the lobby hook here.
    QelAppController::Instance().GetOrRegister<AdsInHub>();
    _isInited = true;
}

void AdManager::RefreshUserTier()
{
    // The month's payments decide the tier. It is raised to 1 at least, so a player whom GetTier
    // puts lower gets the rows of tier 1.
    const int paid = ToInt(ServerModel::Instance().payment_stats_monthly()->price());
    OfPlayer().tier = std::max(1, ServerStatics::AdvertisementTier::GetTier(paid));
}

// Null if the place has nothing to offer. With isData, a fitting row is returned even while its ad
// isn't loaded or the place is resting, so a caller that passes it must check those itself before
// showing the ad.
AdManager::Row AdManager::GetAdByPlacement(AD_PLACEMENT placement, bool isData)
{
    const auto views = ServerModel::Instance().user_ad_info_set();
    if (!_isInited || !MaySeeAds() || !views)
        return nullptr;
    // One roll serves all rows of the search: a row with percent 30 passes at a roll of 29 but not
    // at 30. Each call rolls anew, so two calls in a row may differ.
    const int roll = platform::Random::Range(0, 100);
    Row ad = Statics::Instance().advertisement.First(
        [&](const Advertisement& row)
        {
            return row.enable == 1 && PlaceOf(row) == placement && row.tier == OfPlayer().tier &&
                   row.percent > roll;
        });
    if (!ad)
        return nullptr;
    // The views are counted by the row's id. With a max_view_count of 5, the fifth view is the
    // last; no record means no views yet.
    const auto seen = views->Find(std::to_string(ad->id));
    if (seen && ToInt(seen->views()) >= ad->max_view_count)
        return nullptr;
    Log(__func__, Format("{0} => tier: {1}, viewCount: {2}, appearPercent: {3}", placement, OfPlayer().tier,
                         seen ? seen->views() : "0", 100 - roll));

    // The row is chosen before these checks, so one that fails them isn't replaced by another of
    // the same place.
    if (!IsAdvertisementLoaded(ad) || !CheckUIShownCooltime(ad) || !CheckAdViewCooltime(ad))
        return isData ? ad : nullptr;
    // Getting an ad counts as showing its offer: the place now rests for ui_appear_cool_time, and
    // a second call within that time finds it resting. This holds with isData too, once all checks
    // have passed.
    OfPlayer().uiAppearCooltimeDatas[placement] = GetUnixTimeStampNow();
    return ad;
}

// The kit is asked only about kinds it knows; a row of unknown kind passes without it.
bool AdManager::IsAdvertisementLoaded(const Row& ad) const
{
    return ad && _isInited && (KindOf(*ad) == EMoPubAdType::UNKNOWN || IsAdLoaded(KindOf(*ad)));
}

// Adds up the records of all ads at the place, since views are kept by ad id and not by place. 0
// while there are no records.
int AdManager::ViewsToday(AD_PLACEMENT placement)
{
    int views = 0;
    if (const auto ads = ServerModel::Instance().user_ad_info_set())
        for (const auto& [id, seen] : *ads)
            if (seen && ToInt(seen->placement()) == static_cast<int>(placement))
                views += ToInt(seen->views());
    return views;
}

void AdManager::LoadViews(const request::Callback& heard)
{
    Ask(
        {{EServerModelUpdateEventKey::user_ad_info_set}},
        [](const auto& answered) { Server::Instance().ads_get_ad_info(answered); }, heard);
}

void AdManager::SendLogByExposeAd(const Row& ad)
{
    if (ad)
        SendAdLogToServer(ELogState::REWARDED_VIDEO_EXPOSED, ad->placement, ad->tier);
}

// The callback hears the first result. One that comes later, as when the player has left by the
// cover and the ad is paid after all, goes to paidLate, and only if it was earned: false and then
// true calls the callback with false, then paidLate.
void AdManager::WatchAdvertisement(const Row& ad, const Watched& callback,
                                   const std::function<void()>& paidLate)
{
    const Watched hear = platform::Once(callback ? callback : [](bool) {});
    const auto tell = [hear, paidLate, hasHeard = std::make_shared<bool>(false)](bool earned)
    {
        hear(earned);
        // exchange returns the old value, which is false at the first answer, so paidLate can't be
        // called by it.
        if (std::exchange(*hasHeard, true) && earned && paidLate)
            paidLate();
    };
    // Answers at once, before this method returns.
    if (!ad || KindOf(*ad) == EMoPubAdType::UNKNOWN)
        return tell(false);
    // The lambda holds the row itself, so the ad stays valid if the table is filled anew while it
    // plays.
    ShowAd(KindOf(*ad), ad->placement, OfPlayer().tier,
           platform::WithinSession([this, ad, tell](EResult result) { OnWatched(ad, result, tell); }));
}

void AdManager::TellFailure()
{
    PopupSimple::Alert({ProjectExtensions::Locale("POPUP_GAME_START_WATCH_AD_FAIL"), EAlertPicture::Trouble});
}

// An interstitial starts its rest whatever the result and pays nothing. A video that wasn't
// watched to success starts no rest, so it can be tried again; a successful one is answered by
// CollectReward, not here.
void AdManager::OnWatched(const Row& ad, EResult result, const Watched& callback)
{
    Log("WatchAdvertisement", Format("Watch Completed: {0}", result));
    const bool isSuccess = result == EResult::SHOWN_SUCCESS;
    if (ad->type == INTERSTITIAL)
        OfPlayer().adViewCooltimeDatas[PlaceOf(*ad)] = GetUnixTimeStampNow();
    else if (isSuccess)
        return CollectReward(ad, callback);
    callback(isSuccess);
}

// Pays only once the server has confirmed the view. The callback owns the cover, so the screen
// stays dimmed while the request is under way.
void AdManager::CollectReward(const Row& ad, const Watched& callback)
{
    const auto answered = [ad, callback, cover = ScreenCover(ScreenCover::DIMMED)](bool isPaid)
    {
        // The first video type shows its reward in a popup. Any other leaves a mark for its place,
        // which ShouldPerformRewardAction finds later.
        if (isPaid && ad->type == VIDEO_WITH_POPUPS)
            ServerDatas::Reward::ShopPopupReward("");
        else if (isPaid)
            OfPlayer().rewardActionDatas.insert(PlaceOf(*ad));
        // Set whether or not the server paid, and before the callback, which therefore already
        // finds the place resting.
        OfPlayer().adViewCooltimeDatas[PlaceOf(*ad)] = GetUnixTimeStampNow();
        callback(isPaid);
    };
    Server::Instance().ads_watch_reward_ad(request::Surely(answered), ad->id, false);
}

// With clearData the mark is used up: the first call after a reward says true, the next false.
// Without it, the mark stays for another question.
bool AdManager::ShouldPerformRewardAction(AD_PLACEMENT placement, bool clearData)
{
    return clearData ? OfPlayer().rewardActionDatas.erase(placement) > 0
                     : OfPlayer().rewardActionDatas.contains(placement);
}

// Counts from the last view, while CheckUIShownCooltime counts from the last offer. In both, no ad
// means nothing to wait for.
bool AdManager::CheckAdViewCooltime(const Row& ad) const
{
    return !ad || HasRested(OfPlayer().adViewCooltimeDatas, PlaceOf(*ad), ad->view_cool_time, __func__);
}

bool AdManager::CheckUIShownCooltime(const Row& ad) const
{
    return !ad ||
           HasRested(OfPlayer().uiAppearCooltimeDatas, PlaceOf(*ad), ad->ui_appear_cool_time, __func__);
}

// The check also covers a null ad, so the row may be read after it. With a cool time of 60 and
// 12.5 seconds gone, 47.5 is cut to 47.
int AdManager::GetAdViewRemainTime(const Row& ad) const
{
    if (CheckAdViewCooltime(ad))
        return 0;
    return static_cast<int>(ad->view_cool_time -
                            SecondsSince(OfPlayer().adViewCooltimeDatas, PlaceOf(*ad)).value_or(0));
}

// Ends both kinds of rest for every place; tier and open reward marks stay.
void AdManager::ClearCoolTime()
{
    OfPlayer().adViewCooltimeDatas.clear();
    OfPlayer().uiAppearCooltimeDatas.clear();
}

// Taken from the server's time, in milliseconds; the cool times compare only values from here.
double AdManager::GetUnixTimeStampNow()
{
    return ServerTime::Now().UnixMilliseconds();
}

void AdManager::SendAdLogToServer(const AdLog& log)
{
    Log(__func__, Format("[AdManager] inAdType => {0} | inAdEvt => {1} | inTier => {2} | inPlacementId => "
                         "{3} | impression => {4}",
                         log.type, log.evt, log.tier, log.placementId, log.vars.empty() ? "null" : log.vars));
    // Empty vars become an empty node instead of being parsed, as an empty text is no JSON.
    const auto vars = log.vars.empty() ? platform::JsonNode() : platform::JsonNode::Parse(log.vars);
    Server::Instance().logs_ad(request::Unseen(), QELCommon::serverOsKey, log.type, log.evt, log.tier,
                               log.placementId, vars, false);
}

void AdManager::Log(std::string_view callFunction, std::string_view text)
{
    SDebug::Log(
        Format("<color=#B3E5FF>[AdManager::{0}]</color> <color=#FFFFFF>{1}</color>", callFunction, text));
}
}
