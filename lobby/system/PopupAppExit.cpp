/*
 * Sets KEY_RESULT to true for BTN_center and to false for BTN_exit; any other button closes the
 * popup without setting a result.
 */
#include "lobby/system/PopupAppExit.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"

namespace game
{
FIELDS(PopupAppExit, BTN_center, BTN_exit)
TEMPLATE(PopupAppExit, "Prefab/Popup/PopupAppExit")

void PopupAppExit::OnButtonEvent(platform::Button& button)
{
    if (BTN_center == &button || BTN_exit == &button)
        SetParam(KEY_RESULT, BTN_center == &button);
    Close();
}
}
