#pragma once

#include "platform/data/JsonNode.h"
#include "platform/data/OrderedMap.h"
#include "platform/data/Text.h"
#include "server/api/calls/EServerRequestParameter.h"

#include <optional>
#include <string>

namespace game::CrossPromotion::Server
{
using EParameter = EServerRequestParameter;

// One call of several that travel together.
struct Batch
{
    std::string api;
    platform::OrderedMap<EParameter, std::optional<std::string>> args; // Those without a value are left out.

    // ---- Given by the interface, not used by the game
    // {"args": {"platform_id": "7"}, "api": "getStatics"}
    platform::JsonNode EncodeToJSONClass() const
    {
        platform::JsonNode values = platform::JsonNode::Object();
        for (const auto& [name, value] : args)
            if (value)
                values.Set(platform::ToLower(platform::EnumName(name)), *value);
        return platform::JsonNode::Object().Set("args", std::move(values)).Set("api", api);
    }
};
}
