#pragma once

#include "platform/data/DateTime.h"

#include <string>

// The server's time: that of its last answer, and what has passed since on the device. Setting the
// device's clock doesn't move it ahead.
namespace game::CrossPromotion::TimeManager
{
bool IsInCalendar(double milliseconds);       // else nobody could reckon with such a time
void SetServerTimeStamp(double milliseconds); // since 1970, in UTC
void OnServerTmChanged();                     // from now on the device counts on from there

platform::DateTime GetUtcNow();         // the device's own until an answer has come
platform::DateTime GetServerLocalNow(); // at UTC+9, in which it writes when a promotion ends
platform::DateTime GetTimeFromUnixTimeStamp(double milliseconds);
double GetUnixTimeStampNow();

// The device's local time, as it is set.
platform::DateTime GetNow();
std::string GetNowString();     // 2026-01-31 23:59:59
std::string GetNowDateString(); // 2026-01-31

std::string GetTimeString(int totalSec);             // 26:02:05
std::string GetTimeStringMmSs(int totalSec);         // 02:05 of each hour
std::string GetTimeString2(int totalSec, int count); // the largest parts, each with its marker
}
