#pragma once

#include "platform/draw/pictures/Image.h"

namespace game
{
enum class ImageFilterMode
{
    Nearest,
    Biliner,
    Average,
};

// Sizes are rounded, halves to the even number; empty if one is below 1. Each new pixel is taken
// around its lower left corner, so that averaging to the same size blurs a little.
platform::Image Resized(const platform::Image& source, ImageFilterMode mode, float width, float height);
}
