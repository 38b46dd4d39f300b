#include "framework/core/files/UserConfig.h"

#include "framework/core/bytes/MD5.h"
#include "framework/core/files/LocalCacheHelper.h"
#include "framework/core/ports/PlayerPort.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"

namespace game
{
constexpr int LOW_GRAPHICS_MEMORY_MB = 1024;

UserConfig& UserConfig::Instance()
{
    static platform::Global<UserConfig> instance;
    return *instance;
}

UserConfig::UserConfig() : _config(EncryptExtension::MD5("UserConfigSet") + ".dat", "user_config") {}

void UserConfig::Init()
{
    if (!_config.Load())
        Reset();
}

void UserConfig::Reset()
{
    if (!IsReady())
        return;
    FileMap& map = _config.Map();
    if (const std::string userId = PlayerPort::Current().UserId(); !userId.empty())
        map.Set("USER_ID", userId);
    for (const auto& [key, value] :
         {std::pair("BGM", true), {"SFX", true}, {"INTRO", false}, {"ALLOW_PROFILE_OPEN", true}})
        map.Set(key, value);
    map.Set("LANGUAGE", "");
    map.Set("LOW_MEMORY", platform::DeviceInfo::Current().graphicsMemoryMb < LOW_GRAPHICS_MEMORY_MB);
    _config.Save();

    // The map of the league belongs to the player before.
    if (LocalCacheHelper::LoadDataFromFile())
        LocalCacheHelper::RemoveKey<std::string>("TOP_LEAGUE_MAP_INFO");
}

void UserConfig::Clear()
{
    if (!IsReady())
        return;
    _config.Map().Clear();
    _config.Save();
}

bool UserConfig::IsReady() const
{
    if (!_config.HasMap())
        platform::Log::Error("Not initialized!");
    return _config.HasMap();
}
}
