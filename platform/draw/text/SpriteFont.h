#pragma once

#include "platform/draw/pictures/Sprite.h"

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
    float blank = 10; // The width of a character without sprite.

    // None for a blank.
    Sprite Of(char32_t character) const;
    float Advance(char32_t character) const;
    // Takes the sprites that are named prefix + character, as "score_7"; the first of a name counts.
    static SpriteFont Make(std::span<const Sprite> sprites, std::string_view prefix);
};
}
