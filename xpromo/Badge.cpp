/*
 * Applies the scene template's FIELDS macro to Badge, which declares none itself.
 */
#include "xpromo/Badge.h"

#include "platform/scene/template/Fields.h"

namespace game::CrossPromotion
{
FIELDS(Badge)
}
