#pragma once

#include "platform/data/TimeSpan.h"

#include <cstdint>
#include <string>

// Countdowns and their texts.
namespace game::TimeManager
{
int64_t WholeSeconds(platform::TimeSpan left); // Rounded, so less than half a second counts as over.
int GetRemainTimeTomorrow();                   // seconds to the server's next midnight

std::string GetTimeString(int64_t seconds);            // "100:00:00"
std::string GetTimeString(platform::TimeSpan left);    // Counts in days from one day on.
std::string GetTimeSpanString(platform::TimeSpan ago); // "3분전"
}
