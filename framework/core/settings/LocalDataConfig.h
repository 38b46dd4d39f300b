#pragma once

#include "framework/core/json/JsonMapping.h"

namespace game
{
// A tester's own switches: `resources/LocalDataConfig.json`, which no build has unless he adds it.
// Given by the interface, not used by the game.
struct LocalDataConfig
{
    static constexpr std::string_view SettingsAssetName = "LocalDataConfig";

    static const LocalDataConfig* Instance(); // Null without the file.

    bool EnableNotchResolution() const { return enableNotchResolution; }
    bool UseAdLocalData() const { return useAdLocalData; }
    int AdTier() const { return adTier; }
    int AdViewCount() const { return adViewCount; }
    int AdPercent() const { return 100 - adPercent; }
    bool DisableTutorial() const { return disableTutorial; }

    bool enableNotchResolution = false;
    bool useAdLocalData = false;
    int adTier = 0;
    int adViewCount = 0;
    int adPercent = 0;
    bool disableTutorial = false;

    JSON_FIELDS(enableNotchResolution, useAdLocalData, adTier, adViewCount, adPercent, disableTutorial)
};
}
