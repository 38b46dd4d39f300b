#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "platform/draw/pictures/Sprite.h"
#include "server/records/base/RecordPtr.h"

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
namespace ServerDatas
{
struct FamilyMemberInfo;
}
class PopupFamilyInfo;
class ProfileName;
class ProfilePhoto;

// A member of a guild: his place by stages, his rank, and what he has done for it this week.
class FamilyInfoItemCell final : public QELVerticalTableViewCell
{
public:
    void ResetData(PopupFamilyInfo& popup, int index);

    void OnCreated() override;

private:
    void SetUI(int place);

    platform::Ref<platform::Label> TXT_FamMemberType;
    platform::Ref<platform::Picture> IMG_Crwon;
    platform::Ref<platform::Label> TXT_Rank;
    platform::Ref<platform::Picture> IMG_Rank;
    platform::Ref<platform::Label> TXT_CpCnt;
    platform::Ref<platform::Label> TXT_StageCnt;
    platform::Ref<platform::Picture> IMG_InfoBG;
    platform::Ref<platform::Picture> IMG_CpBG;
    platform::Ref<platform::Picture> IMG_StageBG;
    platform::Ref<platform::Object> IMG_Online;
    platform::Ref<ProfilePhoto> _profile;
    platform::Ref<ProfileName> _profileName;
    platform::Ref<platform::Button> _listBtn;
    std::vector<platform::Sprite> _typeSprites;   // The master's crown, and his deputies'.
    std::vector<platform::Sprite> _ribbonSprites; // For the first three places.
    // For others, and for the player himself.
    std::vector<platform::Sprite> _infoSprites;
    std::vector<platform::Sprite> _subInfoSprites;

    platform::Ref<PopupFamilyInfo> _popup;
    ServerDatas::RecordPtr<ServerDatas::FamilyMemberInfo> _data;
};
}
