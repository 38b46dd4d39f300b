#pragma once

#include <filesystem>

namespace music
{
// The seconds of a tune's whole bars. The tune keeps one tempo and one metre.
double LoopLength(const std::filesystem::path& midi);

// Takes the volume of a channel out of the tracks that play nothing on it. abc2midi repeats that of the
// melody in the tracks of its chords and drums, where it comes early or late, and would count.
void DropStrayVolumes(const std::filesystem::path& midi);
}
