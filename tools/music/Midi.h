#pragma once

#include <filesystem>

namespace music
{
// The seconds of a tune's whole bars. The tune keeps one tempo and one metre.
double LoopLength(const std::filesystem::path& midi);
}
