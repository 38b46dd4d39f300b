#pragma once

#include "platform/draw/output/Device.h"

#include <SDL.h>

// Called between frames that are measured. Otherwise pictures pile up, and the frame that next loads a
// texture waits for them all.
inline void AwaitDriver()
{
    const SDL_Rect corner{0, 0, 1, 1};
    uint32_t pixel = 0;
    SDL_RenderReadPixels(platform::Device::Current(), &corner, SDL_PIXELFORMAT_RGBA32, &pixel, sizeof pixel);
}
