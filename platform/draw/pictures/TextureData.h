#pragma once

#include "platform/draw/output/Device.h"
#include "platform/draw/pictures/Image.h"
#include "platform/draw/pictures/Texture.h"

namespace platform
{
// What the copies of a texture share.
struct Texture::Data
{
    int width = 0;
    int height = 0;
    Image pixels; // empty for those with a source and for targets
    Source source;
    bool isTarget = false;
    bool isAlive = true;
    SDL_Texture* texture = nullptr;
    uint32_t device = 0; // that the texture is on

    bool IsOnDevice() const { return texture && device == Device::Number(); }
    void LeaveDevice()
    {
        if (IsOnDevice())
            Device::Discard(texture);
        texture = nullptr;
        device = 0;
    }
    Image Fetch() const { return source ? source() : pixels; }

    ~Data() { LeaveDevice(); }
};
}
