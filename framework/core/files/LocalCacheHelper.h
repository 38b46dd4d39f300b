#pragma once

#include "framework/core/files/FileMapStore.h"

#include <string_view>

// The game's own locked key-value file: what must survive an interrupted stage clear. Readers load
// it before each read, so the file is what counts.
namespace game::LocalCacheHelper
{
// {"star_cnt", "score", "stage"} as texts, from a stage's clear until the server has confirmed it.
inline constexpr std::string_view STAGE_CLEAR_INFO = "STAGE_CLEAR_INFO";

FileMapStore& Store();

bool LoadDataFromFile(); // false when there is nothing, in the file or in memory

template <class T>
T GetKey(std::string_view key)
{
    return Store().HasMap() ? Store().Map().Get<T>(key) : T{};
}
template <class T>
bool TryGetValue(std::string_view key, T& value)
{
    value = GetKey<T>(key);
    return Store().HasMap() && Store().Map().Has<T>(key);
}
template <class T>
void SetKey(std::string_view key, const T& value)
{
    if (!Store().HasMap())
        LoadDataFromFile(); // or the other keys of the file would be lost
    Store().Map().Set(key, value);
    Store().Save();
}
template <class T>
void RemoveKey(std::string_view key)
{
    if (!Store().HasMap())
        return;
    Store().Map().Remove<T>(key);
    Store().Save();
}
}
