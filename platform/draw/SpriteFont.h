#pragma once

#include "platform/draw/Sprite.h"

#include <span>
#include <string>
#include <string_view>
#include <unordered_map>

namespace platform
{
// Characters drawn as sprites. A character without a sprite leaves a blank.
struct SpriteFont
{
    std::unordered_map<char32_t, Sprite> sprites;
    float letterSpacing = 1;
    float blank = 10; // width of a character without sprite

    // Takes the sprites that are named prefix + character, as "score_7"; the first of a name counts.
    static SpriteFont Of(std::span<const Sprite> sprites, std::string_view prefix);
};
}
