#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace game
{
class CRC32
{
public:
    // Characters outside ASCII count as "?".
    static uint32_t Encrypt(std::string_view text);
    // Sums the first `length` bytes; -1 stands for all of them.
    static uint32_t Encrypt(std::span<const uint8_t> bytes, int64_t length = -1);
};
}
