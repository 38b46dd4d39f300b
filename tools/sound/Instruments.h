#pragma once

#include <string>
#include <vector>

namespace sound
{
// The sampled instruments for music and effects.
constexpr const char* INSTRUMENTS = "/usr/share/sounds/sf3/FluidR3Mono_GM.sf3";

bool IsInstrument(const std::string& name);

// A note that is held for so many seconds and then rings out. Its loudest point is 1.
std::vector<float> PlayNote(const std::string& instrument, double hertz, double seconds);
}
