#include "puzzle/view/IGAssetBundleManager.h"

#include "assets/objects/InGameAssetsPort.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/draw/Atlas.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Template.h"

#include <filesystem>

namespace game
{
namespace
{
constexpr const char* OBJECT_ATLAS = "SpriteAtlas/IGObjectSpriteAtlas";
constexpr const char* BOT_ATLAS = "SpriteAtlas/ProfileBot";

class InGameTemplates final : public InGameAssetsPort
{
public:
    InGameTemplates()
    {
        const std::filesystem::path resources = platform::Paths::Resources();
        for (const auto& file : std::filesystem::recursive_directory_iterator(resources / "Prefab/InGame"))
        {
            if (file.path().extension() == ".xml")
                _paths.emplace(file.path().stem(),
                               file.path().lexically_relative(resources).replace_extension());
        }
    }

    platform::Object* Instantiate(std::string_view name) override
    {
        if (const auto found = _paths.find(name); found != _paths.end())
            return &platform::Instantiate(found->second);
        platform::Log::Error("인게임 에셋번들내에서 " + std::string(name) + " 을 찾을수 없습니다!");
        return nullptr;
    }

private:
    std::map<std::string, std::string, std::less<>> _paths; // by bare name
};
}
ANSWERS(InGameAssetsPort, InGameTemplates)

IGAssetBundleManager& IGAssetBundleManager::it()
{
    static platform::Global<IGAssetBundleManager> instance;
    return *instance;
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
