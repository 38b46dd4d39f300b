#pragma once

namespace game
{
// Starts the game as a phone does: with the title, which begins the start-up. There must be a world,
// and whatever stands in for the device must be set.
void Launch();
}
