/*
 * Ties the popup to its prefab and names StartGame as its handler.
 */
#include "lobby/stage/PopupGameStart.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupGameStart, StartGame)
TEMPLATE(PopupGameStart, "Prefab/Popup/PopupGameStart/PopupGameStart")
}
