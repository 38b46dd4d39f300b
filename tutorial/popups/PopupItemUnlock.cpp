/*
 * Shows the unlocked items from the popup's parameters, with a layout for one item and another for
 * two. PrevOpen fills and picks the layout, LastOpen starts the idle clip, and the button sets the
 * answer and closes.
 */
#include "tutorial/popups/PopupItemUnlock.h"

#include "platform/motion/Animator.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(PopupItemUnlock, BTN_Normal, _images, _items, _textDesc)
TEMPLATE(PopupItemUnlock, "Prefab/Popup/PopupItemUnlock/PopupItemUnlock")

void PopupItemUnlock::PrevOpen()
{
    QelPopup::PrevOpen();
    const bool isPair = HasParam(KEY_ITEM2);
    // Picture 0 stands alone; 1 and 2 make the pair. The first item therefore goes to 0 or 1, and
    // without a second one picture 2 stays unfilled and hidden.
    ShowItem(*_images.at(isPair ? 1 : 0), KEY_ITEM1);
    ShowItem(*_images.at(2), KEY_ITEM2);
    _images[0]->GetObject().SetActive(!isPair);
    _images[1]->GetObject().SetActive(isPair);
    _images[2]->GetObject().SetActive(isPair);
    if (HasParam(KEY_TEXT))
        _textDesc->text = GetParam<std::string>(KEY_TEXT);
    BTN_Normal->Clicks().Subscribe(*this, [this](platform::Button*) { OnClickButtonNormal(); });
}

void PopupItemUnlock::ShowItem(platform::Picture& picture, std::string_view key)
{
    // The item is an index, and at() throws if there is no sprite for it.
    if (HasParam(key))
        picture.sprite = _items.at(GetParam<int>(key));
}

void PopupItemUnlock::LastOpen()
{
    QelPopup::LastOpen();
    Get<platform::Animator>()->Play("PopupItemUnlock_idle");
}

void PopupItemUnlock::OnClickButtonNormal()
{
    SetParam(KEY_EXIT, true);
    Close();
}
}
