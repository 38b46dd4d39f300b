/*
 * Ties the pause menu to its prefab, with no fields named.
 */
#include "lobby/stage/PopupGamePause.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupGamePause)
TEMPLATE(PopupGamePause, "Prefab/Popup/PopupGamePause")
}
