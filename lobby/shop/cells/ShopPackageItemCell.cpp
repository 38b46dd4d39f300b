/*
 * Extends the package cell with a badge, guild points and a separate box for endless hearts. The
 * base's ResetData calls back into ShowApart for each item reward, and the badge and points follow
 * once the package row is known.
 */
#include "lobby/shop/cells/ShopPackageItemCell.h"

#include "framework/core/text/ProjectExtensions.h"
#include "lobby/shop/PageShop.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "server/statics/shop/EItemType.h"

namespace game
{
using ServerStatics::ItemPackage;

FIELDS(ShopPackageItemCell, OBJ_LimitHeart, TXT_HeartCnt, IMG_Badge, TXT_Badge, IMG_CPBG, TXT_Cp, RTS_InfoCP,
       OnClickInfoCP)

namespace
{
// Goes through two rewards: the family reward names an item, and that item's value is again a
// reward, whose count is the points. Without an item there are 0.
int ContributionPoints(const ItemPackage& package)
{
    const auto item = RewardData(package.family_item_ids).GetItem();
    return item ? RewardData(item->value).reward_count : 0;
}
}

void ShopPackageItemCell::ResetData(PageShop& inPage, int inIndex)
{
    // Must precede the base call, during which ShowApart may turn the box on.
    OBJ_LimitHeart->SetActive(false);
    ShopPackageCellBase::ResetData(inPage, inIndex);
    ShowBadge(_packageData ? _packageData->tag : "");

    const int points = _packageData ? ContributionPoints(*_packageData) : 0;
    IMG_CPBG->SetActive(points > 0);
    TXT_Cp->text = std::to_string(points);
}

// Claims only endless hearts; other items go on to the base's slots.
bool ShopPackageItemCell::ShowApart(const RewardData& item)
{
    if (item.reward_sub != EItemType::INFINITE_HEART)
        return false;
    OBJ_LimitHeart->SetActive(true);
    TXT_HeartCnt->text = item.limitTime();
    return true;
}

void ShopPackageItemCell::ShowBadge(std::string_view tag)
{
    // Two tags show a badge. For other tags the text is still written, but its badge is hidden.
    const bool isBest = tag == ItemPackage::TAG_E_L;
    IMG_Badge->SetActive(isBest || tag == ItemPackage::TAB_E_C);
    TXT_Badge->text = ProjectExtensions::Locale(isBest ? "SHOP_BADGE_BEST" : "SHOP_BADGE_PUBLIC");
}

void ShopPackageItemCell::OnClickInfoCP()
{
    _pageShop->OnHelpSwitch(RTS_InfoCP.Get(), _indexInTable);
}
}
