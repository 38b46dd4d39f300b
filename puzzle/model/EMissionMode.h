#pragma once

#include <cstdint>

namespace game
{
struct EMissionMode
{
    static constexpr uint8_t ARRIVE_GOAL = 0;
    static constexpr uint8_t COLLECT_MISSION_OBJECT = 1;
    static constexpr uint8_t TIME_ATTACK = 2;
};

// How the next board view takes the place of the current one.
struct EViewTransitionType
{
    static constexpr uint8_t REPLACE = 0;
    static constexpr uint8_t MERGE = 1;
};
}
