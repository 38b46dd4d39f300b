#pragma once

#include "platform/device/Port.h"

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace game
{
// Names and values, in their order.
using EventFields = std::vector<std::pair<std::string, std::string>>;

// The device's kit for analytics events. It is ready when the push service is.
class EventKitPort : public platform::Port<EventKitPort>
{
public:
    virtual void LogEvent(std::string_view name, const EventFields& parameters) {}
};
}
