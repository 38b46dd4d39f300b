#pragma once

#include "Props.h"

#include <functional>

namespace film
{
// An Ogg file of Theora pictures. `shoot` is asked for each frame once, by several threads.
// `sound` is an Ogg Vorbis file to go with them, or empty.
std::string MakeReel(const Script& script, const std::function<Props::Pixels(int frame)>& shoot,
                     std::string_view sound);
}
