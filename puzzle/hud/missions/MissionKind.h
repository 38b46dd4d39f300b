#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace game
{
// The kind of piece that a mission counts.
struct MissionKind
{
    uint8_t Attribute = 0; // The layer.
    uint8_t Type = 0;
    uint8_t TypeValue = 0;
    uint8_t SubType = 0;
    uint8_t SubTypeValue = 0;

    // Takes the kind from a record or a stage's target.
    template <class T>
    static MissionKind Of(const T& thing)
    {
        return {thing.Attribute, thing.Type, thing.TypeValue, thing.SubType, thing.SubTypeValue};
    }

    // How many the running game still asks for; none when it doesn't count them.
    std::optional<int> Remaining() const;

    bool operator==(const MissionKind&) const = default;
};
}
