#pragma once

#include "platform/time/Task.h"

#include <string>

// The films of the content server. Each is downloaded once, and then stays on the device.
namespace game::FilmShelf
{
// The film's file on the device; empty if it can't be had now.
platform::Task<std::string> Fetch(std::string url);
// A film that can't be played is downloaded anew the next time.
void Discard(const std::string& file);
}
