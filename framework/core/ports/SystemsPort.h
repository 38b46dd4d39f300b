#pragma once

#include "platform/device/Port.h"

#include <string>
#include <string_view>

namespace game
{
// The tuning values of the static table `systems`.
class SystemsPort : public platform::Port<SystemsPort>
{
public:
    virtual std::string Value(std::string_view key) const { return {}; } // Empty if there is none.
};
}
