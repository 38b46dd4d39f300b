#pragma once

#include <cstdint>

namespace game
{
// How far a game against others has come, in this order.
enum class EGameState : uint8_t
{
    NONE,
    CREATE,
    READY,
    LOADING,
    LOADING_WAIT,
    COUNTDOWN,
    PLAYING,
    PAUSE,
    Finish,
};
}
