#pragma once

#include "platform/device/Heap.h"
#include "platform/draw/output/Device.h"
#include "platform/draw/pictures/DeviceRows.h"
#include "platform/draw/pictures/Image.h"
#include "platform/draw/pictures/Texture.h"

namespace platform
{
// What the copies of a texture share.
struct Texture::Data
{
    // Pictures travel in bands of a few rows: fresh memory for a whole one costs more time than
    // unpacking it.
    struct Band
    {
        int top = 0;
        Image rows;
    };
    using TakeBand = std::function<void(Band)>;
    // Owns all that it needs, so any thread can run it.
    using Unpacking = std::function<void(const TakeBand&)>;

    struct Unpacked
    {
        std::vector<DeviceRows> bands;
        UsedMemory room; // Room for the texture, if its driver keeps that in the heap.
    };

    int width = 0;
    int height = 0;
    std::vector<Tile> tiles;
    Image pixels;                      // Empty for those with a source and for targets.
    std::function<Unpacking()> source; // Fetches pixels when they are needed, without keeping them.
    bool isTarget = false;
    bool isOpaque = false; // Opaque everywhere, and begins on an even row.
    bool isAlive = true;
    SDL_Texture* texture = nullptr;
    uint32_t device = 0;             // The device that the texture is on.
    bool isBlank = false;            // Has its room on the device, but no pixels yet.
    bool isComing = false;           // A preload is bringing it.
    std::vector<DeviceRows> waiting; // The rows that are still to be uploaded.

    bool IsOnDevice() const { return texture && device == Device::Number(); }
    // There is a device, and it has not been offered this picture yet.
    bool IsDue() const { return isAlive && Device::Current() && device != Device::Number(); }
    bool IsToPreload() const { return source && (isComing || IsDue()); }
    bool EnterDevice(); // False if it finds no place.
    void UploadWaiting(size_t mostBytes);
    void LeaveDevice();
    Image Fetch() const;
    static Unpacking Join(const std::vector<Tile>& tiles, int width, int height);
    size_t RoomInHeap() const;
    static Task<void> Preload(std::shared_ptr<Data> data);
    static Task<void> Bring(std::shared_ptr<Data> data);

    ~Data() { LeaveDevice(); }
};
}
