/*
 * Makes the prefabs list a field that templates can fill.
 */
#include "assets/objects/PrefabHolder.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(PrefabHolder, prefabs)
}
