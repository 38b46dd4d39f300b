/*
 * Declares the ranking line that TopLeagueRankScrollView refills by index; between calls it holds
 * widgets and pictures, but no player's data.
 */
#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
class Label;
class Object;
class Picture;
}

namespace game
{
namespace ServerDatas
{
struct TopLeagueRankInfo;
}
class PopupTopLeague;
class ProfileName;
class ProfilePhoto;

// A player of the league's group, and what his place brings.
class TopLeagueRankItemCell final : public QELVerticalTableViewCell
{
public:
    // Rank and reward both follow from `index`, which counts from 0 in the sorted list. The popup
    // is asked for its rewards during the call and isn't kept.
    void ResetData(int index, const ServerDatas::TopLeagueRankInfo& member, const PopupTopLeague& popup);

private:
    void ShowRank(int rank, bool isMine);
    // An empty string hides the reward's background and leaves picture and text as they were.
    void ShowReward(const std::string& rewards);

    platform::Ref<platform::Picture> IMG_Background;
    platform::Ref<platform::Picture> IMG_Rank;
    platform::Ref<platform::Picture> IMG_RewardBG;
    platform::Ref<platform::Picture> IMG_Reward;
    platform::Ref<platform::Picture> IMG_FamilyBadge;
    platform::Ref<platform::Label> TXT_Rank;
    platform::Ref<platform::Label> TXT_TopLeagueScore;
    platform::Ref<platform::Label> TXT_Reward;
    platform::Ref<platform::Label> TXT_Family;
    platform::Ref<ProfilePhoto> _profile;
    platform::Ref<ProfileName> _profileName;
    std::vector<platform::Sprite> _rankSprites; // Pictures for the first three.
    // Pictures for others, and for the player himself.
    std::vector<platform::Sprite> _bgSprites;
    std::vector<platform::Sprite> _itemBGSprites;
    // Replaces the reward's own picture when the reward is coins.
    platform::Sprite _sprCoin;
};
}
