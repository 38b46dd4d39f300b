/*
 * Packs and unpacks a range of bytes with bzip2. Both directions go through Run, which checks the
 * range, calls the codec and turns its failure into an empty result.
 */
#include "framework/core/bytes/QELZip.h"

#include "platform/data/Codecs.h"
#include "platform/device/Log.h"

namespace game
{
namespace
{
template <class Codec>
std::optional<Bytes> Run(std::span<const uint8_t> bytes, int64_t offset, int64_t size, Codec codec)
{
    // Thrown outside the try block, so a bad range reaches the caller as an exception, unlike a
    // codec failure.
    if (offset < 0 || size < 0 || size > std::ssize(bytes) - offset)
        throw std::out_of_range("Byte range outside of the source");
    try
    {
        const std::string result = codec(AsText(bytes.subspan(offset, size)));
        return Bytes(result.begin(), result.end());
    }
    catch (const platform::CodecError& error)
    {
        platform::Log::Error(std::string("[QELZip] ") + error.what());
        return std::nullopt;
    }
}
}

std::optional<Bytes> QELZip::Compress(std::span<const uint8_t> bytes, int64_t offset, int64_t size)
{
    // bzip2 takes block sizes from 1 to 9: a size of 0 gives 1, 5 gives 5, and 9 or more gives 9.
    const int blockSize = static_cast<int>(std::clamp<int64_t>(size, 1, 9));
    return Run(bytes, offset, size,
               [blockSize](std::string_view source) { return platform::CompressBZip2(source, blockSize); });
}

std::optional<Bytes> QELZip::Decompress(std::span<const uint8_t> bytes, int64_t offset, int64_t size)
{
    return Run(bytes, offset, size,
               [](std::string_view source) { return platform::DecompressBZip2(source); });
}
}
