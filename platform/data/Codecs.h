#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace platform
{
// Bytes that are not what the decoder expects, cut short or larger than allowed.
struct CodecError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

constexpr size_t MAX_UNPACKED_SIZE = 256 << 20;

// The standard alphabet with padding; white space is skipped when decoding.
std::string EncodeBase64(std::string_view bytes);
std::string DecodeBase64(std::string_view text);

// The block size, 1 to 9, counts 100,000 bytes.
std::string CompressBZip2(std::string_view bytes, int blockSize = 9);
std::string DecompressBZip2(std::string_view bytes, size_t maxSize = MAX_UNPACKED_SIZE);

std::string CompressGzip(std::string_view bytes);
std::string DecompressGzip(std::string_view bytes, size_t maxSize = MAX_UNPACKED_SIZE);
}
