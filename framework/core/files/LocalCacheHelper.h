#pragma once

#include "framework/core/files/FileMapStore.h"
#include "framework/core/files/UserConfig.h"

#include <string_view>

// The game's own locked key-value file: what must survive an interrupted stage clear. Readers load
// it before each read, so the file is what counts, unless the disk hasn't taken the latest change. Each
// player has values of his own, as in UserConfig.
namespace game::LocalCacheHelper
{
FileMapStore& Store();

bool LoadDataFromFile(); // False if there is nothing, in the file or in memory.

template <class T>
bool TryGetValue(std::string_view key, T& value)
{
    const auto found =
        Store().HasMap() ? Store().Map().Find<T>(UserConfig::Instance().NamesOf(key)) : std::nullopt;
    value = found.value_or(T{});
    return found.has_value();
}
template <class T>
T GetKey(std::string_view key)
{
    T value;
    TryGetValue(key, value);
    return value;
}
template <class T>
void SetKey(std::string_view key, const T& value)
{
    if (!Store().HasMap())
        LoadDataFromFile(); // Else the other keys of the file would be lost.
    Store().Map().Set(UserConfig::Instance().NamesOf(key).front(), value);
    Store().Save();
}
template <class T>
void RemoveKey(std::string_view key)
{
    if (!Store().HasMap())
        return;
    for (const std::string& name : UserConfig::Instance().NamesOf(key))
        Store().Map().Remove<T>(name);
    Store().Save();
}
}
