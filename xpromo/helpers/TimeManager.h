#pragma once

#include "platform/data/DateTime.h"

#include <string>

// The server's time: that of its last answer, and what has passed since on the device. Setting the
// device's clock doesn't move it ahead.
namespace game::CrossPromotion::TimeManager
{
bool IsInCalendar(double milliseconds);       // Whether a date can stand for it.
void SetServerTimeStamp(double milliseconds); // Counted since 1970, in UTC.
void OnServerTmChanged();                     // From now on the device counts on from that time stamp.

platform::DateTime GetUtcNow();         // The device's own time until an answer has come.
platform::DateTime GetServerLocalNow(); // UTC+9, in which the server writes when a promotion ends.
platform::DateTime GetTimeFromUnixTimeStamp(double milliseconds);

std::string GetTimeString(int totalSec); // 26:02:05

// ---- Given by the interface, not used by the game
double GetUnixTimeStampNow();

// The device's local time, as it is set.
platform::DateTime GetNow();
std::string GetNowString();     // 2026-01-31 23:59:59
std::string GetNowDateString(); // 2026-01-31

std::string GetTimeStringMmSs(int totalSec);         // 02:05, without the hours
std::string GetTimeString2(int totalSec, int count); // The largest parts, each with its marker.
}
