#pragma once

namespace game
{
// The players left are told, with some time for all, whenever their number reaches or passes a multiple of
// five below that limit. Not if the count began on one, and not once the match is decided.
inline bool IsRemainFive(int before, int now, int limit)
{
    constexpr int STEP = 5;
    const int next = before - before % STEP;
    return now > 1 && next >= STEP && next != before && now <= next && next < limit;
}
}
