#pragma once

namespace game
{
struct Options;

// Plays stages by itself and prints how they went: every move of a single game, else a line for each
// stage, or the log of the testers' harness.
void AutoPlay(const Options& options);
}
