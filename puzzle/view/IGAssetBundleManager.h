#pragma once

#include "platform/draw/Sprite.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace platform
{
class Atlas;
}

namespace game
{
// The sprites of the board and of the bots' portraits by name, for whoever shows one of them.
class IGAssetBundleManager
{
public:
    static IGAssetBundleManager& it();
    IGAssetBundleManager();

    // Readies the pictures of the board and its effects, so that none is read from disk in play.
    void Initialize(const std::function<void()>& callback = {}) const;
    // None for an unknown name.
    platform::Sprite GetSprite(std::string_view name) const;
    // Of two sprites with one name the first stays.
    void SetSpriteAtlas(const platform::Atlas& atlas);

private:
    std::map<std::string, platform::Sprite, std::less<>> _spriteCache;
};
}
