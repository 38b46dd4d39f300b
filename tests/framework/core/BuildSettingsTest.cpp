/*
 * Checks that the deploy level in the settings file picks the client version, the market version
 * and whether debug info is shown.
 */
#include "framework/core/settings/QelBuildSettings.h"
#include "tests/platform/FreshStart.h"

using namespace game;

using BuildSettingsTest = FreshStart;

TEST_F(BuildSettingsTest, TheDeployLevelChoosesVersionsAndDebugInfo)
{
    // Levels 0 and 1 take the dev values, 2 the stage values, and 3 the service values, as does
    // the unknown 9. The file asks for debug info each time, but from level 2 on it stays off.
    const struct
    {
        int deploy;
        std::string version;
        int market;
        bool hasDebugInfo;
    } cases[]{{0, "1.0.0", 1, true},
              {1, "1.0.0", 1, true},
              {2, "2.0.0", 2, false},
              {3, "3.0.0", 3, false},
              {9, "3.0.0", 3, false}};
    for (const auto& each : cases)
    {
        SCOPED_TRACE(each.deploy);
        auto file = platform::JsonNode::ParseRelaxed(R"({includeDebugInfo: true,
            devVersion: "1.0.0", devMarket: 1, stageVersion: "2.0.0", stageMarket: 2,
            serviceGoogleVersion: "3.0.0", serviceGoogleMarket: 3})");
        file.Set("deploy", each.deploy);
        FromNode(file, QelBuildSettings::Instance());
        EXPECT_EQ(QelBuildSettings::CLIENT_VERSION(), each.version);
        EXPECT_EQ(QelBuildSettings::MARKET_VERSION(), each.market);
        EXPECT_EQ(QelBuildSettings::INCLUDE_DEBUG_INFO(), each.hasDebugInfo);
    }
}
