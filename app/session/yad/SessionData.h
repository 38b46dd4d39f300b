#pragma once

#include "platform/data/JsonNode.h"

namespace game::QELYAD
{
// One session that is over, in the unit of its clock. It is kept as {"end": "length"}.
struct SessionData
{
    double Session = 0;
    double UnixTimeStamp = 0; // The session's end.

    bool TryParse(const platform::JsonNode& node);
    void Serialize(platform::JsonNode& array) const;
};
}
