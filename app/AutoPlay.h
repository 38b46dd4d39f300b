#pragma once

namespace game
{
struct Options;

// Plays stages by itself and prints how they went: a line for each game, or for each stage when it
// plays many.
void AutoPlay(const Options& options);
}
