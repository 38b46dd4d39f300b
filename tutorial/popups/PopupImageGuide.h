#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/draw/pictures/Sprite.h"

#include <array>

namespace platform
{
class Button;
class Label;
class Picture;
}

namespace game
{
class HorizontalScrollSnap;

// What a guild is, in seven pictures to leaf through. Three tabs lead to the first, the second and the fifth.
class PopupImageGuide final : public QelPopup
{
public:
    static constexpr int GUIDE_MAX_COUNT = 7;

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

private:
    struct Tab
    {
        platform::Object& root;
        int firstPage;
    };

    std::array<Tab, 3> Tabs() const;
    void SetScroll();
    void OnWillPageChange(int inPageNum);
    void SetTab(const Tab& tab, bool isSelected);

    platform::Ref<platform::Object> OBJ_L_Tab; // each with a Text, a TextDim and a Button
    platform::Ref<platform::Object> OBJ_M_Tab;
    platform::Ref<platform::Object> OBJ_R_Tab;
    platform::Ref<platform::Label> TXT_Number;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Left;
    platform::Ref<platform::Button> BTN_Right;
    platform::Ref<platform::Picture> IMG_Left;
    platform::Ref<platform::Picture> IMG_Right;
    platform::Ref<HorizontalScrollSnap> _scrollView;
    platform::Ref<platform::Object> RTS_Content;
    std::vector<platform::Sprite> _arrowSprite; // at the end of the pages, and where there are more

    int _curIndex = 0;
};
}
