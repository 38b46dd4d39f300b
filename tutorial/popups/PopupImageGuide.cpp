#include "tutorial/popups/PopupImageGuide.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "tutorial/popups/GuideImageItem.h"

namespace game
{
FIELDS(PopupImageGuide, OBJ_L_Tab, OBJ_M_Tab, OBJ_R_Tab, TXT_Number, BTN_Close, BTN_Left, BTN_Right, IMG_Left,
       IMG_Right, _scrollView, RTS_Content, _arrowSprite)
TEMPLATE(PopupImageGuide, "Prefab/Popup/PopupImageGuide/PopupImageGuide")

void PopupImageGuide::PrevOpen()
{
    QelPopup::PrevOpen();
    _scrollView->WillPageChange.Distinct().Subscribe(*this, [this](int page) { OnWillPageChange(page); });
    _scrollView->InitScroll({}, 0, {});
    SetScroll();
    OnWillPageChange(_curIndex);
}

void PopupImageGuide::SetScroll()
{
    for (int number = 1; number <= GUIDE_MAX_COUNT; ++number)
        platform::Instantiate<GuideImageItem>(RTS_Content.Get()).SetUI(number);
}

std::array<PopupImageGuide::Tab, 3> PopupImageGuide::Tabs() const
{
    return {Tab{*OBJ_L_Tab, 0}, Tab{*OBJ_M_Tab, 1}, Tab{*OBJ_R_Tab, 4}};
}

void PopupImageGuide::OnWillPageChange(int inPageNum)
{
    _curIndex = inPageNum;
    IMG_Left->sprite = _arrowSprite.at(inPageNum > 0);
    IMG_Right->sprite = _arrowSprite.at(inPageNum < GUIDE_MAX_COUNT - 1);
    TXT_Number->text = platform::Format("{0} / {1}", inPageNum + 1, GUIDE_MAX_COUNT);

    const std::array<Tab, 3> tabs = Tabs();
    for (size_t i = 0; i < tabs.size(); ++i)
    {
        const int end = i + 1 < tabs.size() ? tabs[i + 1].firstPage : GUIDE_MAX_COUNT;
        SetTab(tabs[i], inPageNum >= tabs[i].firstPage && inPageNum < end);
    }
}

void PopupImageGuide::SetTab(const Tab& tab, bool isSelected)
{
    tab.root.Get<platform::Picture>()->SetAlpha(isSelected ? 1 : 0);
    tab.root.Find("Text")->SetActive(isSelected);
    tab.root.Find("TextDim")->SetActive(!isSelected);
}

void PopupImageGuide::OnButtonEvent(platform::Button& button)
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
        if (tab.root.Find("Button") == &button.GetObject())
            _scrollView->GoToScreen(tab.firstPage);
    }
}
}
