/*
 * Gives tests sprites that they can tell apart by name, without an image to load.
 */
#pragma once

#include "platform/draw/pictures/Sprite.h"

#include <string>

// A sprite without a picture.
inline platform::Sprite MakeSprite(std::string name, platform::Vec2 size = {10, 20})
{
    platform::SpriteData data;
    data.name = std::move(name);
    data.size = size;
    return platform::Sprite(std::move(data));
}
