#pragma once

#include "Pixels.h"

#include <functional>
#include <string>
#include <string_view>

namespace film
{
struct ReelFormat
{
    int width; // pixels
    int height;
    int rate; // frames a second
    int frames;
    int quality = 52; // Of 63.
};

// An Ogg file of Theora pictures. `shoot` is asked for each frame once, by several threads.
// `sound` is an Ogg Vorbis file to go with them, or empty.
std::string MakeReel(const ReelFormat& format, const std::function<Pixels(int frame)>& shoot,
                     std::string_view sound);
}
