#pragma once

#include "platform/device/Port.h"

#include <string>

namespace platform
{
// The other apps on the device. A desktop has none.
class InstalledApps : public Port<InstalledApps>
{
public:
    virtual bool Launch(const std::string& package) { return false; } // on Android; false if it isn't there
    virtual void OpenScheme(const std::string& address) {}            // on iOS, which doesn't tell
};
}
