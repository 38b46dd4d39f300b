#pragma once

#include "platform/device/Port.h"

#include <string>

namespace platform
{
// Shows pages outside the game.
class Browser : public Port<Browser>
{
public:
    // Addresses come from servers too: only http and https are opened, and no shell ever sees them.
    // False if it was refused or nothing opens it.
    bool Open(const std::string& address);

private:
    virtual bool Show(const std::string& address) = 0;
};
}
