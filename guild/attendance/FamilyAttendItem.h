#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "platform/draw/pictures/Sprite.h"

#include <vector>

namespace platform
{
class Label;
class Picture;
}

namespace game
{
class ProfileName;
class ProfilePhoto;

namespace ServerDatas
{
struct FamilyMemberInfo;
}

// A member, his rank in the guild and his stage.
class FamilyAttendItem final : public QELVerticalTableViewCell
{
public:
    void ResetData(const ServerDatas::FamilyMemberInfo& member, int place);

private:
    platform::Ref<platform::Picture> IMG_InfoBG;
    platform::Ref<platform::Picture> IMG_StageBG;
    platform::Ref<platform::Picture> IMG_Crwon;
    platform::Ref<platform::Label> TXT_Rank;
    platform::Ref<platform::Label> TXT_FamMemberType;
    platform::Ref<platform::Label> TXT_StageCnt;
    platform::Ref<ProfilePhoto> _profile;
    platform::Ref<ProfileName> _profileName;
    std::vector<platform::Sprite> _infoSprites; // For others, and for the player's own row.
    std::vector<platform::Sprite> _subInfoSprites;
    std::vector<platform::Sprite> _typeSprites; // The master's crown, and his deputies'.
};
}
