/*
 * Sets the contract for messages that can be written as JSON, as a node or as text, with their own
 * exception type.
 */
#pragma once

#include "platform/data/JsonNode.h"

#include <stdexcept>
#include <string>

namespace game
{
// A message that travels as JSON.
class MessageModel
{
public:
    struct InvalidMessageModelException : std::runtime_error
    {
        using std::runtime_error::runtime_error;
    };

    virtual ~MessageModel() = default;

    virtual platform::JsonNode ToJson() const = 0;
    virtual std::string ToJsonString() const = 0;
};
}
