#pragma once

#include "lobby/shop/cells/ShopPackageCellBase.h"

namespace game
{
// The package that is sold once, at a tenth of its worth.
class ShopBasicPackageItemCell final : public ShopPackageCellBase
{
public:
    void ResetData(PageShop& inPage, int inIndex) override;

private:
    platform::Ref<platform::Label> TXT_PrevPrice;
};
}
