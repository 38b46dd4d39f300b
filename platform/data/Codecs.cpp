/*
 * Turns bytes into Base64 text, bzip2 data or gzip data, and back. Base64 is worked out here in
 * groups of 24 bits, while the other two go through bzlib and zlib. Compressing is a single call
 * into a buffer of worst-case size, which is then cut to length. Decompressing gives Unpack a step
 * that fills one chunk at a time, so the limit of size is checked as the output grows. Bad input
 * ends in a CodecError.
 */
#include "platform/data/Codecs.h"

#include <bzlib.h>
#include <zlib.h>

namespace platform
{
namespace
{
constexpr std::string_view ALPHABET = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
constexpr size_t CHUNK = 64 << 10;
constexpr int GZIP_WINDOW = 15 + 16; // This is how zlib is asked for the gzip form.

char* Writable(std::string_view bytes)
{
    return const_cast<char*>(bytes.data()); // The libraries only read it.
}

// Calls `step` (output place, its room) → {bytes written, finished} until the stream ends.
template <class Step>
std::string Unpack(size_t maxSize, const char* name, Step step)
{
    std::string result;
    std::array<char, CHUNK> chunk;
    while (true)
    {
        const auto [written, finished] = step(chunk.data(), chunk.size());
        // The subtraction can't wrap, as `result` never grows beyond maxSize. With a limit of
        // 100,000 a first full chunk of 65,536 leaves 34,464, so a second full one throws before
        // it is appended.
        if (written > maxSize - result.size())
            throw CodecError(std::string(name) + " data unpacks to more than is allowed");
        result.append(chunk.data(), written);
        // Tested before the empty case below, because the last call may end the stream without
        // writing anything.
        if (finished)
            return result;
        // The step has all the input from the start, so writing nothing means that it has run out.
        // Without this the loop would never end.
        if (written == 0)
            throw CodecError(std::string(name) + " data ends too early");
    }
}

// Frees a library's stream on every way out.
template <class Stream>
struct Ending
{
    Stream& stream;
    int (*end)(Stream*);
    ~Ending() { end(&stream); }
};
}

std::string EncodeBase64(std::string_view bytes)
{
    std::string text;
    // Each started group of three bytes takes four characters: 4 bytes give (4 + 2) / 3 * 4 = 8.
    text.reserve((bytes.size() + 2) / 3 * 4);
    for (size_t i = 0; i < bytes.size(); i += 3)
    {
        const size_t count = std::min<size_t>(3, bytes.size() - i);
        uint32_t group = 0;
        for (size_t k = 0; k < 3; ++k)
            group = group << 8 | (k < count ? static_cast<uint8_t>(bytes[i + k]) : 0);
        // `count` bytes fill count + 1 digits, and the rest is padding. The single byte 77 gives
        // the group 77 << 16, whose digits are 19 and 16, so the text is "TQ==".
        for (size_t k = 0; k < 4; ++k)
            text += k <= count ? ALPHABET[group >> (18 - 6 * k) & 63] : '=';
    }
    return text;
}

std::string DecodeBase64(std::string_view text)
{
    std::string bytes;
    bytes.reserve(text.size() / 4 * 3);
    uint32_t group = 0;
    size_t digits = 0;
    size_t padding = 0;
    for (const char c : text)
    {
        if (c == ' ' || c == '\t' || c == '\r' || c == '\n')
            continue;
        const size_t value = ALPHABET.find(c);
        // Padding may stand only third or fourth in a group, and after it nothing but more padding
        // may come, so it can only close the last group.
        if (c == '=' ? digits % 4 < 2 : value == std::string_view::npos || padding > 0)
            throw CodecError("Text is not Base64");
        padding += c == '=';
        // `group` is never cleared. Digits of earlier groups move up out of the lower 24 bits, and
        // the cast to char below cuts off what remains of them.
        group = group << 6 | (c == '=' ? 0 : static_cast<uint32_t>(value));
        if (++digits % 4 != 0)
            continue;
        // Each padding sign takes away one byte: "TQ==" has two, so one byte is left, 77.
        for (size_t k = 0; k < 3 - padding; ++k)
            bytes += static_cast<char>(group >> (16 - 8 * k));
    }
    // Padding counts as digits, so "TQ" without its two signs is refused.
    if (digits % 4 != 0)
        throw CodecError("Base64 text ends too early");
    return bytes;
}

std::string CompressBZip2(std::string_view bytes, int blockSize)
{
    // The library's own bound for the worst case.
    auto size = static_cast<unsigned>(bytes.size() + bytes.size() / 100 + 600);
    std::string result(size, '\0');
    // `size` goes in as the room there is and comes back as the bytes written, to which the result
    // is cut.
    const int code = BZ2_bzBuffToBuffCompress(result.data(), &size, Writable(bytes),
                                              static_cast<unsigned>(bytes.size()), blockSize, 0, 0);
    if (code != BZ_OK)
        throw CodecError("BZip2 cannot compress, code " + std::to_string(code));
    result.resize(size);
    return result;
}

std::string DecompressBZip2(std::string_view bytes, size_t maxSize)
{
    bz_stream stream{};
    BZ2_bzDecompressInit(&stream, 0, 0);
    const Ending<bz_stream> ending{stream, BZ2_bzDecompressEnd};
    stream.next_in = Writable(bytes);
    stream.avail_in = static_cast<unsigned>(bytes.size());
    return Unpack(maxSize, "BZip2",
                  [&](char* out, size_t room)
                  {
                      stream.next_out = out;
                      stream.avail_out = static_cast<unsigned>(room);
                      const int code = BZ2_bzDecompress(&stream);
                      if (code != BZ_OK && code != BZ_STREAM_END)
                          throw CodecError("Broken BZip2 data, code " + std::to_string(code));
                      // What is left of the room tells how much this call wrote. The stream keeps
                      // its place in the input between calls; only the output place is set anew.
                      return std::pair(room - stream.avail_out, code == BZ_STREAM_END);
                  });
}

std::string CompressGzip(std::string_view bytes)
{
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, GZIP_WINDOW, 8, Z_DEFAULT_STRATEGY);
    const Ending<z_stream> ending{stream, deflateEnd};
    // The bound is asked for after deflateInit2, so it takes the gzip form into account, and one
    // deflate call with Z_FINISH has room to reach the end.
    std::string result(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = reinterpret_cast<Bytef*>(Writable(bytes));
    stream.avail_in = static_cast<unsigned>(bytes.size());
    stream.next_out = reinterpret_cast<Bytef*>(result.data());
    stream.avail_out = static_cast<unsigned>(result.size());
    if (deflate(&stream, Z_FINISH) != Z_STREAM_END)
        throw CodecError("gzip cannot compress");
    result.resize(stream.total_out);
    return result;
}

std::string DecompressGzip(std::string_view bytes, size_t maxSize)
{
    z_stream stream{};
    inflateInit2(&stream, GZIP_WINDOW);
    const Ending<z_stream> ending{stream, inflateEnd};
    stream.next_in = reinterpret_cast<Bytef*>(Writable(bytes));
    stream.avail_in = static_cast<unsigned>(bytes.size());
    return Unpack(maxSize, "gzip",
                  [&](char* out, size_t room)
                  {
                      stream.next_out = reinterpret_cast<Bytef*>(out);
                      stream.avail_out = static_cast<unsigned>(room);
                      const int code = inflate(&stream, Z_NO_FLUSH);
                      // Z_BUF_ERROR means that no progress was possible, as when the input is cut
                      // short. It passes as zero bytes written, and Unpack then reports that the
                      // data ends too early.
                      if (code != Z_OK && code != Z_STREAM_END && code != Z_BUF_ERROR)
                          throw CodecError("Broken gzip data, code " + std::to_string(code));
                      return std::pair(room - stream.avail_out, code == Z_STREAM_END);
                  });
}
}
