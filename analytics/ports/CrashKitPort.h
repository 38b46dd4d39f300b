/*
 * Takes an exception as three texts, its name, message and stack trace, and drops them unless
 * overridden.
 */
#pragma once

#include "platform/device/Port.h"

#include <string_view>

namespace game
{
// The device's kit for crash reports.
class CrashKitPort : public platform::Port<CrashKitPort>
{
public:
    virtual void RecordCustomException(std::string_view name, std::string_view message,
                                       std::string_view stackTrace)
    {
    }
};
}
