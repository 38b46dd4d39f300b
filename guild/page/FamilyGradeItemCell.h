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
// What a guild of one level gets.
class FamilyGradeItemCell final : public QELHorizontalTableViewCell
{
public:
    void ResetData(int level);

private:
    platform::Ref<platform::Label> TXT_Grade;
    platform::Ref<platform::Label> TXT_MemberCnt;
    platform::Ref<platform::Label> TXT_SubLeaderCnt;
    platform::Ref<platform::Label> TXT_AttendCnt; // Points for each attendance.
    platform::Ref<platform::Label> TXT_PocketCnt; // Coins that each attendance puts into the lucky bag.
    platform::Ref<platform::Object> IMG_CurRect;
    platform::Ref<platform::Picture> IMG_BG;
    platform::Ref<platform::Picture> IMG_TopBG;
    std::vector<platform::Sprite> _bgSprites; // For other levels, and for the present one.
    std::vector<platform::Sprite> _topBgSprites;
};
}
