#pragma once

#include "platform/device/Port.h"

#include <cstdint>

namespace platform
{
// The room for what the game keeps and downloads.
class Storage : public Port<Storage>
{
public:
    // In whole megabytes; throws if the device doesn't tell.
    virtual int64_t FreeMb() const = 0;
};
}
