/*
 * Draws one of three states for free coins: a free gift, an ad to watch, or a countdown to the
 * next ad. SetUI chooses the state from the page's alarm and the ad's remaining time, and the
 * second tick keeps the countdown going. Both taps end by renewing the page's ad data, which the
 * cell reads but does not keep itself.
 */
#include "lobby/shop/cells/ShopAdItemCell.h"

#include "framework/core/controllers/QelAppController.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/core/time/TimeManager.h"
#include "lobby/shop/PageShop.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "server/api/Server.h"
#include "server/records/rewards/Reward.h"
#include "server/statics/service/ESystem.h"
#include "server/statics/service/Systems.h"
#include "services/ads/AdManager.h"
#include "shell/calls/CoverCall.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(ShopAdItemCell, IMG_CoinBG, TXT_AdCoin, TXT_AdInfo, TXT_AdTimer, BTN_AdGet, BTN_Get, BTN_DimAd,
       WatchAd, TakeFreeCoins)

namespace
{
// Used for the daily gift as the default of its setting, and for the ad when it has no row or no
// item_ids.
constexpr const char* USUAL_REWARD = "1:0:3";
}

void ShopAdItemCell::OnCreated()
{
    ShopItemCell::OnCreated();
    // The cell is both IControllable and ISecondUpdatable, and this is where it signs up with the
    // controller.
    QelAppController::Instance().Register(*this);
}

void ShopAdItemCell::ResetData(PageShop& inPage, int inIndex)
{
    ShopItemCell::ResetData(inPage, inIndex);
    SetUI();
}

// ---- Its three looks

void ShopAdItemCell::SetUI()
{
    const AdManager::Row& ad = _pageShop->advertisement;
    const bool isFree = _pageShop->IsAlarm();
    // A free gift counts as no wait, so exactly one of the three buttons below is active. With no
    // gift and 90 seconds left, that is BTN_DimAd.
    const int coolTime = isFree ? 0 : CoolTime();
    BTN_Get->SetActive(isFree);
    BTN_AdGet->SetActive(!isFree && coolTime <= 0);
    BTN_DimAd->SetActive(coolTime > 0);
    IMG_CoinBG->SetActive(coolTime <= 0);
    if (isFree)
    {
        Offer(ServerStatics::Systems::GetValue(ESystem::SHOP_DAILY_REWARD, USUAL_REWARD),
              "SHOP_FREE_COIN_DESC");
    }
    else if (coolTime > 0)
    {
        TXT_AdInfo->text = Locale("SHOP_FREE_COIN_END_DESC");
        TXT_AdTimer->text = TimeManager::GetTimeString(coolTime);
    }
    else
    {
        Offer(ad && !ad->item_ids.empty() ? ad->item_ids : USUAL_REWARD, "SHOP_FREE_COIN_AD_DESC");
        // Reported whenever this state is drawn, so an additional call of SetUI here means an
        // additional report. The row may be none.
        AdManager::Instance().SendLogByExposeAd(ad);
    }
}

void ShopAdItemCell::Offer(const std::string& reward, std::string_view infoKey)
{
    TXT_AdCoin->text = std::to_string(RewardData(reward).reward_count);
    TXT_AdInfo->text = Locale(infoKey);
}

int ShopAdItemCell::CoolTime() const
{
    return AdManager::Instance().GetAdViewRemainTime(_pageShop->advertisement);
}

void ShopAdItemCell::OnNewSecond()
{
    // BTN_DimAd is active only in the countdown, so it doubles as the mark that there is a timer
    // to update.
    if (!IsActive() || !BTN_DimAd->IsActiveSelf() || !_pageShop->advertisement)
        return;
    if (const int coolTime = CoolTime(); coolTime > 0)
    {
        TXT_AdTimer->text = TimeManager::GetTimeString(coolTime);
        return;
    }
    // The wait is over: the whole page is renewed, not just this cell's labels.
    _pageShop->SetShopAdData();
    _pageShop->Rebuild();
}

// ---- Taps

void ShopAdItemCell::WatchAd()
{
    // Captures the page and not the cell. The ad data is renewed even if nothing was earned, but
    // only an earned reward rebuilds the page.
    const auto watched = [&page = *_pageShop](bool earned)
    {
        page.SetShopAdData();
        if (earned)
            page.Rebuild();
        else
            AdManager::TellFailure();
    };
    AdManager::Instance().WatchAdvertisement(
        _pageShop->advertisement, platform::WhileAlive(_pageShop.Get(), watched),
        platform::WhileAlive(_pageShop.Get(), [&page = *_pageShop] { page.Refresh(); }));
}

void ShopAdItemCell::TakeFreeCoins()
{
    // Holds its own reference to the page. Success only decides whether the reward is shown; the
    // page is renewed either way.
    const auto ended = [page = _pageShop](bool success)
    {
        if (success)
            ServerDatas::Reward::ShopPopupReward(Locale("FREE_REWARD_COIN"));
        page->SetShopAdData();
        page->Rebuild();
    };
    Server::Instance().apayment_daily_reward(CoverCall(*_pageShop, ended));
}
}
