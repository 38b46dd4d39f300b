#pragma once

#include <cstdint>

namespace game
{
// Given by the interface, not used by the game.
class Flags
{
public:
    explicit Flags(uint32_t bits = 0) : _data(bits) {}

    void Reset(uint32_t bits) { _data = bits; }
    void Clear() { _data = 0; }
    void Add(uint32_t bits) { _data |= bits; }
    void Remove(uint32_t bits) { _data &= ~bits; }
    bool Has(uint32_t bits) const { return (_data & bits) == bits; } // True if all of them are set.
    uint32_t value() const { return _data; }
    bool IsEmpty() const { return _data == 0; }

private:
    uint32_t _data;
};
}
