/*
 * Fills one line of the league's ranking: the player's photo and name, his rank, score, guild, and
 * the prize for that rank. ResetData takes the member's record and looks up the rest by his ids,
 * then leaves the rank to ShowRank and the prize to ShowReward. The player's own line gets other
 * backgrounds and text colours. No record is kept, so a line changes only when it is filled again.
 */
#include "events/league/TopLeagueRankItemCell.h"

#include "account/profile/FamilyHelper.h"
#include "account/profile/PlayersOwn.h"
#include "account/profile/ProfileName.h"
#include "account/profile/ProfilePhoto.h"
#include "events/league/PopupTopLeague.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/ui/rewards/RewardData.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "server/records/events/TopLeagueRankInfo.h"
#include "server/records/identity/AdventureUserProfile.h"
#include "server/statics/events/EventReward.h"
#include "server/statics/shop/EItemType.h"
#include "shell/rank/RankPlace.h"
#include "shell/rank/RankedPlayers.h"

namespace game
{
using platform::Color;
using platform::Format;

FIELDS(TopLeagueRankItemCell, IMG_Background, IMG_Rank, IMG_RewardBG, IMG_Reward, IMG_FamilyBadge, TXT_Rank,
       TXT_TopLeagueScore, TXT_Reward, TXT_Family, _profile, _profileName, _rankSprites, _bgSprites,
       _itemBGSprites, _sprCoin)

void TopLeagueRankItemCell::ResetData(int index, const ServerDatas::TopLeagueRankInfo& member,
                                      const PopupTopLeague& popup)
{
    // Rows count from 0 and ranks from 1, so the list must already be sorted when this runs.
    const int rank = index + 1;
    const bool isMine = member.user_id() == PlayersOwnId();
    const auto profile = ServerDatas::AdventureUserProfile::GetUserDataById(member.user_id());
    _profile->SetUI(profile);
    _profileName->SetUI(profile);
    // Both lists of backgrounds need two entries, others first and the player second, because `at`
    // throws on a missing one.
    IMG_Background->sprite = _bgSprites.at(isMine ? 1 : 0);
    IMG_RewardBG->sprite = _itemBGSprites.at(isMine ? 1 : 0);
    ShowRank(rank, isMine);
    // The fraction is cut off before one is added, so 41.7 trophies show as 42.
    TXT_TopLeagueScore->text =
        std::to_string(static_cast<int64_t>(QelExtensionMethod::ToDouble(member.trophy())) + 1);

    // A rank without a row passes on an empty string, which leaves the line without a prize.
    const auto row = popup.GetRewardDic().Find(rank);
    ShowReward(row ? (*row)->reward_items1 : "");

    const RankLine::Guild guild = RankedPlayers::GuildOf(member.family_info_id());
    TXT_Family->text = guild.name;
    IMG_FamilyBadge->sprite = FamilyHelper::GetBadgeSprite(guild.badge);
}

void TopLeagueRankItemCell::ShowRank(int rank, bool isMine)
{
    RankPlace::Show(rank, *TXT_Rank, *IMG_Rank, _rankSprites);
    TXT_Rank->style.Change(
        [isMine](platform::TextStyle& style)
        {
            style.color = isMine ? Color::Of255(255, 237, 173) : Color::Of255(204, 211, 211);
            style.shadow = isMine ? Color::Of255(105, 64, 15) : Color{0, 0, 0, 1};
        });
}

void TopLeagueRankItemCell::ShowReward(const std::string& rewards)
{
    const std::vector<RewardData> list = RewardData::ParseItemIDs(rewards, true);
    IMG_RewardBG->GetObject().SetActive(!list.empty());
    if (list.empty())
        return;
    // Only the first reward has room here, even if the row lists several.
    const RewardData& reward = list.front();
    const bool isCoin = reward.reward_type == static_cast<int>(ERewardType::COIN);
    IMG_Reward->sprite = isCoin ? _sprCoin : reward.GetSpriteImage();
    TXT_Reward->text = Format(isCoin ? "x{0}" : "X{0}", reward.reward_count);
    // A coin's count shows whatever its `reward_sub` holds; the exception is for PASSIVE_ITEM_3001
    // alone.
    TXT_Reward->GetObject().SetActive(isCoin || reward.reward_sub != EItemType::PASSIVE_ITEM_3001);
}
}
