#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/draw/pictures/Sprite.h"

#include <array>
#include <vector>

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
class HorizontalScrollSnap;

// How games against others are played, in pictures to leaf through. Three tabs lead to the arena, to time and
// to attacks.
class PopupRoyalGuide final : public QelPopup
{
public:
    static constexpr int GUIDE_MAX_COUNT = 11;

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    static constexpr int ROYAL_PAGE_NUMBER = 0;
    static constexpr int TIME_PAGE_NUMBER = 2;
    static constexpr int ATTACK_PAGE_NAMBER = 5;

    struct Tab
    {
        platform::Button& button;
        int firstPage;
    };

    std::array<Tab, 3> Tabs() const;
    void SetScroll();
    void OnWillPageChange(int page);

    platform::Ref<platform::Button> BTN_Royal; // each with the looks On and Off
    platform::Ref<platform::Button> BTN_Time;
    platform::Ref<platform::Button> BTN_Attack;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Left;
    platform::Ref<platform::Button> BTN_Right;
    platform::Ref<platform::Picture> IMG_Left;
    platform::Ref<platform::Picture> IMG_Right;
    platform::Ref<platform::Label> TXT_PageNum;
    platform::Ref<HorizontalScrollSnap> _scrollView;
    platform::Ref<platform::Object> RTS_Content;
    std::vector<platform::Sprite> SPR_Button; // the arrows where there are more pages, and at the end

    int _curIndex = 0;
};
}
