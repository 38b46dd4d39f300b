#pragma once

#include "Props.h"

namespace film
{
// One frame of the film, on black. Any number of threads may shoot at once.
Pixels Shoot(const Script& script, const Props& props, int frame);

// Frames from all through the film, side by side in a PNG file.
void WriteSheet(const Script& script, const Props& props, const std::filesystem::path& file);
}
