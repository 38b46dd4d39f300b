/*
 * Declares the list cell for one player of the group. It keeps no data of its own, only its
 * controls, and takes all it shows from the popup on each reset.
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
struct GroupStarCollectorInfo;
}
class PopupStarCollector;
class ProfileName;
class ProfilePhoto;

// A player of the group, with his stars and what his place brings.
class StarCollectorItemCell final : public QELVerticalTableViewCell
{
public:
    // The index counts from 0 in the popup's sorted group. The popup is only read during the call,
    // and its group must already be set.
    void ResetData(int index, const PopupStarCollector& popup);

private:
    void ShowProfile(const ServerDatas::GroupStarCollectorInfo& member);
    // Takes the reward text of one place, which may be empty.
    void ShowReward(const std::string& rewards);

    platform::Ref<platform::Picture> IMG_RankRibbon;
    std::vector<platform::Sprite> _rankRibbonSprites; // Pictures for the first three.
    platform::Ref<platform::Label> TXT_Rank;
    platform::Ref<platform::Picture> IMG_Badge;
    platform::Ref<platform::Label> TXT_FamName;
    platform::Ref<platform::Label> TXT_StarCnt;
    platform::Ref<platform::Object> IMG_MeLine; // Frames the player himself.
    platform::Ref<platform::Object> OBJ_Reward;
    platform::Ref<platform::Picture> IMG_RewardItem;
    platform::Ref<platform::Label> TXT_RewardCount;
    platform::Ref<ProfilePhoto> _profile;
    platform::Ref<ProfileName> _profileName;
};
}
