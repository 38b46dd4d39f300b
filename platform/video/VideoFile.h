#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace platform
{
// An Ogg file with Theora pictures and perhaps Vorbis sound, taken apart but not yet decoded.
struct VideoFile
{
    std::vector<std::string> headers;
    std::vector<std::string> frames; // An empty one repeats the one before.
    std::string sound;               // An Ogg file of its own. Empty for a silent film.

    // Throws if there are no pictures in it. Of a file that breaks off, it has what came before.
    static VideoFile Read(std::string_view bytes);
};
}
