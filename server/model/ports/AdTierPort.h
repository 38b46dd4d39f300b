#pragma once

#include "platform/device/Port.h"

namespace game
{
// The ads that a player is offered depend on what he has spent this month.
class AdTierPort : public platform::Port<AdTierPort>
{
public:
    virtual void RefreshUserTier() {}
};
}
