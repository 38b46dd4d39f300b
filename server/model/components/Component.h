#pragma once

#include "server/model/components/ComponentCodec.h"
#include "server/model/components/ModelComponents.h"

namespace game
{
// What the model does with a component, whatever it holds. Each kind has a source file of its own,
// with the accessors of ModelComponents that lead to it.
class Component
{
public:
    using JsonNode = platform::JsonNode;

    virtual ~Component() = default;

    virtual void Clear() = 0;
    virtual void Parse(const JsonNode& json, const std::string& key) = 0;
    virtual void Convert(JsonNode& model, const std::string& key) const = 0;
    virtual JsonNode Store() const = 0; // None for a record that was never filled.

    bool isKnown = false; // Whether an answer has told of it.
};
}
