#pragma once

#include <cstdint>
#include <string>

namespace game
{
// A set of 64 flags. What each bit means belongs to the constants that are passed in.
class BitFlags
{
public:
    static constexpr int Size = 64;

    constexpr BitFlags(uint64_t initialFlags = 0) : _data(initialFlags) {}

    constexpr void Reset(uint64_t flags) { _data = flags; }
    constexpr void Clear() { _data = 0; }
    constexpr uint64_t Add(uint64_t flags) { return _data |= flags; }
    constexpr void Remove(uint64_t flags) { _data &= ~flags; }

    constexpr bool Has(uint64_t flags) const { return (flags & ~_data) == 0; } // True if all of them are set.
    // True if any of them is set.
    constexpr bool Contains(uint64_t flags) const { return (flags & _data) != 0; }
    constexpr bool IsEmpty() const { return _data == 0; }
    constexpr uint64_t Value() const { return _data; }
    constexpr bool operator==(const BitFlags&) const = default;

    std::string ToBinString() const; // Starts with the highest bit, in groups of eight.

private:
    uint64_t _data;
};
}
