#pragma once

#include "platform/device/Port.h"

namespace game
{
// The pictures that tell a new member what a guild is.
class GuildGuidePort : public platform::Port<GuildGuidePort>
{
public:
    virtual void Show() {}
};
}
