/*
 * Grades the seconds left into DANGER, STRUGGLE or NORMAL; the other values don't come from the
 * clock.
 */
#pragma once

#include "versus/match/rules/BlitzConfig.h"

#include <cstdint>

namespace game
{
// How urgent things are for a player.
enum class EnemyStatus : uint8_t
{
    NONE,
    TOP3,
    NORMAL,
    STRUGGLE,
    DANGER,
    GAMEOVER,
};

constexpr EnemyStatus StatusAt(int secondsLeft)
{
    // The most urgent limit is tested first, and a time equal to a limit belongs to the calmer
    // side.
    if (secondsLeft < BlitzConfig::ROYAL_DANGER_TIME)
        return EnemyStatus::DANGER;
    return secondsLeft < BlitzConfig::ROYAL_STRUGGLE_TIME ? EnemyStatus::STRUGGLE : EnemyStatus::NORMAL;
}
}
