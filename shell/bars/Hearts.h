#pragma once

#include <optional>
#include <string>

// The player's hearts, as his counter tells of them.
namespace game::Hearts
{
bool AreFull();
std::optional<int> EndlessSeconds(); // None while they are counted.
inline bool AreEndless()
{
    return EndlessSeconds().has_value();
}

std::string TimerText(int seconds); // "02:05"
void TellFull(float worldY);        // Shows a notice at that height.
}
