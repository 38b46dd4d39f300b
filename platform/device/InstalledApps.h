#pragma once

#include "platform/device/Port.h"

#include <string>

namespace platform
{
// The other apps on the device. A desktop has none.
class InstalledApps : public Port<InstalledApps>
{
public:
    // For Android. False if the app isn't there.
    virtual bool Launch(const std::string& package) { return false; }
    // For iOS, which doesn't tell whether the app is there.
    virtual void OpenScheme(const std::string& address) {}
};
}
