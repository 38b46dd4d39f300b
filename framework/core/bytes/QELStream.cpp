/*
 * Moves numbers, texts and raw bytes in and out of one run of bytes, with a single position that
 * reads and writes share. Reads end in Take and writes in Write; both check their bounds before
 * they copy and move the position only afterwards. A call made of several such steps, such as
 * ReadUTF, has already consumed its header when a later step throws.
 */
#include "framework/core/bytes/QELStream.h"

#include <bit>
#include <limits>

namespace game
{
static_assert(std::endian::native == std::endian::little, "numbers are copied as they lie in memory");

QELStream::QELStream(Bytes bytes) : _bytes(std::move(bytes)), _fixed(true) {}

void QELStream::position(int64_t value)
{
    // Only the lower end is checked. Past the last byte, reads of one byte or more throw, and a
    // write to a growing stream first stretches the run up to there.
    if (value < 0)
        throw std::out_of_range("Position before the start of the stream");
    _position = value;
}

void QELStream::Close()
{
    // With no bytes left, later reads end in EndOfStream, while writes are refused by the flag.
    _bytes = {};
    _position = 0;
    _open = false;
}

std::string QELStream::ToString() const
{
    return "QELStream(position: " + std::to_string(_position) + ", length: " + std::to_string(length()) + ")";
}

Bytes QELStream::ReadBytes(int count)
{
    if (count < 0)
        throw std::out_of_range("Negative byte count");
    // Past the end bytesAvailable is negative; the lower bound 0 keeps that from becoming a huge
    // unsigned size. With 3 bytes left, a count of 8 gives 3.
    const int64_t available = std::clamp<int64_t>(bytesAvailable(), 0, count);
    Bytes result(available);
    Take(result.data(), result.size());
    return result;
}

std::string QELStream::ReadUTF(int headerSize)
{
    const int64_t count = headerSize == SIZE_BYTE    ? ReadByte()
                          : headerSize == SIZE_SHORT ? ReadInt16()
                                                     : ReadInt32();
    // Checked before the text is allocated, so a damaged header cannot ask for memory that the
    // stream could never fill. The signed headers can also come out negative.
    if (count < 0 || count > bytesAvailable())
        throw std::out_of_range("Text of " + std::to_string(count) + " bytes in a stream that has " +
                                std::to_string(bytesAvailable()) + " left");
    std::string text(count, '\0');
    Take(text.data(), text.size());
    return text;
}

void QELStream::ReadInt16(int32_t& value)
{
    value = static_cast<int32_t>(TakeBigEndian(SIZE_SHORT));
}

void QELStream::ReadInt32(int32_t& value)
{
    // The cast keeps the sign: FF FF FF FE is gathered as 4294967294 and becomes -2.
    value = static_cast<int32_t>(TakeBigEndian(SIZE_INT32));
}

void QELStream::ReadInt64(int64_t& value)
{
    value = static_cast<int64_t>(TakeBigEndian(SIZE_INT64));
}

void QELStream::WriteInt16(int32_t value)
{
    // 70000 is stored as 4464, which is 70000 - 65536.
    const auto low = static_cast<int16_t>(value);
    Write(&low, sizeof low);
}

void QELStream::WriteBytes(std::span<const uint8_t> bytes, int64_t offset, int64_t count)
{
    // Subtracting the count, instead of adding it to the offset, keeps two large values from
    // overflowing.
    if (offset < 0 || count < 0 || offset > std::ssize(bytes) - count)
        throw std::out_of_range("Byte range outside of the source");
    WriteBytes(bytes.subspan(offset, count));
}

void QELStream::WriteBytes(const QELStream& other, int64_t offset, int64_t count)
{
    if (&other == this)
        WriteBytes(Bytes(_bytes), offset, count); // A copy, for growing would move the bytes being copied.
    else
        WriteBytes(std::span(other._bytes), offset, count);
}

void QELStream::WriteUTF(std::string_view text, int headerSize)
{
    // ReadUTF takes the two-byte header as signed, hence the limit of 32767 and not 65535. One
    // byte counts up to 255.
    const size_t longest = headerSize == SIZE_BYTE    ? std::numeric_limits<uint8_t>::max()
                           : headerSize == SIZE_SHORT ? std::numeric_limits<int16_t>::max()
                                                      : std::numeric_limits<int32_t>::max();
    if (text.size() > longest)
        throw std::length_error("Text of " + std::to_string(text.size()) + " bytes behind a header of " +
                                std::to_string(headerSize));
    const auto count = static_cast<int32_t>(text.size());
    if (headerSize == SIZE_BYTE)
        WriteByte(static_cast<uint8_t>(count));
    else if (headerSize == SIZE_SHORT)
        WriteInt16(count);
    else
        WriteInt32(count);
    Write(text.data(), text.size());
}

void QELStream::Take(void* target, size_t count)
{
    // An empty read succeeds even at or past the end, as for an empty text that closes the stream.
    if (count == 0)
        return;
    // Compares by value across signedness. With a plain "<" a negative rest would turn into a huge
    // unsigned number and pass.
    if (std::cmp_less(bytesAvailable(), count))
        throw EndOfStream();
    std::memcpy(target, _bytes.data() + _position, count);
    _position += static_cast<int64_t>(count);
}

uint64_t QELStream::TakeBigEndian(int count)
{
    uint64_t value = 0;
    // The bytes 01 02 give 1, then 1 * 256 + 2 = 258. If the stream ends midway, the bytes read so
    // far stay consumed.
    for (int i = 0; i < count; ++i)
        value = value << 8 | ReadByte();
    return value;
}

void QELStream::Write(const void* source, size_t count)
{
    if (!_open)
        throw std::logic_error("Write on a closed stream");
    // Writing 4 bytes at position 2 of a 4-byte run ends at 6, so the run grows to 6. A write that
    // ends inside the run replaces bytes and keeps the length.
    const size_t end = _position + count;
    if (end > _bytes.size())
    {
        if (_fixed)
            throw std::length_error("Write past the end of a fixed stream");
        _bytes.resize(end);
    }
    // An empty source may have a null pointer, which memcpy must not be given even for zero bytes.
    if (count > 0)
        std::memcpy(_bytes.data() + _position, source, count);
    _position += static_cast<int64_t>(count);
}
}
