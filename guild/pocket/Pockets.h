#pragma once

#include "platform/draw/pictures/Sprite.h"
#include "server/statics/shop/Payment.h"
#include "server/statics/shop/Pocket.h"

// The bags of coins that members share with their guild.
namespace game::Pockets
{
using Pocket = ServerStatics::RowPtr<ServerStatics::Pocket>;

Pocket Of(const ServerStatics::Payment& product); // None for a product that isn't a pocket.
int CoinsIn(const ServerStatics::Pocket& pocket);
int Owned(const ServerStatics::Pocket& pocket); // How many the player has.
platform::Sprite PictureOf(const ServerStatics::Pocket& pocket);
}
