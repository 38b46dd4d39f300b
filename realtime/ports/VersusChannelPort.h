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
    // Takes away the cover over a search for a room, which would never end now.
    virtual void HideSearch() {}
};
}
