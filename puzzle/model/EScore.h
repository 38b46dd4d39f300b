#pragma once

#include <cstdint>

namespace game
{
struct EScore
{
    static constexpr int BLOCK_NORMAL = 100;
    static constexpr int REMAIN_TURN = 2000;
    // A turn that was left at the clear: for the stars, and when bonus time is skipped.
    static constexpr int SAVED_TURN = 2500;
    static constexpr int MISSION_OBJECT = 500;
    static constexpr int BLOCK_SPECIAL_COMMON = 500;
    static constexpr int BLOCK_SPECIAL_22 = 1000;
    static constexpr int BLOCK_SPECIAL_4L = 1500;
    static constexpr int BLOCK_SPECIAL_5TL = 2000;
    static constexpr int BLOCK_SPECIAL_5L = 3000;

    // The score of a block that is removed. All special blocks count alike, so `typeValue` has no say.
    static int ToScore(uint8_t type, uint8_t typeValue);

    // ---- Given by the interface, not used by the game
    // The score of two special blocks that are swapped with each other.
    static int ToCombineScore(uint8_t typeValue);
};
}
