#pragma once

#include "platform/scene/Vec.h"

#include <optional>

// How a person reads the board of a stage.
namespace player::BoardSense
{
// A drag between two places of the screen; a tap where they are the same.
struct Move
{
    platform::Vec2 from;
    platform::Vec2 to;
};

enum class Aim
{
    WIN,
    LOSE, // by the moves that help least
};

bool IsShown();
bool AwaitsMove(); // it rests and takes touches
bool IsDecided();  // it is cleared, or the moves have run out
// None unless it awaits one.
std::optional<Move> Choose(Aim aim);
}
