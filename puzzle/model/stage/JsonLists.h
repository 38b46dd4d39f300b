#pragma once

#include "platform/data/JsonNode.h"

#include <cstdint>
#include <vector>

namespace game
{
// Lists of numbers in the JSON form of a stage.

template <class T>
platform::JsonNode ToJsonArray(const std::vector<T>& numbers)
{
    platform::JsonNode list = platform::JsonNode::Array();
    for (const T number : numbers)
        list.Add(static_cast<int>(number));
    return list;
}

// A number outside 0 to 255 reads as 0.
template <class T = uint8_t>
std::vector<T> ToBytes(const platform::JsonNode& list)
{
    std::vector<T> bytes;
    bytes.reserve(list.Size());
    for (const platform::JsonNode& number : list.Items())
        bytes.push_back(number.Byte());
    return bytes;
}
}
