/*
 * Ties the item popup to its prefab, with no fields named.
 */
#include "lobby/stage/PopupGameItem.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupGameItem)
TEMPLATE(PopupGameItem, "Prefab/Popup/PopupGameItem/PopupGameItem")
}
