/*
 * Maps the build's ids and keys for outside services from JSON.
 */
#pragma once

#include "framework/core/json/JsonMapping.h"

#include <string>

namespace game
{
// By what outside services know a build: `resources/ServiceSettings.json`.
struct ServiceSettings
{
    static constexpr std::string_view SettingsAssetName = "ServiceSettings";

    static ServiceSettings& Instance();

    std::string plumoAppId;
    std::string plumoAppSecret;
    std::string adTrackerAppKey;

    // A field that isn't listed here takes no part in the mapping.
    JSON_FIELDS(plumoAppId, plumoAppSecret, adTrackerAppKey)
};
}
