#pragma once

#include "platform/time/Task.h"

#include <string>

// The films of the content server. Each is downloaded once, and then stays on the device.
namespace game::FilmShelf
{
// Its file on the device; empty if it can't be had now.
platform::Task<std::string> Fetch(std::string url);
// One that can't be played is downloaded anew the next time.
void Discard(const std::string& file);
}
