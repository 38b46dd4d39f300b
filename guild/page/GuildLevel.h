#pragma once

namespace platform
{
class Label;
}

namespace game
{
class Gauge;

// The way of the player's guild to its next level: "1,200 / 3,000" and how much of it is done.
void ShowGuildExp(Gauge& gauge, platform::Label& label);
}
