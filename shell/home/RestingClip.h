#pragma once

#include <string>

namespace game
{
// How a figure on the home page rests next: "idle1" in so many cases of a hundred, else "idle2". The server's
// second decides, so that the game's own chance isn't touched.
std::string DrawRestingClip(int usualPercent);
}
