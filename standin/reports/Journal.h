#pragma once

#include "platform/data/JsonNode.h"

namespace standin
{
// What would have gone to a service: `reports/<name>.jsonl` among the player's data, a JSON line an event.
class Journal
{
public:
    explicit Journal(std::string name) : _name(std::move(name)) {}

    // It never fails: a line that can't be written is lost.
    void Add(std::string_view event, platform::JsonNode fields) const;
    std::vector<platform::JsonNode> Read() const;

private:
    std::string Path() const;

    std::string _name;
};
}
