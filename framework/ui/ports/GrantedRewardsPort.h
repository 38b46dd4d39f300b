#pragma once

#include "platform/device/Port.h"

#include <string>
#include <vector>

namespace game
{
class GrantedRewardsPort : public platform::Port<GrantedRewardsPort>
{
public:
    // What the server's answers have granted, one list text for each, in their order.
    virtual std::vector<std::string> Granted() const { return {}; }
};
}
