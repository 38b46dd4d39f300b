#pragma once

#include "platform/data/JsonNode.h"

namespace game::QELYAD
{
// One session that is over, in the unit of its clock. It is kept as {"end": "length"}.
struct SessionData
{
    double Session = 0;       // its length
    double UnixTimeStamp = 0; // its end

    bool TryParse(const platform::JsonNode& node);
    void Serialize(platform::JsonNode& array) const;
};
}
