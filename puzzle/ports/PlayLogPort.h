#pragma once

#include "platform/device/Port.h"

#include <array>
#include <string>

namespace game
{
// Testers read there how their stages were played.
class PlayLogPort : public platform::Port<PlayLogPort>
{
public:
    // One line of six columns.
    virtual void WritePlayLog(const std::array<std::string, 6>& texts) {}
};
}
