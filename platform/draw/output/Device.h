#pragma once

#include <cstdint>

struct SDL_Renderer;
struct SDL_Texture;

namespace platform
{
// The graphics device of the open window. Textures live on it and are brought there again when
// another window opens.
class Device
{
public:
    static SDL_Renderer* Current(); // Null without a window.
    static uint32_t Number();       // Each device has another number.
    static void Use(SDL_Renderer* device);

    // Destroys a texture of this device before the next drawing: the running one may need it.
    static void Discard(SDL_Texture* texture);
    static void FreeDiscarded();

    // Whether drawing waits for a picture that isn't there yet, and for many new letters. Frames of the game
    // don't: they leave them out, and they appear a few frames later. Photographs do, and are whole.
    static bool AwaitsPictures();
    static void SetAwaitsPictures(bool awaits);

    // What the pixels of its textures take.
    static int64_t TextureBytes();
    static int64_t BytesOf(SDL_Texture* texture);
    static void CountTexture(SDL_Texture* texture); // Counts a new texture until it is freed.
};
}
