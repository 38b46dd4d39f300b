/*
 * Gives FIELDS no members, as the class declares none.
 */
#include "puzzle/hud/skills/IGTextFieldUI.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(IGTextFieldUI)
}
