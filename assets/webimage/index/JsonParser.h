#pragma once

#include "framework/core/json/JsonMapping.h"

// Records with JSON_FIELDS as nodes, and back.
namespace game::JsonParser
{
template <WithFields T>
platform::JsonNode EncodeToJsonClass(const T& record)
{
    return ToNode(record);
}

// What the node lacks is false, 0 or empty.
template <WithFields T>
T DecodeTo(const platform::JsonNode& jsonNode)
{
    T record{};
    FromNode(jsonNode, record);
    return record;
}
}
