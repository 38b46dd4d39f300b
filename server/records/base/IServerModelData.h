/*
 * Sets the contract by which a record is filled from JSON and written back.
 */
#pragma once

#include "platform/data/JsonNode.h"

namespace game
{
// A record as it travels.
class IServerModelData
{
public:
    virtual ~IServerModelData() = default;

    virtual void DecodeFromJson(const platform::JsonNode& inNode) = 0;
    virtual platform::JsonNode EncodeAsJson() const = 0;
};
}
