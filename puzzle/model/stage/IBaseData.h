#pragma once

namespace platform
{
class JsonNode;
}

namespace game
{
// One record of a stage description, read from and written to the stage's JSON form.
// Kinds that are never stored write an empty object and read nothing.
struct IBaseData
{
    virtual ~IBaseData() = default;

    // A record that has nothing to write gives an absent node.
    virtual platform::JsonNode ExportToJson() const;
    virtual void ImportFromJson(const platform::JsonNode&) {}
};
}
