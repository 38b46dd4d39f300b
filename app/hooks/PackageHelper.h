#pragma once

#include "platform/time/Routine.h"
#include "platform/time/Task.h"

#include <string>

// Notices that the game has been installed or updated, and throws away the texts that another version
// has kept.
namespace game::PackageHelper
{
std::string CACHE_PATH();

// Both throw platform::FileError.
platform::Task<> RunAsync();
platform::Routine Co_Run();

bool IsNewInstalled(); // Tells what the last run has found.
}
