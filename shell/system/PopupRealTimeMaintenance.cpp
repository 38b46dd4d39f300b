/*
 * Hands a ready text to the maintenance popup as a parameter, and puts it on the label when the
 * popup is about to open.
 */
#include "shell/system/PopupRealTimeMaintenance.h"

#include "framework/core/text/QELCommon.h"
#include "framework/ui/popups/PopupManager.h"
#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"
#include "platform/ui/Label.h"

namespace game
{
FIELDS(PopupRealTimeMaintenance, TXT_Content)
TEMPLATE(PopupRealTimeMaintenance, "Prefab/Popup/PopupRealTimeMaintenance")

void PopupRealTimeMaintenance::Tell(const std::string& text, Closed closed)
{
    PopupManager::Instance().Show<PopupRealTimeMaintenance>({}, std::move(closed),
                                                            QELCommon::Hash(KEY_TEXT_CONTENTS, text));
}

void PopupRealTimeMaintenance::PrevOpen()
{
    QelPopup::PrevOpen();
    // The parameter is optional, so it is asked for first. Without it the label's text is left as
    // it is.
    if (HasParam(KEY_TEXT_CONTENTS))
        TXT_Content->text = GetParam<std::string>(KEY_TEXT_CONTENTS);
}
}
