#pragma once

#include "framework/core/files/FileMapStore.h"

#include <string>
#include <string_view>
#include <vector>

namespace game
{
// The player's settings and small remembered facts on this device, in one locked file. A value is
// found only under the type with which it was set.
//
// Each player has facts of his own; the few settings that Reset knows are those of whoever plays.
class UserConfig
{
public:
    static UserConfig& Instance();

    UserConfig();
    void Init(); // A missing or damaged file gives the defaults.
    // Back to the default settings for the player who is logged in. Facts stay.
    void Reset();

    template <class T>
    T GetKey(std::string_view key)
    {
        return IsReady() ? _config.Map().Find<T>(NamesOf(key)).value_or(T{}) : T{};
    }
    template <class T>
    bool TryGetValue(std::string_view key, T& value)
    {
        const auto found = _config.HasMap() ? _config.Map().Find<T>(NamesOf(key)) : std::nullopt;
        value = found.value_or(T{});
        return found.has_value();
    }
    template <class T>
    void SetKey(std::string_view key, const T& value)
    {
        if (!IsReady())
            return;
        _config.Map().Set(NamesOf(key).front(), value);
        _config.Save();
    }
    template <class T>
    void RemoveKey(std::string_view key)
    {
        if (!IsReady())
            return;
        for (const std::string& name : NamesOf(key))
            _config.Map().Remove<T>(name);
        _config.Save();
    }
    void Clear();

    // The file itself, for a fact about a player who may have left. Its key has to name him.
    FileMapStore& Store() { return _config; }
    // The names under which the present player's value is stored, in the game's other files too. The newest
    // comes first.
    std::vector<std::string> NamesOf(std::string_view key) const;

private:
    bool IsReady() const; // Logs a warning if it isn't.

    FileMapStore _config;
};
}
