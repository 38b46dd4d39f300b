#pragma once

#include "lobby/shop/cells/ShopItemCell.h"

namespace game
{
// A footer: the way to the full list, or the line that leads to the terms.
class ShopEtcItemCell final : public ShopItemCell
{
public:
    void ResetData(PageShop& inPage, int inIndex) override;

private:
    void OnClickMore();
    void OnClickTerms();

    platform::Ref<platform::Object> BTN_More;
    platform::Ref<platform::Object> BTN_Warring;
};
}
