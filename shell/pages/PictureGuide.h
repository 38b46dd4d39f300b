#pragma once

#include "framework/ui/popups/QelPopup.h"
#include "platform/draw/pictures/Sprite.h"

#include <vector>

namespace platform
{
class Button;
class Picture;
}

namespace game
{
class HorizontalScrollSnap;

// Pages to leaf through: by hand, by arrows, or by tabs that each lead to the first of some pages.
class PictureGuide : public QelPopup
{
public:
    void PrevOpen() override;
    void OnButtonEvent(platform::Button& button) override;

protected:
    struct Tab
    {
        const platform::Object& button;
        int firstPage;
    };

    explicit PictureGuide(int pageCount) : _pageCount(pageCount) {}

    virtual void AddPage(platform::Object& content, int number) = 0; // Numbers begin with 1.
    virtual std::vector<Tab> Tabs() const = 0;                       // Sorted by their pages.
    virtual void ShowTab(const Tab& tab, bool isSelected) = 0;
    virtual void ShowNumber(const std::string& text) = 0;
    virtual platform::Sprite Arrow(bool leadsOn) const = 0; // `leadsOn` is false at either end.

private:
    void OnWillPageChange(int page);

    platform::Ref<platform::Button> BTN_Close;
    platform::Ref<platform::Button> BTN_Left;
    platform::Ref<platform::Button> BTN_Right;
    platform::Ref<platform::Picture> IMG_Left;
    platform::Ref<platform::Picture> IMG_Right;
    platform::Ref<HorizontalScrollSnap> _scrollView;
    platform::Ref<platform::Object> RTS_Content;

    const int _pageCount;
    int _curIndex = 0;
};
}
