/*
 * Walks through the chunks of a PNG file, either to copy those that a picture needs or to measure
 * what its pixel data unpacks to. ForEach does the walk for both and ends quietly at a chunk that
 * is cut short. Signature, check sums and damaged pixel data are not judged here; that is left to
 * the decoder.
 */
#include "platform/draw/pictures/PngChunks.h"

#include <zlib.h>

#include <algorithm>
#include <array>
#include <string_view>

namespace platform::PngChunks
{
namespace
{
constexpr size_t SIGNATURE = 8;
constexpr size_t HEAD = 8; // The length of a chunk's data, and its name.
constexpr size_t CHECK_SUM = 4;
constexpr std::array<std::string_view, 8> OF_PICTURE{"IHDR", "PLTE", "tRNS", "gAMA",
                                                     "cHRM", "sRGB", "IDAT", "IEND"};

// The views point into the file's bytes and are good only as long as those are.
struct Chunk
{
    std::string_view name;
    std::span<const uint8_t> data;
    std::span<const uint8_t> whole;
};

// Calls `take` with each whole chunk, until it returns false.
template <class Take>
void ForEach(std::span<const uint8_t> file, Take take)
{
    std::span<const uint8_t> rest = file.subspan(std::min(SIGNATURE, file.size()));
    while (rest.size() >= HEAD + CHECK_SUM)
    {
        // The highest byte comes first: 0, 0, 1, 2 means 258. The first one is widened, because
        // shifted by 24 it could overflow an int.
        const size_t length = size_t{rest[0]} << 24 | rest[1] << 16 | rest[2] << 8 | rest[3];
        // The loop's condition keeps this subtraction from wrapping, whereas a sum with the
        // claimed length could wrap in a 32-bit size_t.
        if (length > rest.size() - HEAD - CHECK_SUM)
            return;
        const std::string_view name(reinterpret_cast<const char*>(&rest[4]), 4);
        const auto whole = rest.first(HEAD + length + CHECK_SUM);
        if (!take(Chunk{name, whole.subspan(HEAD, length), whole}))
            return;
        rest = rest.subspan(whole.size());
    }
}
}

std::vector<uint8_t> OfPicture(std::span<const uint8_t> file)
{
    std::vector<uint8_t> picture(file.begin(), file.begin() + std::min(SIGNATURE, file.size()));
    ForEach(file,
            [&](const Chunk& chunk)
            {
                if (std::ranges::count(OF_PICTURE, chunk.name) > 0)
                    picture.insert(picture.end(), chunk.whole.begin(), chunk.whole.end());
                return true;
            });
    return picture;
}

bool UnpackWithin(std::span<const uint8_t> file, size_t mostBytes)
{
    z_stream stream{};
    inflateInit(&stream);
    std::array<uint8_t, 16 << 10> unpacked;
    const auto unpack = [&](const Chunk& chunk)
    {
        if (chunk.name != "IDAT")
            return true;
        // The IDAT chunks together hold one compressed stream, so `stream` carries on from one to
        // the next.
        stream.next_in = const_cast<uint8_t*>(chunk.data.data()); // The library only reads it.
        stream.avail_in = static_cast<unsigned>(chunk.data.size());
        // The output is counted and thrown away. A full buffer may mean that more is waiting. The
        // count passes the limit by one buffer at most, 16384 bytes.
        do
        {
            stream.next_out = unpacked.data();
            stream.avail_out = unpacked.size();
        } while (inflate(&stream, Z_NO_FLUSH) == Z_OK && stream.avail_out == 0 &&
                 stream.total_out <= mostBytes);
        return stream.total_out <= mostBytes;
    };
    ForEach(file, unpack);
    const bool isWithin = stream.total_out <= mostBytes;
    inflateEnd(&stream);
    return isWithin;
}
}
