#pragma once

#include "platform/bundle/Bundle.h"
#include "platform/draw/pictures/Sprite.h"
#include "platform/scene/Object.h"
#include "platform/time/Routine.h"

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
// What the puzzle shows, by bare name: the sprites of the board and of the bots' portraits, its
// templates, and the assets of its bundle. The game needs no such bundle, and start-up loads none.
class IGAssetBundleManager
{
public:
    static IGAssetBundleManager& it();
    IGAssetBundleManager();

    // ---- Sprites
    // Readies the pictures of the board, its effects and the HUD, so that none is read from disk in play.
    void Initialize(const std::function<void()>& callback = {}) const;
    // None for an unknown name, of which GetSprite warns unless it is empty.
    platform::Sprite GetSprite(std::string_view name) const;
    platform::Sprite FindSprite(std::string_view name) const;
    // Of two sprites with one name the first stays. A copy goes by the name of its original.
    void SetSpriteAtlas(const platform::Atlas& atlas);

    // A new object from the bundle's template of that name, else from the program's.
    platform::Object* Instantiate(std::string_view name);

    // ---- Given by the interface, not used by the game
    // Reads it from the files that come with the program. Calls back also when it isn't there.
    platform::Routine Co_LoadAssetBundle(std::function<void()> callback);
    // Unloads it, with all that was taken from it. The sprites of GetSprite stay.
    void Dispose() { _assetBundle.reset(); }

    // What the bundle lacks gives none, and an error in the log.
    template <class T>
    T GetObject(std::string_view name) const
    {
        const T found = Find<T>(name);
        if (!found)
            LogMissing(name);
        return found;
    }
    // Only atlases have assets inside them: each picture as a Sprite and as a Texture.
    template <class T>
    T GetObjectWithSubAssets(std::string_view assetName, std::string_view name) const
    {
        const platform::Sprite sprite = GetSpriteSubAsset(assetName, name);
        if constexpr (std::is_same_v<T, platform::Sprite>)
            return sprite;
        else
            return sprite ? GetObject<T>(name) : T{};
    }
    platform::Sprite GetSpriteSubAsset(std::string_view assetName, std::string_view name) const;

    template <class T>
    T* GetComponent(std::string_view name)
    {
        platform::Object* made = Instantiate(name);
        return made ? made->Get<T>() : nullptr;
    }

private:
    template <class T>
    T Find(std::string_view name) const
    {
        return _assetBundle ? _assetBundle->Load<T>(name) : T{};
    }
    static void LogMissing(std::string_view name);

    std::map<std::string, platform::Sprite, std::less<>> _spriteCache;
    std::map<std::string, std::string, std::less<>> _templatePaths; // Listed at the first need.
    std::shared_ptr<platform::Bundle> _assetBundle;
};
}
