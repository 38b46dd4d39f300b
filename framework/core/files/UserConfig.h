#pragma once

#include "framework/core/files/FileMapStore.h"

#include <string>
#include <string_view>

namespace game
{
// The player's settings and small remembered facts on this device, in one locked file. A value is
// found only under the type with which it was set.
class UserConfig
{
public:
    static UserConfig& Instance();

    UserConfig();
    void Init(); // a missing or damaged file gives the defaults
    // Back to the defaults for the player who is logged in; keys that have no default stay.
    void Reset();

    template <class T>
    T GetKey(std::string_view key)
    {
        return IsReady() ? _config.Map().Get<T>(key) : T{};
    }
    template <class T>
    bool TryGetValue(std::string_view key, T& value)
    {
        const bool found = _config.HasMap() && _config.Map().Has<T>(key);
        value = found ? _config.Map().Get<T>(key) : T{};
        return found;
    }
    template <class T>
    void SetKey(std::string_view key, const T& value)
    {
        if (!IsReady())
            return;
        _config.Map().Set(key, value);
        _config.Save();
    }
    template <class T>
    void RemoveKey(std::string_view key)
    {
        if (!IsReady())
            return;
        _config.Map().Remove<T>(key);
        _config.Save();
    }
    void Clear();

private:
    bool IsReady() const; // logs when it is not

    FileMapStore _config;
};
}
