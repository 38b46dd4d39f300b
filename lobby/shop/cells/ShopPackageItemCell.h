#pragma once

#include "lobby/shop/cells/ShopPackageCellBase.h"

namespace game
{
// A package with a badge, a box of its own for endless hearts, and the points that it brings the guild.
class ShopPackageItemCell final : public ShopPackageCellBase
{
public:
    void ResetData(PageShop& inPage, int inIndex) override;

private:
    bool ShowApart(const RewardData& item) override;
    void ShowBadge(std::string_view tag);
    void OnClickInfoCP();

    platform::Ref<platform::Object> OBJ_LimitHeart;
    platform::Ref<platform::Label> TXT_HeartCnt;
    platform::Ref<platform::Object> IMG_Badge;
    platform::Ref<platform::Label> TXT_Badge;
    platform::Ref<platform::Object> IMG_CPBG;
    platform::Ref<platform::Label> TXT_Cp;
    platform::Ref<platform::UiRect> RTS_InfoCP;
};
}
