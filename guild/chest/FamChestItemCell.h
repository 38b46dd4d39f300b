#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "guild/chest/FamChestScrollView.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class ProfileName;
class ProfilePhoto;

// A member, and the stars that he has brought for the chest.
class FamChestItemCell final : public QELVerticalTableViewCell
{
public:
    void ResetData(int place, const FamChestScrollView::Part& part);

private:
    platform::Ref<platform::Picture> IMG_Background;
    platform::Ref<platform::Picture> IMG_StarCntBG;
    platform::Ref<platform::Label> TXT_StarCnt;
    platform::Ref<platform::Label> TXT_Rank;
    platform::Ref<ProfilePhoto> _profile;
    platform::Ref<ProfileName> _profileName;
    std::vector<platform::Sprite> _spriteListBG; // For others, and for the player's own row.
    std::vector<platform::Sprite> _spriteStarCntBG;
};
}
