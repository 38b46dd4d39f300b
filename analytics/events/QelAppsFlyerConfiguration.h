#pragma once

#include "framework/core/json/JsonMapping.h"

namespace game
{
// What the attribution kit is started with: `resources/AttributionSettings.json`.
struct QelAppsFlyerConfiguration
{
    static constexpr std::string_view SettingsAssetName = "AttributionSettings";

    static const QelAppsFlyerConfiguration* singleton(); // none before CreateObject
    static void CreateObject();                          // the first call starts the kit
    void Init() const;

    std::string PACK_NAME;
    std::string APP_ID; // in the store
    std::string DEV_KEY;

    JSON_FIELDS(PACK_NAME, APP_ID, DEV_KEY)
};
}
