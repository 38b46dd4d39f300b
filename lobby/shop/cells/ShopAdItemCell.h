/*
 * Declares a cell that keeps no state of its own beyond its widgets: what it shows follows from
 * the page's ad data and the time left. ResetData and the end of a countdown lead to a new look.
 */
#pragma once

#include "framework/core/controllers/IControllable.h"
#include "framework/core/controllers/ISecondUpdatable.h"
#include "lobby/shop/cells/ShopItemCell.h"

namespace platform
{
class Label;
}

namespace game
{
// Free coins: once a day for a tap, after that for ads, with a countdown between them.
class ShopAdItemCell final : public ShopItemCell, public IControllable, public ISecondUpdatable
{
public:
    void ResetData(PageShop& inPage, int inIndex) override;

    void OnCreated() override;
    void OnNewSecond() override;

private:
    void SetUI();
    void Offer(const std::string& reward, std::string_view infoKey);
    // Zero or less means that an ad can be watched now.
    int CoolTime() const; // seconds
    void WatchAd();
    void TakeFreeCoins();

    platform::Ref<platform::Object> IMG_CoinBG;
    platform::Ref<platform::Label> TXT_AdCoin;
    platform::Ref<platform::Label> TXT_AdInfo;
    platform::Ref<platform::Label> TXT_AdTimer;
    platform::Ref<platform::Object> BTN_AdGet;
    platform::Ref<platform::Object> BTN_Get;
    // Active during the countdown; OnNewSecond tests it before it touches the timer.
    platform::Ref<platform::Object> BTN_DimAd;
};
}
