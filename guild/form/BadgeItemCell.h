#pragma once

#include "framework/ui/lists/QELBaseTableViewCell.h"
#include "platform/draw/pictures/Sprite.h"

namespace platform
{
class Button;
class Picture;
}

namespace game
{
class PopupBadgeChange;

// A badge to choose. One that has to be bought first is locked.
class BadgeItemCell final : public QELVerticalTableViewCell
{
public:
    void ResetData(PopupBadgeChange& inPopup, int inIndex);

    void OnCreated() override;

private:
    void SetSelectedUI();

    platform::Ref<platform::Picture> IMG_Badge;
    platform::Ref<platform::Object> IMG_LockBG;
    platform::Ref<platform::Picture> IMG_UnLockBg;
    platform::Ref<platform::Button> BTN_BG;
    std::vector<platform::Sprite> _bgSprites; // For other badges, and for the chosen one.

    platform::Ref<PopupBadgeChange> _popup;
    int _badgeType = 0;
};
}
