/*
 * Declares a cell that adds only widgets and their filling to the base, which holds the payment.
 */
#pragma once

#include "lobby/shop/cells/ShopItemCell.h"

namespace platform
{
class Label;
}

namespace game
{
class CoinHeap;

// Coins alone.
class ShopCashItemCell final : public ShopItemCell
{
public:
    void ResetData(PageShop& inPage, int inIndex) override;

private:
    platform::Ref<platform::Label> TXT_CoinCnt;
    platform::Ref<platform::Label> TXT_Price;
    platform::Ref<CoinHeap> Heap;
};
}
