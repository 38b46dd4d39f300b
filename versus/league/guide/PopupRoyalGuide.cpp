/*
 * Leafs through the pages of the guide by arrows, tabs or scrolling. Buttons only ask the scroll
 * view to move; its WillPageChange then leads to OnWillPageChange, which stores the page and
 * repaints arrows, number and tabs. That keeps them right however the page was turned.
 */
#include "versus/league/guide/PopupRoyalGuide.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "versus/league/guide/GuideRoyalImageItem.h"

namespace game
{
FIELDS(PopupRoyalGuide, BTN_Royal, BTN_Time, BTN_Attack, BTN_Close, BTN_Left, BTN_Right, IMG_Left, IMG_Right,
       TXT_PageNum, _scrollView, RTS_Content, SPR_Button)
TEMPLATE(PopupRoyalGuide, "Prefab/Popup/PopupRoyalGuide/PopupRoyalGuide")

void PopupRoyalGuide::PrevOpen()
{
    QelPopup::PrevOpen();
    _scrollView->WillPageChange.Distinct().Subscribe(*this, [this](int page) { OnWillPageChange(page); });
    _scrollView->InitScroll({}, 0, {});
    SetScroll();
    // Paints the first page directly, without counting on the scroll view to report it.
    OnWillPageChange(_curIndex);
}

void PopupRoyalGuide::SetScroll()
{
    // The pictures are numbered from 1 to 11, whereas the pages count from 0 to 10.
    for (int number = 1; number <= GUIDE_MAX_COUNT; ++number)
        platform::Instantiate<GuideRoyalImageItem>(RTS_Content.Get()).SetUI(number);
}

std::array<PopupRoyalGuide::Tab, 3> PopupRoyalGuide::Tabs() const
{
    // Must stay in rising order of the first page, as OnWillPageChange takes each tab's end from
    // the one after it.
    return {Tab{*BTN_Royal, ROYAL_PAGE_NUMBER}, Tab{*BTN_Time, TIME_PAGE_NUMBER},
            Tab{*BTN_Attack, ATTACK_PAGE_NAMBER}};
}

void PopupRoyalGuide::OnWillPageChange(int page)
{
    _curIndex = page;
    IMG_Left->sprite = SPR_Button.at(page > 0 ? 0 : 1);
    IMG_Right->sprite = SPR_Button.at(page < GUIDE_MAX_COUNT - 1 ? 0 : 1);
    TXT_PageNum->text = platform::Format("{0} / {1}", page + 1, GUIDE_MAX_COUNT);

    int end = GUIDE_MAX_COUNT;
    const std::array<Tab, 3> tabs = Tabs();
    // Goes backwards so that each tab ends where the next begins. For page 3, attacks begin at 5
    // and are off, time covers 2 to 4 and is on, and the arena covers 0 and 1 and is off.
    for (auto tab = tabs.rbegin(); tab != tabs.rend(); ++tab)
    {
        const bool isSelected = page >= tab->firstPage && page < end;
        tab->button.GetObject().Find("On")->SetActive(isSelected);
        tab->button.GetObject().Find("Off")->SetActive(!isSelected);
        end = tab->firstPage;
    }
}

void PopupRoyalGuide::OnButtonEvent(platform::Button& button)
{
    QelPopup::OnButtonEvent(button);
    if (BTN_Close == &button)
        Close();
    if (BTN_Left == &button)
        _scrollView->GoToScreen(_curIndex - 1);
    if (BTN_Right == &button)
        _scrollView->GoToScreen(_curIndex + 1);
    for (const Tab& tab : Tabs())
    {
        // Tab holds a reference, so this compares the addresses of the buttons themselves.
        if (&tab.button == &button)
            _scrollView->GoToScreen(tab.firstPage);
    }
}
}
