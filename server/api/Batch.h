#pragma once

#include "platform/data/JsonNode.h"
#include "platform/net/HttpForm.h"

#include <string>

namespace game
{
// A call that was captured to travel inside a BATCH call.
struct Batch
{
    std::string api;           // Its path, as "/stage/info/v1".
    platform::HttpForm argDic; // Only parameters with a value, under their names on the wire.

    // {"args": {"user_id": "7"}, "api": "/stage/info/v1"}
    platform::JsonNode PublishToJsonClass() const;
    static Batch FromJson(const platform::JsonNode& entry);
};
}
