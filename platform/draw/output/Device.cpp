/*
 * Keeps the renderer in use, a number that changes with it, and the bytes its textures take.
 * Textures given to Discard wait in a list until FreeDiscarded destroys them and takes them off
 * the count. Use empties that list before it switches renderers, so it must be called while the
 * old one still exists.
 */
#include "platform/draw/output/Device.h"

#include <SDL.h>

namespace platform
{
namespace
{
SDL_Renderer* currentDevice = nullptr;
uint32_t deviceNumber = 0;
int64_t textureBytes = 0;
bool awaitsPictures = true;

// Never destroyed: textures may end at the very end of the program.
std::vector<SDL_Texture*>& Discarded()
{
    static auto* textures = new std::vector<SDL_Texture*>;
    return *textures;
}
}

SDL_Renderer* Device::Current()
{
    return currentDevice;
}

uint32_t Device::Number()
{
    return deviceNumber;
}

void Device::Use(SDL_Renderer* device)
{
    FreeDiscarded();
    currentDevice = device;
    // Closing counts as well: the first window gets 1, its end makes it 2, the next window gets 3.
    ++deviceNumber;
    textureBytes = 0;
}

void Device::Discard(SDL_Texture* texture)
{
    Discarded().push_back(texture);
}

void Device::FreeDiscarded()
{
    for (SDL_Texture* texture : Discarded())
    {
        // The size has to be asked for while the texture still exists.
        textureBytes -= BytesOf(texture);
        SDL_DestroyTexture(texture);
    }
    Discarded().clear();
}

bool Device::AwaitsPictures()
{
    return awaitsPictures;
}

void Device::SetAwaitsPictures(bool awaits)
{
    awaitsPictures = awaits;
}

int64_t Device::TextureBytes()
{
    return textureBytes;
}

int64_t Device::BytesOf(SDL_Texture* texture)
{
    uint32_t format = 0;
    SDL_Point size{};
    SDL_QueryTexture(texture, &format, nullptr, &size.x, &size.y);
    const int64_t pixels = int64_t{size.x} * size.y;
    // IYUV has one full plane and two of a quarter each: 100x100 pixels take 15000 bytes.
    return format == SDL_PIXELFORMAT_IYUV ? pixels * 3 / 2 : pixels * SDL_BYTESPERPIXEL(format);
}

void Device::CountTexture(SDL_Texture* texture)
{
    textureBytes += BytesOf(texture);
}
}
