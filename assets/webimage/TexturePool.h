#pragma once

#include "platform/draw/pictures/Texture.h"

#include <string>
#include <unordered_map>

namespace game
{
// The web pictures in memory, one texture for each address, with the number of its holders.
class TexturePool
{
public:
    explicit TexturePool(int capacity = 0) : _memoryCacheCapacity(capacity) {}

    // Adds a texture without a holder. An address that has a texture keeps it.
    void RegistTextureToPool(const std::string& url, platform::Texture texture);
    // Counts one holder more. None if it isn't there, or was destroyed by somebody else.
    platform::Texture GetTextureFromPool(const std::string& url);
    // Counts one holder less. False if it isn't there.
    bool Uncount(const std::string& url);
    // The same, and a pool above its capacity then destroys all that nobody holds.
    bool Release(const std::string& url);
    void DestroyTextureAll();

    int Count() const { return static_cast<int>(_memoryCachePool.size()); }
    int Holders(const std::string& url) const;

private:
    struct Entry
    {
        platform::Texture texture;
        int holders = 0;
    };

    void CheckCachePool();

    int _memoryCacheCapacity;
    std::unordered_map<std::string, Entry> _memoryCachePool;
};
}
