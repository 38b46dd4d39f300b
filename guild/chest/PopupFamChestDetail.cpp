/*
 * Ties the popup that explains the chest to its prefab and its confirm handler.
 */
#include "guild/chest/PopupFamChestDetail.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupFamChestDetail, OnClickConfirm)
TEMPLATE(PopupFamChestDetail, "Prefab/Popup/PopupFamChest/PopupFamChestDetail")
}
