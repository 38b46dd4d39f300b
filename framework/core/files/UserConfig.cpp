/*
 * Loads the settings file, fills it with defaults when loading fails, and works out under which
 * names the present player's values are stored. The templates of the header ask NamesOf for those
 * names before they touch the map. Values under a bare key, without a player's id, belong to one
 * player, whom Init records.
 */
#include "framework/core/files/UserConfig.h"

#include "framework/core/bytes/MD5.h"
#include "framework/core/ports/PlayerPort.h"
#include "platform/data/Format.h"
#include "platform/device/DeviceInfo.h"
#include "platform/device/Log.h"
#include "platform/scene/Global.h"

namespace game
{
namespace
{
constexpr int LOW_GRAPHICS_MEMORY_MB = 1024;
// Who played last when keys didn't name their player yet. All that is stored under such a key is his.
constexpr std::string_view OWNER_OF_NAMELESS = "OWNER_OF_NAMELESS_KEYS";
}

UserConfig& UserConfig::Instance()
{
    static platform::Global<UserConfig> instance;
    return *instance;
}

UserConfig::UserConfig() : _config(EncryptExtension::MD5("UserConfigSet") + ".dat", "user_config") {}

void UserConfig::Init()
{
    if (!_config.Load())
        return Reset();
    FileMap& map = _config.Map();
    // Recorded only while there is no owner yet. Reset puts a later player's id in USER_ID, and
    // without this entry the bare keys would then pass to him.
    if (map.Has<std::string>(USER_ID.key) && !map.Has<std::string>(OWNER_OF_NAMELESS))
        map.Set(OWNER_OF_NAMELESS, map.Get<std::string>(USER_ID.key));
}

void UserConfig::Reset()
{
    if (!IsReady())
        return;
    FileMap& map = _config.Map();
    if (const std::string userId = PlayerPort::Current().UserId(); !userId.empty())
        map.Set(USER_ID.key, userId);
    // All are written, for earlier versions of the game take what is missing as off.
    for (const Setting<bool>& setting : {MUSIC, EFFECTS, HAS_SEEN_INTRO})
        map.Set(setting.key, setting.byDefault);
    // The default is a string_view, but readers look for a std::string, and a value is found only
    // under its type.
    map.Set(LANGUAGE.key, std::string(LANGUAGE.byDefault));
    map.Set("ALLOW_PROFILE_OPEN", true);
    map.Set("LOW_MEMORY", platform::DeviceInfo::Current().graphicsMemoryMb < LOW_GRAPHICS_MEMORY_MB);
    _config.Save();
}

void UserConfig::Clear()
{
    if (!IsReady())
        return;
    _config.Map().Clear();
    _config.Save();
}

// For the key "FAIL_COUNT" and the player "42" this gives "FAIL_COUNT_42", then "FAIL_COUNT" if he
// owns the bare keys. SetKey writes to the first name alone, while RemoveKey goes through them
// all, so that an old value doesn't show up again. With nobody logged in, the bare key is the only
// name.
std::vector<std::string> UserConfig::NamesOf(std::string_view key) const
{
    const std::string userId = PlayerPort::Current().UserId();
    if (userId.empty())
        return {std::string(key)};
    std::vector<std::string> names{platform::Format("{0}_{1}", key, userId)};
    if (_config.HasMap() && _config.Map().Get<std::string>(OWNER_OF_NAMELESS) == userId)
        names.emplace_back(key);
    return names;
}

bool UserConfig::IsReady() const
{
    if (!_config.HasMap())
        platform::Log::Error("Not initialized!");
    return _config.HasMap();
}
}
