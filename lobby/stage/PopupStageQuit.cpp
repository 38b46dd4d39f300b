/*
 * Ties the quit question to its prefab, with no fields named.
 */
#include "lobby/stage/PopupStageQuit.h"

#include "platform/scene/template/Fields.h"
#include "platform/scene/template/Template.h"

namespace game
{
FIELDS(PopupStageQuit)
TEMPLATE(PopupStageQuit, "Prefab/Popup/PopupStageQuit")
}
