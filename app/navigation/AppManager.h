#pragma once

#include <string>
#include <string_view>

// The ways out of whatever runs: to the title, to the store, out of the app.
namespace game::AppManager
{
// What the phone told at start-up of how the app was launched and installed.
void Setup(const std::string& inAppParams, const std::string& inReferrer);
const std::string& installReferrer();

std::string localCachingPath(); // The root of all caches.

std::string marketId();  // "google" or "onestore"
std::string marketUrl(); // Throws if the tables have none for this market.
void GotoMarket();       // Without an address it only logs, so that a caller who quits next still does.

// Ends all that runs, behind the loading screen, and loads the title, which starts everything anew. Asked
// again on the way there, it does nothing.
void GotoTitle();
// Ends the program as soon as the last save and report are out, or after a second.
void Quit();
bool IsLeaving(); // Whether one of the two is under way.

// ---- Given by the interface, not used by the game
const std::string& appParam();

// -1 when the client is older, 0, or 1; also 1 when either has fewer than three numbers.
int CompareWithClientVersion(std::string_view inTargetVersion);
}
