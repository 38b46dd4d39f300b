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
class TutorialImageItem;

// Short films of the game playing itself, a page for each: those that KEY_VIDEO_NAME names, or all.
//
//     PopupTutoVideo::Show("09_ITEM_2|10_ITEM_3", [this] { GoOn(); });
class PopupTutoVideo final : public QelPopup
{
public:
    static constexpr std::string_view KEY_VIDEO_NAME = "VideoName";
    static constexpr char SEPARATOR = '|'; // Stands between names.
    static constexpr std::array<std::string_view, 10> VideoName{
        "01_MATCH",      "02_SPECIAL22", "03_SPECIAL4L", "04_SPECIAL5TL", "05_SPECIAL5L",
        "06_SPECIAL6TL", "07_SWAP1",     "08_ITEM1",     "09_ITEM_2",     "10_ITEM_3"};

    // `closed` is called however it closes.
    static void Show(std::string_view names = {}, std::function<void()> closed = {});

    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;
    void PressDimmedExit() override {} // A tap meant for a page would close it.

private:
    void SetScroll(std::string_view names);
    void OnWillPageChange(int page);

    platform::Ref<platform::Label> TXT_PageNum;
    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_OK; // Shown when there is a single page.
    platform::Ref<platform::Button> BTN_Left;
    platform::Ref<platform::Button> BTN_Right;
    std::vector<platform::Sprite> SPR_BTN; // The arrow where there are more pages, and the one at their end.
    platform::Ref<platform::Picture> IMG_Left;
    platform::Ref<platform::Picture> IMG_Right;
    platform::Ref<platform::Object> OBJ_NumberInfo;
    platform::Ref<TutorialImageItem> OBJ_Item; // The pages are copies of it.
    platform::Ref<platform::Object> RTS_Content;
    platform::Ref<HorizontalScrollSnap> _scrollView;

    std::vector<platform::Ref<TutorialImageItem>> _listItems;
    int _curIndex = 0;
};
}
