/*
 * Lets the reminders ask for the market's id, empty by default.
 */
#pragma once

#include "platform/device/Port.h"

#include <string>

namespace game
{
class MarketPort : public platform::Port<MarketPort>
{
public:
    virtual std::string marketId() const { return {}; } // "google", "onestore" or "ios"
};
}
