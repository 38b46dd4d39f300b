#pragma once

#include "platform/device/Port.h"

#include <string_view>

namespace game
{
// The times of clips, in seconds, for games that play none. What waits for a clip asks its look.
class ClipTimePort : public platform::Port<ClipTimePort>
{
public:
    virtual float Length(std::string_view clip) const { return 0; }
    virtual float EventTime(std::string_view clip, std::string_view event) const { return 0; }
};
}
