/*
 * Builds a page for each named film and keeps the page number, the arrows and the playing films in
 * step with the pager. Show packs the names into the popup's parameters; PrevOpen reads them,
 * builds the pages and sets up the first. From then on the pager reports each change of page to
 * OnWillPageChange, whether it comes from a swipe or from an arrow button.
 */
#include "tutorial/popups/PopupTutoVideo.h"

#include "framework/core/text/QELCommon.h"
#include "framework/core/text/StringHelper.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/data/Format.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"
#include "shell/pages/HorizontalScrollSnap.h"
#include "tutorial/popups/TutorialImageItem.h"

namespace game
{
FIELDS(PopupTutoVideo, TXT_PageNum, BTN_Close, BTN_OK, BTN_Left, BTN_Right, SPR_BTN, IMG_Left, IMG_Right,
       OBJ_NumberInfo, OBJ_Item, RTS_Content, _scrollView)
TEMPLATE(PopupTutoVideo, "Prefab/Popup/PopupTutoVideo/PopupTutoVideo")

void PopupTutoVideo::Show(std::string_view names, std::function<void()> closed)
{
    PopupManager::Instance().Show<PopupTutoVideo>(
        {},
        [closed = std::move(closed)](const HashtablePtr&)
        {
            if (closed)
                closed();
        },
        QELCommon::Hash(KEY_VIDEO_NAME, std::string(names)));
}

void PopupTutoVideo::PrevOpen()
{
    QelPopup::PrevOpen();
    _scrollView->WillPageChange.Distinct().Subscribe(*this, [this](int page) { OnWillPageChange(page); });
    _scrollView->InitScroll({}, 0, {});
    // Fills _listItems, which the next lines count: a single page has the OK button, more of them
    // have the page number.
    SetScroll(GetParam<std::string>(KEY_VIDEO_NAME));
    OBJ_NumberInfo->SetActive(_listItems.size() > 1);
    BTN_OK->GetObject().SetActive(_listItems.size() == 1);
    // Sets up the first page directly, so that its arrows and films don't depend on a report from
    // the pager.
    OnWillPageChange(_curIndex);
}

// The pager gives a page another pivot, which the parts of an item don't expect: so each lies on a page.
void PopupTutoVideo::SetScroll(std::string_view names)
{
    // The views point into names or into the constants, so names must outlive the loop.
    // "09_ITEM_2|10_ITEM_3" gives two pages, and an empty text all ten.
    const std::vector<std::string_view> films = names.empty()
                                                    ? std::vector(VideoName.begin(), VideoName.end())
                                                    : StringHelper::Split(names, SEPARATOR);
    for (const std::string_view film : films)
    {
        platform::Object& page = platform::Object::Create("Page", RTS_Content.Get());
        platform::UiRect::On(page);
        TutorialImageItem& item = platform::Clone(*OBJ_Item, &page, {.active = true});
        item.SetUI(film);
        _listItems.emplace_back(&item);
    }
}

// The neighbours' films play, too, for they are seen on the way.
void PopupTutoVideo::OnWillPageChange(int page)
{
    const int count = static_cast<int>(_listItems.size());
    _curIndex = page;
    TXT_PageNum->text = platform::Format("{0} / {1}", page + 1, count);
    // The comparison serves as the index: false is 0, true is 1. On page 0 of 3 the left arrow
    // gets picture 1, that of the end, and the right one picture 0.
    IMG_Left->sprite = SPR_BTN.at(page == 0);
    IMG_Right->sprite = SPR_BTN.at(page >= count - 1);
    // On page 2 the films 1, 2 and 3 play, and all others are stopped.
    for (int i = 0; i < count; ++i)
        _listItems[i]->SetPlaying(std::abs(i - page) <= 1);
}

void PopupTutoVideo::OnButtonEvent(platform::Button& button)
{
    QelPopup::OnButtonEvent(button);
    if (BTN_Close == &button || BTN_OK == &button)
        Close();
    if (BTN_Left == &button)
        _scrollView->GoToScreen(_curIndex - 1);
    if (BTN_Right == &button)
        _scrollView->GoToScreen(_curIndex + 1);
}
}
