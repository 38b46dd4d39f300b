/*
 * Registers a cell that names no fields or handlers itself.
 */
#include "lobby/shop/cells/ShopDayPackageItemCell.h"

#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(ShopDayPackageItemCell)
}
