#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/device/Port.h"

#include <cstdint>

namespace game
{
// The numbers that the lobby shows of the player's goods.
class DisplayedAttrPort : public platform::Port<DisplayedAttrPort>
{
public:
    NAMED_MEMBER_ENUM(EAttrType, int, Heart, Cash, ContrbutePoint, ContinueTicket, RoyalBoostChip);

    virtual void SetAttr(EAttrType type, int64_t value) {}
};
}
