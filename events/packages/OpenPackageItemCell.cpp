/*
 * Shows one thing from a package with its name, description, picture, and either a count or a time
 * limit. SetUI starts it all, and IsDecoration sorts out the things that are worn or displayed,
 * which get their own description and no count. A name style is shown as a sample name in place of
 * a picture.
 */
#include "events/packages/OpenPackageItemCell.h"

#include "account/profile/FamilyHelper.h"
#include "account/profile/ProfileName.h"
#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/statics/shop/EItemType.h"

namespace game
{
using platform::UiRect;
using platform::Vec2;
using ProjectExtensions::Locale;
using ServerDatas::AdventureUserProfile;

FIELDS(OpenPackageItemCell, IMG_Item, TXT_Name, TXT_Info, TXT_ItemSub, TXT_LimitTime, _profileName)

void OpenPackageItemCell::SetUI(const RewardData& item)
{
    TXT_Name->text = item.name();
    const auto row = item.GetItem();
    // A decoration without a row in the item table falls back to the general text, too.
    TXT_Info->text = IsDecoration(item) && row ? Locale(row->desc) : Locale("APPLY_IMMEDIATELY");
    ShowPicture(item);
    ShowCount(item);
}

bool OpenPackageItemCell::IsDecoration(const RewardData& item)
{
    // The kind is asked only of item rewards, so coins never pass as a decoration.
    return item.IsItemReward() && (item.IsCustomizeFrame() || item.IsCustomizeBallon() || item.IsFamBadge() ||
                                   item.IsCustomizeName());
}

void OpenPackageItemCell::ShowPicture(const RewardData& item)
{
    constexpr Vec2 BADGE{95.55f, 95.55f};
    constexpr Vec2 COIN{110, 110};
    constexpr Vec2 OTHER{80, 80};
    const bool isName = item.IsItemReward() && item.IsCustomizeName();
    _profileName->GetObject().SetActive(isName);
    // Exactly one of the two is visible, and both are set so that a refilled cell doesn't keep the
    // other.
    IMG_Item->GetObject().SetActive(!isName);
    if (isName)
    {
        // The sample is nobody's profile, because the player's own would show his present name.
        _profileName->SetUI(AdventureUserProfile::PaserToAdventureUserProfile(
            "", Locale("OPEN_PACKAGE_NAME_SAMPLE"), "", std::to_string(EItemType::CUSTOMIZE_NICKNAME_2)));
        return;
    }
    UiRect& frame = UiRect::On(IMG_Item->GetObject());
    // Badges must be handled before the general case, because IsDecoration is true for them as
    // well and would give them their native size.
    if (item.IsItemReward() && item.IsFamBadge())
    {
        IMG_Item->sprite = FamilyHelper::GetBadgeSprite(item.reward_sub);
        frame.SetSize(BADGE);
        return;
    }
    IMG_Item->sprite = item.GetSpriteImage();
    // Only frames and balloons still pass here, since names and badges have returned already.
    if (IsDecoration(item))
        IMG_Item->SetNativeSize();
    else
        frame.SetSize(item.reward_type == static_cast<int>(ERewardType::COIN) ? COIN : OTHER);
}

void OpenPackageItemCell::ShowCount(const RewardData& item)
{
    const bool isTime = item.IsInfiniteItem();
    // 500 coins show "x500". An item with a time limit shows the limit instead, and a decoration
    // without one shows neither.
    const bool isCounted = item.IsItemReward() ? !isTime && !IsDecoration(item)
                                               : item.reward_type == static_cast<int>(ERewardType::COIN);
    TXT_LimitTime->GetObject().SetActive(isTime);
    TXT_LimitTime->text = item.limitTime();
    TXT_ItemSub->GetObject().SetActive(isCounted);
    TXT_ItemSub->text = platform::Format("x{0}", item.reward_count);
}
}
