#pragma once

#include "platform/draw/output/Device.h"
#include "platform/draw/pictures/Image.h"
#include "platform/draw/pictures/Texture.h"

namespace platform
{
// The device blends colours that are multiplied by alpha: smooth edges stay free of dark rims, and
// normal and additive pictures share a batch.
Image Multiplied(Image image);

// What the copies of a texture share.
struct Texture::Data
{
    using TakeRows = std::function<void(int top, Image rows)>;

    int width = 0;
    int height = 0;
    Image pixels; // empty for those with a source and for targets
    Source source;
    std::function<void(const TakeRows&)> sourceInBands; // if there is one, it spares a copy of the whole
    bool isTarget = false;
    bool isAlive = true;
    SDL_Texture* texture = nullptr;
    uint32_t device = 0; // that the texture is on

    bool IsOnDevice() const { return texture && device == Device::Number(); }
    // There is a device, and it has not been offered this picture yet.
    bool IsDue() const { return isAlive && Device::Current() && device != Device::Number(); }
    bool EnterDevice(); // still empty; false if it finds no place
    void Upload(int left, int top, const Image& multiplied) const;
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
