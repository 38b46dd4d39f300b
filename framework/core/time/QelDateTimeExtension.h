#pragma once

#include "platform/data/DateTime.h"

#include <cstdint>

// Whole days, seconds or milliseconds since 1970, and back. The kind is only a label.
namespace game::QelDateTimeExtension
{
using platform::DateTime;

int32_t ToDateStamp(const DateTime& date, DateTime::Kind kind = DateTime::Kind::UNSPECIFIED);
int32_t ToSecondsStamp(const DateTime& date);
int64_t ToMilliSecondsStamp(const DateTime& date);
DateTime ToSystemDateTimeFromSeconds(double seconds, DateTime::Kind kind = DateTime::Kind::UNSPECIFIED);
DateTime ToSystemDateTimeFromMilliSeconds(double milliseconds,
                                          DateTime::Kind kind = DateTime::Kind::UNSPECIFIED);

// Less than 24 hours apart, whatever the calendar says.
bool IsSameDate(const DateTime& date, const DateTime& other);
// Since the last midnight, or the one before, of the device's clock.
bool IsAfterZeroTime(const DateTime& date);
bool IsYDAfterZeroTime(const DateTime& date);
}
