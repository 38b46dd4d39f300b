/*
 * Checks that cached texts are thrown away at the first start of a client version and kept at a
 * later start of the same one.
 */
#include "app/hooks/PackageHelper.h"

#include "framework/core/settings/QelBuildSettings.h"
#include "server/statics/locale/LocaleHelper.h"
#include "tests/platform/FreshStart.h"

using namespace game;
namespace Files = platform::Files;

namespace
{
using PackageHelperTest = FreshStart;

TEST_F(PackageHelperTest, OnlyAnotherVersionThrowsTheKeptTextsAway)
{
    const std::string texts = LocaleHelper::CACHE_PATH() + "/texts";
    for (const auto& [version, isNew] : {std::pair{"1.0.0", true}, {"1.0.0", false}, {"1.0.1", true}})
    {
        Restart();
        QelBuildSettings::Instance().ChangeClientVersionAndMarketVersion(version, 1);
        // Written anew in each round, as the round before may have deleted it, so that Exists
        // tells of this round alone.
        Files::Write(texts, "kept");
        PackageHelper::RunAsync();
        Frames(10);
        EXPECT_EQ(PackageHelper::IsNewInstalled(), isNew) << version;
        EXPECT_EQ(Files::Exists(texts), !isNew) << version;
    }
}
}
