/*
 * Fills one row of the group list from the popup's sorted group and its rewards. The row's index
 * decides everything: it picks the player, and index + 1 is the place that picks ribbon and
 * reward, so index 0 is first place.
 */
#include "events/stars/StarCollectorItemCell.h"

#include "account/profile/FamilyHelper.h"
#include "account/profile/PlayersOwn.h"
#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "events/stars/PopupStarCollector.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "platform/ui/UiRect.h"
#include "server/model/ServerModel.h"
#include "server/records/events/GroupStarCollectorInfo.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "shell/rank/RankPlace.h"
#include "shell/rank/RankedPlayers.h"

namespace game
{
FIELDS(StarCollectorItemCell, IMG_RankRibbon, _rankRibbonSprites, TXT_Rank, IMG_Badge, TXT_FamName,
       TXT_StarCnt, IMG_MeLine, OBJ_Reward, IMG_RewardItem, TXT_RewardCount, _profile, _profileName)

void StarCollectorItemCell::ResetData(int index, const PopupStarCollector& popup)
{
    // The index must lie within the present group; at() throws otherwise.
    const ServerDatas::GroupStarCollectorInfo& member = *popup.GroupList().at(index);
    // A negative count is shown as 0.
    TXT_StarCnt->text = std::to_string(std::max(0, QelExtensionMethod::ToInt(member.star())));

    RankPlace::Show(index + 1, *TXT_Rank, *IMG_RankRibbon, _rankRibbonSprites);

    const RankLine::Guild guild = RankedPlayers::GuildOf(member.family_info_id());
    TXT_FamName->text = guild.name;
    IMG_Badge->sprite = FamilyHelper::GetBadgeSprite(guild.badge);

    ShowProfile(member);
    // Places without a reward row are normal here and are handed on as an empty text.
    const auto row = popup.RewardDic().Find(index + 1);
    ShowReward(row ? (*row)->reward_items1 : "");
}

void StarCollectorItemCell::ShowProfile(const ServerDatas::GroupStarCollectorInfo& member)
{
    constexpr int LONGEST_OWN_NAME = 9;
    constexpr int LONGEST_NAME = 8;
    const bool isMine = member.user_id == PlayersOwnId();
    // The player's own profile comes straight from the model, the others are looked up by their
    // id.
    const ProfileHelper::Profile profile =
        isMine ? ServerModel::Instance().adventure_user_profile()
               : ServerDatas::AdventureUserProfile::GetUserDataById(member.user_id);
    _profile->SetUI(profile);
    // The own name may be one character longer than the others, 9 against 8.
    _profileName->SetUI(profile, isMine ? LONGEST_OWN_NAME : LONGEST_NAME);
    // Of a player whose name hasn't come it would show the number.
    _profileName->GetObject().SetActive(!ServerDatas::AdventureUserProfile::IsNoneUserProfile(profile));
    // Set for each player, on or off, so a cell filled again for someone else doesn't keep the
    // frame.
    IMG_MeLine->SetActive(isMine);
}

void StarCollectorItemCell::ShowReward(const std::string& rewards)
{
    constexpr platform::Vec2 COIN{80, 80};
    constexpr platform::Vec2 OTHERS{70, 70};
    const std::vector<RewardData> list = RewardData::ParseItemIDs(rewards, true);
    // Hides the whole reward if there is none. The return below must come before front(), which
    // needs at least one entry.
    OBJ_Reward->SetActive(!list.empty());
    if (list.empty())
        return;
    // Only the first reward is shown, even if the place brings several.
    const RewardData& reward = list.front();
    const bool isCoin = reward.reward_type == static_cast<int>(ERewardType::COIN);
    IMG_RewardItem->sprite = reward.GetSpriteImage();
    // Coins get a picture of 80 by 80, other rewards one of 70 by 70.
    platform::UiRect::On(IMG_RewardItem->GetObject()).SetSize(isCoin ? COIN : OTHERS);
    TXT_RewardCount->text = platform::Format("x{0}", reward.reward_count);
}
}
