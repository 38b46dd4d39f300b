#pragma once

#include "platform/device/Port.h"

#include <cstdint>

namespace game
{
// The numbers that the lobby shows of the player's goods.
class DisplayedAttrPort : public platform::Port<DisplayedAttrPort>
{
public:
    enum class EAttrType
    {
        Heart,
        Cash,
        ContrbutePoint,
        ContinueTicket,
        RoyalBoostChip,
    };

    virtual void SetAttr(EAttrType type, int64_t value) {}
};
}
