/*
 * Use swaps the current device and raises the number, even for null, so holders can notice a
 * change.
 */
#include "platform/draw/Device.h"

namespace platform
{
namespace
{
SDL_Renderer* current = nullptr;
uint32_t number = 0;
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
    current = device;
    ++number;
}
}
