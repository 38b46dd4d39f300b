#pragma once

#include "platform/device/Port.h"

#include <cstdint>
#include <optional>
#include <string>

namespace game
{
class ItemTablePort : public platform::Port<ItemTablePort>
{
public:
    // What rewards and their callers read of a row of the static table `item`.
    struct Item
    {
        std::string name;       // locale key
        std::string value = {}; // What it holds, as the text of a reward.
        std::string desc = {};  // locale key
    };

    virtual std::optional<Item> Find(int32_t itemId) const { return std::nullopt; }
};
}
