#pragma once

#include <cstdint>

struct SDL_Renderer;

namespace platform
{
// The graphics device of the open window. Textures live on it and are brought there again when
// another window opens.
class Device
{
public:
    static SDL_Renderer* Current(); // none without a window
    static uint32_t Number();       // another for each device
    static void Use(SDL_Renderer* device);
};
}
