#pragma once

#include "lobby/shop/cells/ShopItemCell.h"

namespace game
{
// A package of the day. It has no look of its own yet: such products show as coins.
// Given by the interface, not used by the game.
class ShopDayPackageItemCell final : public ShopItemCell
{
};
}
