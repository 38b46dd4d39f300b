#pragma once

#include "framework/core/json/JsonMapping.h"
#include "framework/core/settings/BuildEnums.h"

#include <map>
#include <string>

namespace game
{
// What is fixed when a build is made: `resources/BuildSettings.json`.
struct QelBuildSettings
{
    static constexpr std::string_view VERSION = "v2.0.1";
    static constexpr std::string_view SettingsAssetName = "BuildSettings";

    // Without the resource every field is empty, and the build counts as DEV.
    static QelBuildSettings& Instance();

    static int APP_ID() { return Instance().appId; }
    static EDeploy Deploy() { return Instance().deploy; }
    static bool IsDev() { return Deploy() == EDeploy::DEV; }
    static bool IsDevStable() { return Deploy() == EDeploy::DEV_STABLE; }
    static bool IsStage() { return Deploy() == EDeploy::STAGE; }
    static bool IsService() { return Deploy() == EDeploy::SERVICE; }
    static const std::string& SLACK_CHANNEL_URL() { return Instance().slackChannel; }

    // These two belong to the deploy level.
    static const std::string& CLIENT_VERSION();
    static int MARKET_VERSION();

    int appId = 0;
    EDeploy deploy = EDeploy::DEV;
    bool includeDebugInfo = false;
    std::string slackChannel; // The address of the developers' chat, for error reports.
    std::string devVersion;
    int devMarket = 0;
    std::string stageVersion;
    int stageMarket = 0;
    std::string serviceGoogleVersion;
    int serviceGoogleMarket = 0;
    std::string serviceAppleVersion;
    int serviceAppleMarket = 0;
    int buildCount = 0;
    bool outstore_inspection_mode = false;
    std::string inviteTemplateId; // The host platform's message that invites a friend.
    // Keyed by the name of what they lock. What has none gets a secret of its own: see PassPhrases.
    std::map<std::string, std::string, std::less<>> passPhrases;

    JSON_FIELDS(appId, deploy, includeDebugInfo, slackChannel, devVersion, devMarket, stageVersion,
                stageMarket, serviceGoogleVersion, serviceGoogleMarket, serviceAppleVersion,
                serviceAppleMarket, buildCount, outstore_inspection_mode, inviteTemplateId, passPhrases)

    // ---- Given by the interface, not used by the game
    static EDeploy DEPLOY_LEVEL() { return Deploy(); }
    static int BUILD_COUNT(); // At least 1.
    static bool INCLUDE_DEBUG_INFO() { return (IsDev() || IsDevStable()) && Instance().includeDebugInfo; }
    static bool OUTSTORE_INSPECTION_MODE() { return Instance().outstore_inspection_mode; }
    // An EVersion; LOWER_THAN also if either has fewer than three parts.
    static int CompareVersion(std::string_view targetVersion);
    void ChangeClientVersionAndMarketVersion(const std::string& clientVersion, int marketVersion);
};
}
