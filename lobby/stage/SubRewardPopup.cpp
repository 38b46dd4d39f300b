/*
 * Fills a reward badge and plays its animation; ShowPoints does both for event points, or hides
 * the badge.
 */
#include "lobby/stage/SubRewardPopup.h"

#include "framework/core/text/ProjectExtensions.h"
#include "framework/ui/effects/Effector.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/statics/shop/EItemType.h"

namespace game
{
FIELDS(SubRewardPopup, IMG_Item, TXT_Point, ANI_Reward)

void SubRewardPopup::SetUI(const RewardData& inReward)
{
    IMG_Item->sprite = inReward.GetSpriteImage();
    TXT_Point->text = ProjectExtensions::Locale("POPUP_SUB_POINT", inReward.reward_count);
}

void SubRewardPopup::ShowAnim()
{
    ANI_Reward->PlayAnimation("SubRewardPopup_start");
}

// Can be called with any number, and again later, since it sets the visibility both ways. Zero or
// less hides the badge and leaves its picture, text and animation alone.
void SubRewardPopup::ShowPoints(int recommendPoints)
{
    GetObject().SetActive(recommendPoints > 0);
    if (recommendPoints < 1)
        return;
    SetUI(RewardData(ERewardType::ITEM, recommendPoints, EItemType::EVENT_RECOMMEND_POINT));
    ShowAnim();
}
}
