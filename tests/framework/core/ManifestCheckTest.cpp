/*
 * Runs the check of an extension's Android needs against the app's manifest, with the config and
 * the extension folder both written into the temporary home. The check throws while either is
 * absent and otherwise logs one report for each extension that lacks something.
 */
#include "framework/core/settings/ManifestCheck.h"

#include "tests/platform/FreshStart.h"

#include <gmock/gmock.h>

using namespace game;
namespace Files = platform::Files;

namespace
{
using ManifestCheckTest = FreshStart;

TEST_F(ManifestCheckTest, TellsWhatAnExtensionNeedsAndTheManifestLacks)
{
    const BuildFolders folders{.config = home, .extensions = home};
    AndroidManifest manifest{{"INTERNET"}, {"push.RECEIVE"}, {}, {"push.Service"}};
    EXPECT_THROW(CheckLibsAndroidManifest(manifest, folders), std::runtime_error) << "no configuration";
    Files::Write(home + "/config.json", R"({"Android": {"extensions": ["push:1.2"]}})");
    EXPECT_THROW(CheckLibsAndroidManifest(manifest, folders), std::runtime_error) << "no extension";

    // The application block is quoted whole: push.Service is already in the manifest, but the
    // missing push.Receiver brings both lines into the report.
    const std::string entries = "<service android:name = \"push.Service\" android:exported\n"
                                "<receiver android:name=\"push.Receiver\"\n";
    Files::Write(home + "/push/v1.2/android/AndroidManifest.txt",
                 "uses-permission :\r\nINTERNET\r\nWAKE_LOCK\r\n\r\npermission :\n push.RECEIVE : signature\n"
                 "uses-feature :\ncamera : false\napplication :\n" +
                     entries);
    CheckLibsAndroidManifest(manifest, folders);
    manifest = {{"INTERNET", "WAKE_LOCK"}, {"push.RECEIVE"}, {"camera"}, {"push.Service", "push.Receiver"}};
    // With nothing missing, this second call must add no report, so the single element expected
    // below covers both calls.
    CheckLibsAndroidManifest(manifest, folders);
    EXPECT_THAT(errors, testing::ElementsAre(
                            "push:1.2\n-----------------------\napplication : \n" + entries +
                            "\nuses-permission : \nWAKE_LOCK\n\nuses-feature : \ncamera : false\n\n"));
}
}
