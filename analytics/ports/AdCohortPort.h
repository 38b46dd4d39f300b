#pragma once

#include "platform/device/Port.h"

namespace game
{
// Events sort players by the tier of the ad that they were shown last.
class AdCohortPort : public platform::Port<AdCohortPort>
{
public:
    virtual int AdTierNow() const { return 0; }
};
}
