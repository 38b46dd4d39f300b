/*
 * Casts the device's kind to EPlatformType by number, so a change to either enum must be matched
 * in the other.
 */
#pragma once

#include "framework/core/settings/BuildEnums.h"
#include "platform/device/DeviceInfo.h"

namespace game
{
// Both enums count alike.
inline EPlatformType DevicePlatform()
{
    return static_cast<EPlatformType>(platform::DeviceInfo::Current().kind);
}
}
