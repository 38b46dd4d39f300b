#pragma once

#include <set>
#include <string>

namespace game
{
// What the app's Android manifest declares.
struct AndroidManifest
{
    using Names = std::set<std::string, std::less<>>;

    Names usesPermissions; // Whole lines.
    Names permissions;
    Names usesFeatures;
    Names applicationEntries;
};

// Where a build finds its list of extensions, and the extensions themselves.
struct BuildFolders
{
    static constexpr const char* BUILD_EXTENSIONS_DIR = "/usr/local/lib";

    std::string config = "build.config.d";
    std::string extensions = BUILD_EXTENSIONS_DIR;
};

// ---- Given by the interface, not used by the game
// Helps to make an Android build: logs an error for each extension that needs something which the manifest
// lacks. Throws std::runtime_error if the configuration or an extension is missing.
void CheckLibsAndroidManifest(const AndroidManifest& manifest, const BuildFolders& folders = {});
}
