/*
 * Ties the test popups to their templates; LatePopup is declared with a path and sync off instead.
 */
#include "PopupStage.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

FIELDS(DimmedPopup)
FIELDS(PlainPopup)
FIELDS(LatePopup)
FIELDS(XPromoOverlay)
TEMPLATE(DimmedPopup, "Test/DimmedPopup")
TEMPLATE(PlainPopup, "Test/PlainPopup")
POPUP_ATTRIBUTE(LatePopup, .local_path = "Test/LatePopup", .sync = false)
