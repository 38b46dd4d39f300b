#pragma once

#include "framework/core/json/JsonMapping.h"

namespace game
{
// Where the services are that the maker runs for all his apps: `resources/MakerSettings.json`.
struct MakerSettings
{
    static constexpr std::string_view SettingsAssetName = "MakerSettings";

    static MakerSettings& Instance();

    std::string noticeHost; // Has its scheme, and no slash at the end.
    std::string ageGateHost;

    JSON_FIELDS(noticeHost, ageGateHost)
};
}
