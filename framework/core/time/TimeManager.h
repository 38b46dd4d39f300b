#pragma once

#include "platform/data/DateTime.h"

#include <cstdint>
#include <string>

// The server's clock, stamps and countdown texts. Stamps are milliseconds since 1970 as doubles.
// Dates are subtracted as they read, whatever their kind.
namespace game::TimeManager
{
platform::DateTime GetUtcNow(); // the server's clock
double GetUnixTimeStampServerNow();
double GetUnixTimeStampNow(); // the device's clock
double GetUnixTimeStamp(const platform::DateTime& date);
double ConvertToUnixTime(const platform::DateTime& date); // with the fraction of a millisecond
platform::DateTime GetTimeFromUnixTimeStamp(double value, bool milliseconds = false); // else in seconds
int64_t WholeSeconds(platform::TimeSpan left); // the nearest: what has less than half a one left is over
int GetRemainTimeTomorrow();                   // seconds to the next midnight in the server's time zone

std::string GetTimeString(int64_t seconds);            // "100:00:00"
std::string GetTimeString(platform::TimeSpan left);    // from one day on, in days
std::string GetTimeSpanString(platform::TimeSpan ago); // "3분전"
}
