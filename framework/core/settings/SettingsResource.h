#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/Paths.h"

#include <optional>

namespace game
{
// The settings in `resources/<T::SettingsAssetName>.json`; none when the build has no such file.
template <class T>
std::optional<T> LoadSettings()
{
    const std::string file = std::string(T::SettingsAssetName) + ".json";
    if (!platform::Paths::FindResource(file))
        return std::nullopt;
    T settings;
    FromNode(platform::JsonNode::ParseRelaxed(platform::Paths::ReadResource(file)), settings);
    return settings;
}
}
