#pragma once

#include "framework/core/time/ServerTime.h"

#include <cstdint>

// Whole days, seconds or milliseconds since 1970, and back. The kind is only a label.
namespace game::QelDateTimeExtension
{
using platform::DateTime;

int32_t ToDateStamp(const DateTime& date, DateTime::Kind kind = DateTime::Kind::UNSPECIFIED);

// True since the server's last midnight, or the one before.
bool IsAfterZeroTime(ServerTime time);
bool IsYDAfterZeroTime(ServerTime time);

// ---- Given by the interface, not used by the game
int32_t ToSecondsStamp(const DateTime& date);
int64_t ToMilliSecondsStamp(const DateTime& date);
DateTime ToSystemDateTimeFromSeconds(double seconds, DateTime::Kind kind = DateTime::Kind::UNSPECIFIED);
DateTime ToSystemDateTimeFromMilliSeconds(double milliseconds,
                                          DateTime::Kind kind = DateTime::Kind::UNSPECIFIED);

// True for times less than 24 hours apart, whatever the calendar says.
bool IsSameDate(ServerTime time, ServerTime other);
}
