/*
 * Drives a guide from a single page number. Arrows and tabs only ask the pager to move; the
 * pager's event then brings the new page to OnWillPageChange, which redraws arrows, number and
 * tabs.
 */
#include "shell/pages/PictureGuide.h"

#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/Button.h"
#include "platform/ui/Picture.h"
#include "shell/pages/HorizontalScrollSnap.h"

namespace game
{
FIELDS(PictureGuide, BTN_Close, BTN_Left, BTN_Right, IMG_Left, IMG_Right, _scrollView, RTS_Content)

void PictureGuide::PrevOpen()
{
    QelPopup::PrevOpen();
    // The pager repeats its event in every frame of the way; Distinct lets a page through once.
    _scrollView->WillPageChange.Distinct().Subscribe(*this, [this](int page) { OnWillPageChange(page); });
    _scrollView->InitScroll({}, 0, {});
    for (int number = 1; number <= _pageCount; ++number)
        AddPage(*RTS_Content, number);
    OnWillPageChange(_curIndex);
}

void PictureGuide::OnWillPageChange(int page)
{
    _curIndex = page;
    IMG_Left->sprite = Arrow(page > 0);
    IMG_Right->sprite = Arrow(page < _pageCount - 1);
    ShowNumber(platform::Format("{0} / {1}", page + 1, _pageCount));

    const std::vector<Tab> tabs = Tabs();
    for (size_t i = 0; i < tabs.size(); ++i)
    {
        // A tab reaches up to the next one's first page: with tabs at 0 and 3 of 8 pages, page 2
        // belongs to the first and page 7 to the second.
        const int end = i + 1 < tabs.size() ? tabs[i + 1].firstPage : _pageCount;
        ShowTab(tabs[i], page >= tabs[i].firstPage && page < end);
    }
}

void PictureGuide::OnButtonEvent(platform::Button& button)
{
    QelPopup::OnButtonEvent(button);
    if (BTN_Close == &button)
        Close();
    // On the first page this asks for -1, which the pager ignores.
    if (BTN_Left == &button)
        _scrollView->GoToScreen(_curIndex - 1);
    if (BTN_Right == &button)
        _scrollView->GoToScreen(_curIndex + 1);
    for (const Tab& tab : Tabs())
    {
        if (&tab.button == &button.GetObject())
            _scrollView->GoToScreen(tab.firstPage);
    }
}
}
