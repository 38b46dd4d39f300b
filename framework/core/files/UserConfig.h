#pragma once

#include "framework/core/files/FileMapStore.h"
#include "framework/core/files/Setting.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// The player's settings and small remembered facts on this device, in one locked file. A value is
// found only under the type with which it was set.
class UserConfig
{
public:
    // Reset gives these their defaults, so that another player doesn't begin with them.
    static constexpr Setting<bool> MUSIC{"BGM", true, Owner::DEVICE};
    static constexpr Setting<bool> EFFECTS{"SFX", true, Owner::DEVICE};
    static constexpr Setting<bool> HAS_SEEN_INTRO{"INTRO", false, Owner::DEVICE};
    static constexpr Setting<std::string> LANGUAGE{"LANGUAGE", "", Owner::DEVICE};
    // Whose settings they are: the id of who was logged in at the latest Reset.
    static constexpr Setting<std::string> USER_ID{"USER_ID", "", Owner::DEVICE};

    static UserConfig& Instance();

    UserConfig();
    void Init(); // A missing or damaged file gives the defaults.
    // Back to the default settings for the player who is logged in. What is each player's own stays.
    void Reset();

    template <class T>
    T GetKey(const Setting<T>& setting)
    {
        return IsReady() ? Find(setting).value_or(T(setting.byDefault)) : T{};
    }
    // None unless it was set.
    template <class T>
    std::optional<T> Find(const Setting<T>& setting) const
    {
        return _config.HasMap() ? _config.Map().Find<T>(NamesOf(setting)) : std::nullopt;
    }
    template <class T>
    bool TryGetValue(const Setting<T>& setting, T& value)
    {
        const std::optional<T> found = Find(setting);
        value = found.value_or(T(setting.byDefault));
        return found.has_value();
    }
    template <class T>
    void SetKey(const Setting<T>& setting, const std::type_identity_t<T>& value)
    {
        if (!IsReady())
            return;
        _config.Map().Set(NamesOf(setting).front(), value);
        _config.Save();
    }
    template <class T>
    void RemoveKey(const Setting<T>& setting)
    {
        if (!IsReady())
            return;
        for (const std::string& name : NamesOf(setting))
            _config.Map().Remove<T>(name);
        _config.Save();
    }

    // The file itself, for a fact about a player who may have left. Its key has to name him.
    FileMapStore& Store() { return _config; }
    // The names under which the present player's value is stored, in the game's other files too. The newest
    // comes first.
    std::vector<std::string> NamesOf(std::string_view key) const;

    // ---- Given by the interface, not used by the game
    void Clear();

private:
    template <class T>
    std::vector<std::string> NamesOf(const Setting<T>& setting) const
    {
        return setting.owner == Owner::DEVICE ? std::vector{std::string(setting.key)} : NamesOf(setting.key);
    }
    bool IsReady() const; // Logs a warning if it isn't.

    FileMapStore _config;
};
}
