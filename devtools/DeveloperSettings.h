#pragma once

#include "framework/core/json/JsonMapping.h"

#include <map>
#include <string>

namespace game
{
// What the test scenes try things out with: `resources/DeveloperSettings.json`.
struct DeveloperSettings
{
    static constexpr std::string_view SettingsAssetName = "DeveloperSettings";

    static DeveloperSettings& Instance();

    struct Ads
    {
        std::string rewardedVideo;
        std::string interstitial;
        std::string device;

        JSON_FIELDS(rewardedVideo, interstitial, device)
    };

    std::string adTrackerAppKey;
    std::map<std::string, Ads> ads; // Keyed by the name of the store.
    std::string inviteTemplateId;
    std::string inviteReceiverId;
    std::string finishFrame; // The path of a recorded frame.

    JSON_FIELDS(adTrackerAppKey, ads, inviteTemplateId, inviteReceiverId, finishFrame)
};
}
