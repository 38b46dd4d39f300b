/*
 * Ties the heart popup to its prefab, with no fields named.
 */
#include "lobby/stage/PopupHeartLack.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupHeartLack)
TEMPLATE(PopupHeartLack, "Prefab/Popup/PopupHeartLack")
}
