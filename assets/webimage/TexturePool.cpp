/*
 * Keeps textures by address and counts who holds them. Fetching a texture adds a holder, and
 * giving it back removes one. Unheld textures stay for reuse until a Release finds the pool above
 * its capacity.
 */
#include "assets/webimage/TexturePool.h"

namespace game
{
void TexturePool::RegistTextureToPool(const std::string& url, platform::Texture texture)
{
    // The lookup creates a missing entry. One whose texture has been destroyed is replaced as a
    // whole, so its count starts at 0 again.
    if (Entry& entry = _memoryCachePool[url]; !entry.texture)
        entry = {std::move(texture)};
}

platform::Texture TexturePool::GetTextureFromPool(const std::string& url)
{
    const auto found = _memoryCachePool.find(url);
    if (found == _memoryCachePool.end())
        return {};
    if (!found->second.texture)
    {
        _memoryCachePool.erase(found);
        return {};
    }
    ++found->second.holders;
    return found->second.texture;
}

bool TexturePool::Uncount(const std::string& url)
{
    const auto found = _memoryCachePool.find(url);
    if (found == _memoryCachePool.end())
        return false;
    // Never below 0, or a surplus return would swallow a later holder.
    found->second.holders = std::max(found->second.holders - 1, 0);
    return true;
}

bool TexturePool::Release(const std::string& url)
{
    if (!Uncount(url))
        return false;
    CheckCachePool();
    return true;
}

void TexturePool::CheckCachePool()
{
    // With a capacity of 2, a third entry triggers the sweep. If all three are held, all stay.
    if (Count() <= _memoryCacheCapacity)
        return;
    for (auto& [url, entry] : _memoryCachePool)
    {
        if (entry.holders == 0)
            entry.texture.Destroy();
    }
    std::erase_if(_memoryCachePool, [](const auto& pooled) { return pooled.second.holders == 0; });
}

void TexturePool::DestroyTextureAll()
{
    for (auto& [url, entry] : _memoryCachePool)
        entry.texture.Destroy();
    _memoryCachePool.clear();
}

int TexturePool::Holders(const std::string& url) const
{
    const auto found = _memoryCachePool.find(url);
    return found == _memoryCachePool.end() ? 0 : found->second.holders;
}
}
