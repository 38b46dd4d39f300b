#pragma once

#include "framework/core/json/JsonMapping.h"

namespace game
{
// The names that the game shares with its Android side: `resources/NativeSettings.json`.
struct NativeSettings
{
    static constexpr std::string_view SettingsAssetName = "NativeSettings";

    static NativeSettings& Instance();

    std::string appIdentifier;
    std::string mainActivity; // The full name of its class.

    JSON_FIELDS(appIdentifier, mainActivity)
};
}
