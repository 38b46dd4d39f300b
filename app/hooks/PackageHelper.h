#pragma once

#include "platform/time/Routine.h"
#include "platform/time/Task.h"

#include <string>

// Notices that the game has been installed or updated, and throws away the texts that another version
// has kept.
namespace game::PackageHelper
{
std::string CACHE_PATH();

// Throws platform::FileError.
platform::Task<> RunAsync();

// ---- Given by the interface, not used by the game
platform::Routine Co_Run(); // RunAsync as a routine.
bool IsNewInstalled();      // Tells what the last run has found.
}
