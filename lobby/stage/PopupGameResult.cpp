/*
 * Ties the result popup to its prefab, with no fields named.
 */
#include "lobby/stage/PopupGameResult.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupGameResult)
TEMPLATE(PopupGameResult, "Prefab/Popup/PopupGameResult/PopupGameResult")
}
