#pragma once

#include "platform/time/Task.h"

// Brings all bundles of the table assetbundle_url into the cache. While there is no room for them, the
// player is asked to make some.
namespace game::StartupBundles
{
constexpr int ADDITIONAL_FREE_SPACE_KB = 51'200; // Counted on top of what the phone tells.

platform::Task<> CopyAssets(); // Copies those that come with the game.
// Downloads the rest. If the player refuses, it leaves for the title and never ends.
platform::Task<> DownloadAssets();
}
