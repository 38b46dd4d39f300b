#pragma once

#include "platform/data/DateTime.h"

namespace platform
{
// A moment by the phone's clock, which its owner sets as he likes: for what he reads there, and for when a
// reminder rings. Its days are those of the phone's zone, with summer time.
class PhoneTime
{
public:
    static PhoneTime Now();
    static PhoneTime FromUnixMilliseconds(double milliseconds);
    // Takes the time that the phone will show, or has shown.
    static PhoneTime FromCalendar(const DateTime& date);

    DateTime Calendar() const; // The time as the phone shows it.
    DateTime Utc() const { return _utc; }
    double UnixSeconds() const { return _utc.UnixSeconds(); }
    double UnixMilliseconds() const; // A whole number.

    PhoneTime operator+(TimeSpan span) const;
    PhoneTime operator-(TimeSpan span) const { return *this + -span; }
    TimeSpan operator-(const PhoneTime& other) const { return _utc - other._utc; }
    auto operator<=>(const PhoneTime&) const = default;

private:
    explicit PhoneTime(DateTime utc) : _utc(utc) {}

    DateTime _utc;
};
}
