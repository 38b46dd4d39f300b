#pragma once

#include <optional>

namespace game
{
// Players left are told, with some time for all, whenever their number reaches or passes a multiple of five:
// that multiple. None if it hasn't, or if the count began on one.
inline std::optional<int> RemainFive(int before, int now)
{
    constexpr int STEP = 5;
    const int next = before - before % STEP;
    return next >= STEP && next != before && now <= next ? std::optional(next) : std::nullopt;
}
}
