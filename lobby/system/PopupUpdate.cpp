/*
 * Shows one of two messages in the same popup, chosen by KEY_TYPE when it opens, and closes on any
 * button with the answer in KEY_RESULT.
 */
#include "lobby/system/PopupUpdate.h"

#include "framework/core/text/ProjectExtensions.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"

namespace game
{
using ProjectExtensions::Locale;

FIELDS(PopupUpdate, TXT_Title, TXT_BtnText, TXT_Comment, BTN_center, BTN_exit, SPINE_update, SPINE_comingSoon)
TEMPLATE(PopupUpdate, "Prefab/Popup/PopupUpdate")

void PopupUpdate::PrevOpen()
{
    QelPopup::PrevOpen();
    // Whatever isn't UPDATE is shown as coming soon, so a new EType would need its own case here.
    const bool isUpdate = GetParam<EType>(KEY_TYPE) == EType::UPDATE;
    SPINE_update->SetActive(isUpdate);
    SPINE_comingSoon->SetActive(!isUpdate);
    TXT_Title->text = Locale(isUpdate ? "POPUP_UPDATE_TITLE" : "POPUP_COMING_SOON_TITLE");
    TXT_Comment->text = Locale(isUpdate ? "POPUP_UPDATE_DESC" : "POPUP_COMING_SOON_DESC");
    TXT_BtnText->text = Locale(isUpdate ? "BT_UPDATE" : "TEXT_OK");
}

void PopupUpdate::OnButtonEvent(platform::Button& button)
{
    // True stands for BTN_center in both types, so the caller has to know which message it had
    // asked for.
    if (BTN_center == &button || BTN_exit == &button)
        SetParam(KEY_RESULT, BTN_center == &button);
    Close();
}
}
