#pragma once

#include "framework/core/json/JsonMapping.h"

namespace game
{
// What the attribution kit is started with: `resources/AttributionSettings.json`.
struct QelAppsFlyerConfiguration
{
    static constexpr std::string_view SettingsAssetName = "AttributionSettings";

    static const QelAppsFlyerConfiguration* singleton(); // None before CreateObject.
    static void CreateObject();                          // The first call starts the kit.
    void Init() const;

    std::string PACK_NAME;
    std::string APP_ID; // The app's id in the store.
    std::string DEV_KEY;

    JSON_FIELDS(PACK_NAME, APP_ID, DEV_KEY)
};
}
