/*
 * Shows the rank and reward passed in as parameters. PrevOpen chooses between the reward and the
 * text for none, ShowRank picks a medal or a number, and OnLateFrame keeps that number on its
 * bone. Closing first flags the episode picture for change, then sends the stage button back to
 * its own stage.
 */
#include "events/league/PopupTopLeagueReward.h"

#include "events/league/TopLeagueHelper.h"
#include "platform/data/Format.h"
#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/statics/shop/EItemType.h"
#include "shell/ports/StageButtonPort.h"

namespace game
{
using platform::Format;

FIELDS(PopupTopLeagueReward, TXT_Reward, TXT_Desc, TXT_Rank, IMG_Reward, ANI_Icon)
TEMPLATE(PopupTopLeagueReward, "Prefab/Popup/PopupTopLeagueReward")

void PopupTopLeagueReward::PrevOpen()
{
    QelPopup::PrevOpen();
    const auto reward = GetParam<RewardData>(KEY_REWARD);
    const bool hasReward = reward.reward_count != 0;
    TXT_Desc->GetObject().SetActive(!hasReward);
    TXT_Reward->GetObject().SetActive(hasReward);
    IMG_Reward->GetObject().SetActive(hasReward);
    if (hasReward)
        ShowReward(reward);
    if (HasParam(KEY_RANK))
        ShowRank(GetParam<int>(KEY_RANK));
    ANI_Icon->Play("start", false);
    ANI_Icon->Queue("idle", true);
}

// The template's picture is the coin.
void PopupTopLeagueReward::ShowReward(const RewardData& reward)
{
    TXT_Reward->text = Format("x{0}", reward.reward_count);
    if (reward.reward_type == static_cast<int>(ERewardType::COIN))
        return;
    IMG_Reward->sprite = reward.GetSpriteImage();
    // PrevOpen has already switched the count on; this hides it again for the one item shown by
    // its picture alone.
    TXT_Reward->GetObject().SetActive(reward.reward_sub != EItemType::PASSIVE_ITEM_3001);
}

void PopupTopLeagueReward::ShowRank(int rank)
{
    constexpr std::string_view MEDALS[] = {"gold", "silver", "bronze"};
    // Ranks 1 to 3 read MEDALS[0] to MEDALS[2], so 2 gives "silver". Rank 4, or 0, lies outside
    // the array and takes the "medal" skin with a number.
    _hasNumber = rank < 1 || rank > std::ssize(MEDALS);
    ANI_Icon->SetSkin(_hasNumber ? "medal" : MEDALS[rank - 1]);
    TXT_Rank->GetObject().SetActive(_hasNumber);
    TXT_Rank->text = std::to_string(rank);
}

void PopupTopLeagueReward::OnLateFrame()
{
    constexpr platform::Vec3 BELOW_BONE{0, -70, 0};
    if (!_hasNumber)
        return;
    // The offset passes through the bone's transform, so the 70 units below it turn and scale with
    // the bone.
    const platform::Affine bone = ANI_Icon->BonePlace("number");
    TXT_Rank->GetObject().SetWorldPosition(bone * BELOW_BONE);
    TXT_Rank->GetObject().SetScale(bone.Scale());
}

void PopupTopLeagueReward::PrevClose()
{
    QelPopup::PrevClose();
    TopLeagueHelper::SetChangeEpisodeImage(true);
    StageButtonPort::Current().ReturnToOwnStage();
}
}
