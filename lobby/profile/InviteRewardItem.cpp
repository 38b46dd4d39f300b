/*
 * Draws one reward step from its row and state. The popup sets both, picks the clip and then calls
 * UpdateView, as the setters alone change nothing on the screen.
 */
#include "lobby/profile/InviteRewardItem.h"

#include "framework/ui/rewards/RewardData.h"
#include "platform/data/Format.h"
#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(InviteRewardItem, IMG_RewardIcon, TXT_RewardIcon, TXT_RewardCondition, TXT_Limit, IMG_NormalBg,
       IMG_Dimmed, IMG_CompleteStamp, ANIM_Controller, EndAnimation_Complete)

void InviteRewardItem::PlayAnim(EAnim anim)
{
    // The enumerator's name is what the animator gets, so renaming one means renaming its clip as
    // well.
    ANIM_Controller->Play(platform::EnumName(anim));
}

void InviteRewardItem::UpdateView()
{
    IMG_NormalBg->GetObject().SetActive(_state == EState::Current);
    IMG_Dimmed->GetObject().SetActive(_state == EState::Rewarded);
    const std::vector<RewardData> rewards = RewardData::ParseItemIDs(_staticData->reward_items1, true);
    TXT_RewardCondition->text = platform::Format(" {0}", _staticData->grade);
    // Without a reward only the backgrounds and the condition are updated.
    if (rewards.empty())
        return;

    const RewardData& reward = rewards.front();
    IMG_RewardIcon->sprite = reward.GetSpriteImage();
    // An infinite item shows its time limit in place of an amount, so one of the two labels is
    // active.
    TXT_RewardIcon->GetObject().SetActive(!reward.IsInfiniteItem());
    TXT_RewardIcon->text = platform::Format("x{0}", reward.reward_count);
    TXT_Limit->GetObject().SetActive(reward.IsInfiniteItem());
    TXT_Limit->text = reward.limitTime();
}
}
