#pragma once

#include "platform/device/Port.h"

#include <string>
#include <vector>

namespace platform
{
// A message box of the system.
class Alert : public Port<Alert>
{
public:
    static constexpr int NO_BUTTON = -1;

    // Waits for the player and gives the index of his button; none where nobody can see the box.
    virtual int Show(const std::string& title, const std::string& message,
                     const std::vector<std::string>& buttons) = 0;
};
}
