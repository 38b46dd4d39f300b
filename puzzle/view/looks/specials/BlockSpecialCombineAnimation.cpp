/*
 * Lists both roots in FIELDS, beside the class they belong to.
 */
#include "puzzle/view/looks/specials/BlockSpecialCombineAnimation.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(BlockSpecialCombineAnimation, Root1, Root2)
}
