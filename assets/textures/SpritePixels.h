#pragma once

#include "platform/draw/pictures/Image.h"
#include "platform/draw/pictures/Sprite.h"

namespace game
{
// The sprite's whole frame, with the empty edges that its atlas has cut away. Kept until the world
// ends, because an atlas has to decode a page for it: for the few sprites that are worked on.
const platform::Image& PixelsOf(const platform::Sprite& sprite);
}
