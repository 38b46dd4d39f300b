/*
 * Finds sprites and makes objects for the puzzle by bare name. Sprites come from a cache that the
 * constructor fills from two atlases. Objects come from the bundle's prefabs if one is loaded, and
 * otherwise from the template files under Prefab/InGame, which are listed once needed.
 * InGameTemplates passes requests made through InGameAssetsPort on to the same Instantiate.
 */
#include "puzzle/view/IGAssetBundleManager.h"

#include "assets/objects/InGameAssetsPort.h"
#include "assets/web/WebRequestHelper.h"
#include "framework/core/text/QELCommon.h"
#include "platform/data/Format.h"
#include "platform/data/Paths.h"
#include "platform/device/Log.h"
#include "platform/draw/pictures/Atlas.h"
#include "platform/scene/Global.h"
#include "platform/scene/template/Prefab.h"
#include "platform/scene/template/Template.h"
#include "platform/time/Task.h"

#include <filesystem>

namespace game
{
namespace
{
constexpr const char* OBJECT_ATLAS = "SpriteAtlas/IGObjectSpriteAtlas";
constexpr const char* BOT_ATLAS = "SpriteAtlas/ProfileBot";

std::map<std::string, std::string, std::less<>> ListTemplates()
{
    std::map<std::string, std::string, std::less<>> paths;
    const std::filesystem::path resources = platform::Paths::Resources();
    for (const auto& file : std::filesystem::recursive_directory_iterator(resources / "Prefab/InGame"))
    {
        // The key is the bare file name and the value a path without its ending:
        // Prefab/InGame/Sub/Box.xml is stored as Box with Prefab/InGame/Sub/Box. Subfolders don't
        // enter the key, so of two files with one name emplace keeps whichever is listed first.
        if (file.path().extension() == ".xml")
            paths.emplace(file.path().stem(), file.path().lexically_relative(resources).replace_extension());
    }
    return paths;
}

platform::Task<> PreloadAtlases(std::function<void()> done)
{
    // One picture set is awaited after another, so done runs only after the fifth.
    for (const char* path : {OBJECT_ATLAS, BOT_ATLAS, "Effects", "UI", "Images/RewardIcon"})
        co_await platform::Atlas::Preload(path);
    if (done)
        done();
}

class InGameTemplates final : public InGameAssetsPort
{
public:
    platform::Object* Instantiate(std::string_view name) override
    {
        return IGAssetBundleManager::it().Instantiate(name);
    }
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
        // An atlas that fails to load is passed over, and its sprites are then unknown to
        // FindSprite.
        if (const platform::Atlas* atlas = platform::Atlas::Load(path))
            SetSpriteAtlas(*atlas);
    }
}

// ---- Sprites

void IGAssetBundleManager::Initialize(const std::function<void()>& callback) const
{
    PreloadAtlases(callback);
}

platform::Sprite IGAssetBundleManager::GetSprite(std::string_view name) const
{
    platform::Sprite sprite = FindSprite(name);
    if (!sprite && !name.empty())
        platform::Log::Warning("no sprite " + std::string(name));
    return sprite;
}

platform::Sprite IGAssetBundleManager::FindSprite(std::string_view name) const
{
    const auto found = _spriteCache.find(name);
    return found == _spriteCache.end() ? platform::Sprite() : found->second;
}

void IGAssetBundleManager::SetSpriteAtlas(const platform::Atlas& atlas)
{
    for (const platform::Sprite& sprite : atlas.Sprites())
    {
        std::string name = sprite.Name();
        if (name.ends_with(platform::CLONE_SUFFIX))
            name.resize(name.size() - platform::CLONE_SUFFIX.size());
        // emplace changes nothing when the name is taken, so looks already using the first sprite
        // and later lookups agree.
        if (!_spriteCache.emplace(name, sprite).second)
            platform::Log::Error("같은 이름의 리소스가 있습니다. " + name);
    }
}

// ---- The bundle

platform::Routine IGAssetBundleManager::Co_LoadAssetBundle(std::function<void()> callback)
{
    constexpr int TIMEOUT_MS = 10'000;
    const std::string url = platform::Format("{0}/IGResources/{1}/ingame", QELCommon::streamingAssetPath(),
                                             QELCommon::AssetBundleOSKey);
    // Without data the bundle stays as it was, and the callback below still runs.
    if (const auto file = co_await WebRequestHelper::GetPackagedData(url, TIMEOUT_MS))
        _assetBundle = platform::Bundle::Of(platform::Zip::Unpack(file->text));
    if (callback)
        callback();
}

platform::Sprite IGAssetBundleManager::GetSpriteSubAsset(std::string_view assetName,
                                                         std::string_view name) const
{
    const auto atlas = Find<std::shared_ptr<const platform::Atlas>>(assetName);
    const platform::Sprite sprite = atlas ? atlas->Find(name) : platform::Sprite();
    if (!sprite)
        LogMissing(name);
    return sprite;
}

platform::Object* IGAssetBundleManager::Instantiate(std::string_view name)
{
    // The bundle is asked first, so its prefab hides a template of the same name.
    if (const auto prefab = Find<platform::Prefab>(name))
        return &prefab.Instantiate();
    // Later calls reuse the list, so files added to the folder afterwards aren't found.
    if (_templatePaths.empty())
        _templatePaths = ListTemplates();
    if (const auto found = _templatePaths.find(name); found != _templatePaths.end())
        return &platform::Instantiate(found->second);
    LogMissing(name);
    return nullptr;
}

void IGAssetBundleManager::LogMissing(std::string_view name)
{
    platform::Log::Error("인게임 에셋번들내에서 " + std::string(name) + " 을 찾을수 없습니다!");
}
}
