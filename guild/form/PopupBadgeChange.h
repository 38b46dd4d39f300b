#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/draw/pictures/Sprite.h"

namespace game
{
class BadgeScrollView;

// Every badge that a guild may wear. Given is the one in use. The choice comes back with BTN_Close alone: all
// other ways out leave things as they were.
class PopupBadgeChange final : public QelPopup
{
public:
    static constexpr std::string_view KEY_USED = "usedBadgeNum";
    static constexpr std::string_view KEY_SELECTED = "selectedBadgeNum";
    static constexpr int NONE = -1;

    struct Badge
    {
        int number;
        platform::Sprite sprite;
    };

    void SetSelecetedBadgeNum(int inBadgeNum);
    int selectedBadgeNum() const { return _selectedBadgeNum; }
    // Sorted by number, without the empty shield.
    const std::vector<Badge>& Badges() const { return _badges; }

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<BadgeScrollView> _scrollView;
    std::vector<Badge> _badges;
    int _selectedBadgeNum = NONE;
};
}
