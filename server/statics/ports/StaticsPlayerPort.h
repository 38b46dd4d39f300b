#pragma once

#include "platform/device/Port.h"

#include <string>
#include <string_view>
#include <vector>

namespace game
{
// What the tables' look-ups need to know of the player. The answers here are those before a login.
class StaticsPlayerPort : public platform::Port<StaticsPlayerPort>
{
public:
    struct Purchases
    {
        int productId = 0;
        int count = 0;
        std::string dates; // with commas between them, the latest last
    };

    virtual int CurrentStage() const { return -1; }
    virtual int LastReplyRewardId() const { return 0; }
    virtual std::string UserFlag(std::string_view key) const { return {}; }
    virtual bool HasFamily() const { return false; }
    virtual std::vector<Purchases> AllPurchases() const { return {}; }
};
}
