// The star chest, the coins of the day, coupons and ads.
#include "platform/data/Text.h"
#include "server/records/player/EUserFlag.h"
#include "server/records/service/CouponResult.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "server/statics/shop/Advertisement.h"
#include "services/ads/AD_PLACEMENT.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::Advertisement;
using game::ServerStatics::EventReward;
using game::ServerStatics::Systems;
using CouponResult = game::ServerDatas::CouponResult::CouponResultID;

// Pays for stars, for the day, for coupons and for watched ads. Each payment is checked against
// what the player's record remembers and noted there before the goods are handed out, so that
// asking again meets the note. Ad views are kept as lists of times by ad id; showing them drops
// those of other days, and AdsWatched collects them by placement.
constexpr int STAR_CHEST_EVENT = 9001;

void OpenChest(Call& call)
{
    // Opening a chest takes no stars away; the mark moves up instead. If STAR_CHEST_NUM were 20,
    // who has opened two chests would need 60 stars for the third.
    Player& me = call.Me();
    Require(me.Stars() >= (me.chestsOpened + 1) * call.tables.Number(game::ESystem::STAR_CHEST_NUM),
            "the chest is not full", Refusal::ALREADY_RECEIVED);
    auto chests = call.tables.Rows<EventReward>("event_reward");
    std::erase_if(chests, [](const EventReward& row) { return row.event_id != STAR_CHEST_EVENT; });
    // Also keeps the remainder below from dividing by zero.
    Require(!chests.empty(), "event_reward has no star chests");
    // The rewards start over after the last row: with five rows, the sixth chest finds
    // chestsOpened at 5 and pays row 0 again. The count goes up here, so ShowChest already tells
    // of the next one.
    call.Reward(chests[me.chestsOpened++ % chests.size()].reward_items1);
    ShowChest(call);
}

void TakeDailyReward(Call& call)
{
    Player& me = call.Me();
    Require(!call.now.IsToday(me.dailyRewardTaken), "he has had today's", Refusal::ALREADY_RECEIVED);
    me.dailyRewardTaken = call.now.time;
    // The flag gives the local day as text; the check above goes by dailyRewardTaken alone.
    me.flags[std::string(game::EUserFlag::SHOP_DAILY)] = call.now.Local(call.now.time).ToText("yyyyMMdd");
    call.Reward(call.tables.Text(game::ESystem::SHOP_DAILY_REWARD));
    ShowFlags(call);
}

// The table may spell a code with dashes and in any letter case, and so may the player.
std::string PlainCode(std::string_view spelled)
{
    // Both " ab-12 " and "AB12" become "AB12".
    std::string code = ToUpper(Trim(spelled));
    std::erase(code, '-');
    return code;
}

// Expects a code that has been through PlainCode, since only the table's side is converted here.
// The first row that matches wins.
std::string GoodsOfCoupon(const Tables& tables, const std::string& code)
{
    constexpr std::string_view COUPON = "coupon:";
    for (const Systems& row : tables.Rows<Systems>("systems"))
        if (row.key.starts_with(COUPON) && PlainCode(row.key.substr(COUPON.size())) == code)
            return row.value;
    return {};
}

int Redeem(Call& call, const std::string& code)
{
    Player& me = call.Me();
    const std::string goods = GoodsOfCoupon(call.tables, code);
    // An unknown code isn't noted as used, so it still works if the table gets it later.
    if (goods.empty())
        return CouponResult::ERROR_NOT_FOUND;
    // Inserts only if the code is new, so one step both checks and notes it. The key is the plain
    // code, and another spelling of it counts as used too.
    if (!me.couponsUsed.try_emplace(code, call.now.time).second)
        return CouponResult::ERROR_USED;
    call.Reward(goods);
    return CouponResult::SUCCESS;
}

void UseCoupon(Call& call)
{
    // Redeem pays while this record is being built. A refused coupon is a normal answer with its
    // result, not a failed call.
    call.Answer("coupon_result", Record({{"result", Redeem(call, PlainCode(call.Text("coupon_code")))}}));
}

// An ad that was last seen on another day is listed with no views, so that the game forgets them too.
void ShowAdViews(Call& call)
{
    BringNewDay(call); // Looks at those of the day before.
    for (auto& [id, times] : call.Me().adViews)
    {
        std::erase_if(times, [&](int64_t time) { return !call.now.IsToday(time); });
        const JsonNode& placement = call.tables.Find("advertisement", "id", id)["placement"];
        call.AnswerInSet("user_ad_info_set", id,
                         Record({{"views", times.size()}, {"placement", placement.Int()}}));
    }
}

void ForgetAdViews(Call& call)
{
    // Only the times go. The ids stay, so that ShowAdViews still lists these ads, with 0 views.
    for (auto& [id, times] : call.Me().adViews)
        times.clear();
    ShowAdViews(call);
}

void PayForAd(Call& call)
{
    const auto ad = call.tables.Get<Advertisement>("advertisement", call.Number("ad_id"));
    std::vector<int64_t>& times = call.Me().adViews[std::to_string(ad.id)];
    // Times of earlier days may still be in the list, for only ShowAdViews removes them. With a
    // max_view_count of 3, the views after 0, 1 and 2 are paid and the fourth is refused.
    const auto today = std::ranges::count_if(times, [&](int64_t time) { return call.now.IsToday(time); });
    Require(ad.enable == 1 && today < ad.max_view_count, "he has seen it often enough",
            Refusal::ALREADY_RECEIVED);
    times.push_back(call.now.time);
    // Without the stake, the next clear brings no heart back in RewardClear.
    if (static_cast<game::AD_PLACEMENT>(ad.placement) == game::AD_PLACEMENT::POPUP_GAME_START_FREE_HEART)
        call.Me().isHeartAtStake = false;
    call.Reward(ad.item_ids);
    ShowAdViews(call);
}

const Handlers REWARDS{
    {STARBOX, ShowChest},
    {STARBOX_REWARD, OpenChest},
    {APAYMENT_DAILY_REWARD, TakeDailyReward},
    {COUPON_USE, UseCoupon},
    {ADS_GET_AD_INFO, ShowAdViews},
    {ADS_WATCH_REWARD_AD, PayForAd},
    {ADS_DEL_USER_AD_INFO, ForgetAdViews},
};
}

std::vector<int64_t> AdsWatched(Call& call, game::AD_PLACEMENT placement)
{
    std::vector<int64_t> watched;
    // The times come ad by ad, so with several ads of one placement they aren't in order as a
    // whole.
    for (const auto& [id, times] : call.Me().adViews)
        if (call.tables.Find("advertisement", "id", id)["placement"].Int() == static_cast<int>(placement))
            watched.insert(watched.end(), times.begin(), times.end());
    return watched;
}

void ShowChest(Call& call)
{
    // The number of the next chest, so 1 for who has opened none.
    call.Answer("user_star_box", Record({{"reward_turn_cnt", call.Me().chestsOpened + 1}}));
}
}
