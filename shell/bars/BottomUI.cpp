/*
 * Sizes the bar's buttons and highlight once, moves the highlight with the pages, and passes the
 * pages' states on to their buttons. OnFirstFrame adds up the button widths, and OnLateFrame needs
 * that sum to turn a scroll position into a place on the bar.
 */
#include "shell/bars/BottomUI.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "framework/ui/rewards/RewardBezierEffect.h"
#include "platform/draw/Canvas.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/UiRect.h"
#include "shell/bars/NaviButton.h"
#include "shell/lobby/Lobby.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "shell/pages/Page.h"

namespace game
{
using platform::UiRect;

FIELDS(BottomUI, _naviButtons, _canvas, RTS_RewardGoods, RTS_Slider, RTS_EmojiClose)

void BottomUI::OnCreated()
{
    QelExtensionMethod::ChangeLayersRecursively(GetObject(), "UI");
}

// The highlight takes the room that the buttons leave, besides that of its own button.
void BottomUI::OnFirstFrame()
{
    constexpr float MAIN_ICON_GAP = 30;
    constexpr float SLIDER_MARGIN = 9;
    for (const auto& button : _naviButtons)
    {
        button->SetRect(MAIN_ICON_GAP);
        _allButtonSize += UiRect::On(button->GetObject()).Width();
    }
    // The shop button's width stands for that of all the others. With five pages, buttons of 200
    // and a screen of 1080, the highlight gets 1080 - 4 * 200 = 280, less the margin.
    const float others = (PAGE_COUNT - 1) * UiRect::On(ButtonOf(EPageType::SHOP).GetObject()).Width();
    RTS_Slider->SetSize(0, Page::GetFullScreenSize().x - others -
                               Page::CalcResoultionFloat(SLIDER_MARGIN, true));
}

// The highlight goes along the bar as the screen goes along the pages.
void BottomUI::OnLateFrame()
{
    const UiRect& content = Lobby::Instance()->ScrollSnap().scrollRect();
    // With content 5400 wide, an offset of -1080 and buttons adding up to 1000, the highlight
    // stands at 1080 * 1000 / 5400 = 200.
    const platform::Vec2 place{-content.OffsetMin().x * _allButtonSize / content.Width(),
                               RTS_Slider->AnchoredPosition().y};
    if (place != RTS_Slider->AnchoredPosition())
        RTS_Slider->SetAnchoredPosition(place);
}

void BottomUI::SelectedNaviButton(EPageType page)
{
    // The second flag tells that a button comes before the chosen page in the order of EPageType.
    for (const auto& button : _naviButtons)
        button->SetUI(button->pageType() == page, button->pageType() < page);
}

void BottomUI::checkAlarm(std::span<Page* const> pages)
{
    for (Page* page : pages)
    {
        // The old state must be compared before it is overwritten: the button's second flag is
        // true only if the alarm has changed since the last call.
        const bool isOn = page->IsAlarm();
        ButtonOf(page->PageType).OnAlarm(isOn, isOn != page->prevIsAlarm);
        page->prevIsAlarm = isOn;
    }
}

void BottomUI::CheckAd(std::span<Page* const> pages)
{
    for (const Page* page : pages)
        ButtonOf(page->PageType).OnAd(page->prevIsAd);
}

void BottomUI::CheckLocks(std::span<Page* const> pages)
{
    for (const Page* page : pages)
        ButtonOf(page->PageType).SetLocked(page->IsCovered());
}

UiRect& BottomUI::RTransform() const
{
    return UiRect::On(GetObject());
}

float BottomUI::BottomUIHeight() const
{
    return RTransform().Height();
}

float BottomUI::EmojiCloseHeight() const
{
    return RTS_EmojiClose->Height();
}
}
