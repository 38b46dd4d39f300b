#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

// A PNG file is a row of chunks. The library unpacks all of them, also those that a picture can do without
// and what follows its last pixel, and a small file can hold gigabytes of both.
namespace platform::PngChunks
{
// The file without its texts, colour profiles and the like.
std::vector<uint8_t> OfPicture(std::span<const uint8_t> file);
// Whether its pixels unpack to no more than so many bytes.
bool UnpackWithin(std::span<const uint8_t> file, size_t mostBytes);
}
