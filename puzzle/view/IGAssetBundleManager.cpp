#include "puzzle/view/IGAssetBundleManager.h"

#include "platform/device/Log.h"
#include "platform/draw/Atlas.h"

namespace game
{
namespace
{
constexpr const char* OBJECT_ATLAS = "SpriteAtlas/IGObjectSpriteAtlas";
constexpr const char* BOT_ATLAS = "SpriteAtlas/ProfileBot";
}

IGAssetBundleManager& IGAssetBundleManager::it()
{
    static IGAssetBundleManager instance;
    return instance;
}

IGAssetBundleManager::IGAssetBundleManager()
{
    for (const char* path : {OBJECT_ATLAS, BOT_ATLAS})
    {
        if (const platform::Atlas* atlas = platform::Atlas::Load(path))
            SetSpriteAtlas(*atlas);
    }
}

void IGAssetBundleManager::Initialize(const std::function<void()>& callback) const
{
    for (const char* path : {OBJECT_ATLAS, BOT_ATLAS, "Effects"})
        platform::Atlas::Load(path)->Preload();
    if (callback)
        callback();
}

platform::Sprite IGAssetBundleManager::GetSprite(std::string_view name) const
{
    const auto found = _spriteCache.find(name);
    return found == _spriteCache.end() ? platform::Sprite() : found->second;
}

void IGAssetBundleManager::SetSpriteAtlas(const platform::Atlas& atlas)
{
    for (const platform::Sprite& sprite : atlas.Sprites())
    {
        if (!_spriteCache.emplace(sprite.Name(), sprite).second)
            platform::Log::Error("같은 이름의 리소스가 있습니다. " + sprite.Name());
    }
}
}
