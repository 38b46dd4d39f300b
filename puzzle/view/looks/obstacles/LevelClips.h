#pragma once

#include "puzzle/view/ETileObjectAnimation.h"

#include <array>
#include <cstdint>

namespace game
{
class IGBaseAnimationObject;

// The clips of an obstacle that takes up to three hits. Its level is the number of hits left; a hit is
// drawn before it counts, and so leads from its own level to the one below.
struct LevelClips
{
    struct Level
    {
        std::string_view idle;
        std::string_view hit;
        std::string_view touch;
    };
    std::array<Level, 3> levels;

    // Plays what the level has for IDLE, REMOVE or TOUCH. False when there is no such level.
    bool Play(IGBaseAnimationObject& look, uint8_t drawType, int level) const;
};

// Boxes of cardboard and of stone name their clips alike.
inline constexpr LevelClips BOX_CLIPS{{{
    {ETileObjectAnimation::OB_BOX_IDLE1, ETileObjectAnimation::OB_BOX_HIT1,
     ETileObjectAnimation::OB_BOX_TOUCH1},
    {ETileObjectAnimation::OB_BOX_IDLE2, ETileObjectAnimation::OB_BOX_HIT2,
     ETileObjectAnimation::OB_BOX_TOUCH2},
    {ETileObjectAnimation::OB_BOX_IDLE3, ETileObjectAnimation::OB_BOX_HIT3,
     ETileObjectAnimation::OB_BOX_TOUCH3},
}}};
}
