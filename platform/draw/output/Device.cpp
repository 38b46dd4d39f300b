#include "platform/draw/output/Device.h"

#include <SDL.h>

namespace platform
{
namespace
{
SDL_Renderer* current = nullptr;
uint32_t number = 0;

// Never destroyed: textures may end at the very end of the program.
std::vector<SDL_Texture*>& Discarded()
{
    static auto* textures = new std::vector<SDL_Texture*>;
    return *textures;
}
}

SDL_Renderer* Device::Current()
{
    return current;
}

uint32_t Device::Number()
{
    return number;
}

void Device::Use(SDL_Renderer* device)
{
    FreeDiscarded();
    current = device;
    ++number;
}

void Device::Discard(SDL_Texture* texture)
{
    Discarded().push_back(texture);
}

void Device::FreeDiscarded()
{
    for (SDL_Texture* texture : Discarded())
        SDL_DestroyTexture(texture);
    Discarded().clear();
}
}
