#pragma once

#include "framework/core/bytes/Bytes.h"

#include <optional>

namespace game
{
// Complete bzip2 streams, readable by any bzip2 decoder.
// Given by the interface, not used by the game.
class QELZip
{
public:
    static std::optional<Bytes> Compress(std::span<const uint8_t> bytes, int64_t offset, int64_t size);
    // None, with a line in the log, for anything but one whole, undamaged stream.
    static std::optional<Bytes> Decompress(std::span<const uint8_t> bytes, int64_t offset, int64_t size);
};
}
