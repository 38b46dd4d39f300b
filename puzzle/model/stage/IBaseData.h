#pragma once

namespace platform
{
class JsonNode;
}

namespace game
{
class QELStream;

// One record of a stage description, read from and written to the stage's JSON form.
// Kinds that are never stored write an empty object and read nothing.
struct IBaseData
{
    virtual ~IBaseData() = default;

    // A record that has nothing to write gives an absent node.
    virtual platform::JsonNode ExportToJson() const;
    virtual void ImportFromJson(const platform::JsonNode&) {}
    virtual void Clear() {} // No kind has anything to give back.

    // ---- Given by the interface, not used by the game
    // The binary form, which holds every kind. Reading throws where it is damaged or cut off.
    void ExportToStream(QELStream& stream) const;
    void ImportFromStream(QELStream& stream);
};
}
