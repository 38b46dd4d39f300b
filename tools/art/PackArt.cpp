// pack_art [--pictures] <target> <file.svg>…
// Renders the sprites of some drawings into one atlas: see tools/README.md for both formats.

#include "Atlas.h"

#include <algorithm>
#include <cstdio>
#include <exception>
#include <iterator>
#include <string_view>

int main(int count, char** arguments)
try
{
    std::vector<std::string_view> words(arguments + 1, arguments + count);
    const bool pictures = std::erase(words, "--pictures") > 0;
    if (words.size() < 2)
    {
        std::fputs("usage: pack_art [--pictures] <target> <file.svg>...\n", stderr);
        return 2;
    }
    std::vector<art::Sprite> sprites;
    for (size_t i = 1; i < words.size(); ++i)
    {
        std::vector<art::Sprite> more = art::ReadDrawing(words[i]);
        std::ranges::move(more, std::back_inserter(sprites));
    }
    art::WriteAtlas(sprites, words[0], pictures);
}
catch (const std::exception& error)
{
    std::fprintf(stderr, "pack_art: %s\n", error.what());
    return 1;
}
