/*
 * Puts the opener's icon and text into the popup before it opens.
 */
#include "events/PopupEventDetail.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"
#include "platform/ui/Picture.h"

namespace game
{
FIELDS(PopupEventDetail, IMG_EventIcon, TXT_Desc)
TEMPLATE(PopupEventDetail, "Prefab/Popup/PopupEventDetail")

void PopupEventDetail::PrevOpen()
{
    QelPopup::PrevOpen();
    // An empty sprite counts as not given, like an empty text below, so an opener can't use either
    // to blank the template.
    if (const auto icon = GetParam<platform::Sprite>(KEY_ICON_SPRITE); icon != platform::Sprite())
        IMG_EventIcon->sprite = icon;
    if (const auto text = GetParam<std::string>(KEY_EVENT_DECS); !text.empty())
        TXT_Desc->text = text;
}
}
