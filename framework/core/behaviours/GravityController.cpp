/*
 * Lists the template fields of GravityController, which has none.
 */
#include "framework/core/behaviours/GravityController.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(GravityController)
}
