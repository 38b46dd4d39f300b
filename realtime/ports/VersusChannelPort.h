#pragma once

#include "platform/device/Port.h"

namespace game
{
// The games against others that are played over the channel.
class VersusChannelPort : public platform::Port<VersusChannelPort>
{
public:
    // The servers can't be reached.
    virtual void Disconnect(bool isIntended) {}
    virtual void HideSearch() {} // the cover over a search for a room, which none will end now
};
}
