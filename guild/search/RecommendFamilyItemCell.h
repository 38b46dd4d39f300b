#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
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
struct FamilyInfo;
}

// A guild that the player may look at and join.
class RecommendFamilyItemCell final : public QELVerticalTableViewCell
{
public:
    void ResetData(const ServerDatas::RecordPtr<ServerDatas::FamilyInfo>& inFamilyInfo);

    void OnCreated() override;

private:
    platform::Ref<platform::Label> TXT_Name;
    platform::Ref<platform::Label> TXT_Desc;
    platform::Ref<platform::Label> TXT_MemberCnt;
    platform::Ref<platform::Picture> IMG_Badge;
    platform::Ref<platform::Object> IMG_Lock; // Marks a guild that takes only whom its leaders accept.
    platform::Ref<platform::Button> BTN_Join;

    ServerDatas::RecordPtr<ServerDatas::FamilyInfo> _familyInfoData;
};
}
