/*
 * Ties the popup, which adds no members to its base, to its prefab.
 */
#include "lobby/stage/PopupGameContinue.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupGameContinue)
TEMPLATE(PopupGameContinue, "Prefab/Popup/PopupGameContinue")
}
