#pragma once

#include "framework/core/bytes/Bytes.h"

#include <stdexcept>
#include <string>
#include <string_view>

namespace game
{
// A read went past the last byte.
class EndOfStream : public std::runtime_error
{
public:
    EndOfStream() : std::runtime_error("Read past the end of the stream") {}
};

// Reader and writer of the game's own binary formats: one run of bytes with one position.
// Numbers are stored lowest byte first, texts as UTF-8 behind their byte count.
class QELStream
{
public:
    static constexpr int SIZE_BYTE = 1;
    static constexpr int SIZE_SHORT = 2;
    static constexpr int SIZE_INT32 = 4;
    static constexpr int SIZE_INT64 = 8;
    static constexpr int SIZE_FLOAT = 4;
    static constexpr int SIZE_DOUBLE = 8;

    QELStream() = default;           // Empty; it grows with what is written.
    explicit QELStream(Bytes bytes); // Holds these bytes. Writes may replace but not add.

    int64_t position() const { return _position; }
    void position(int64_t value);
    int64_t length() const { return std::ssize(_bytes); }
    int64_t bytesAvailable() const { return length() - _position; }
    const Bytes& bytes() const { return _bytes; }
    bool CanRead() const { return _open; }
    bool CanWrite() const { return _open; }
    void Close();
    std::string ToString() const;

    uint8_t ReadByte() { return Read<uint8_t>(); }
    int8_t ReadSByte() { return Read<int8_t>(); }
    int16_t ReadInt16() { return Read<int16_t>(); }
    uint16_t ReadUInt16() { return Read<uint16_t>(); }
    int32_t ReadInt32() { return Read<int32_t>(); }
    uint32_t ReadUInt32() { return Read<uint32_t>(); }
    int64_t ReadInt64() { return Read<int64_t>(); }
    uint64_t ReadUInt64() { return Read<uint64_t>(); }
    float ReadFloat() { return Read<float>(); }
    double ReadDouble() { return Read<double>(); }
    Bytes ReadBytes(int count); // Fewer if the stream ends first.
    // The header holds the byte count: 1 byte, 2 (signed), or 4 for any other size.
    std::string ReadUTF(int headerSize);

    // These read the highest byte first. The 16-bit form has no sign.
    void ReadInt16(int32_t& value);
    void ReadInt32(int32_t& value);
    void ReadInt64(int64_t& value);

    uint8_t PeekByte() { return Peek<uint8_t>(); }
    int8_t PeekSByte() { return Peek<int8_t>(); }
    int16_t PeekInt16() { return Peek<int16_t>(); }
    uint16_t PeekUInt16() { return Peek<uint16_t>(); }
    int32_t PeekInt32() { return Peek<int32_t>(); }
    uint32_t PeekUInt32() { return Peek<uint32_t>(); }
    int64_t PeekInt64() { return Peek<int64_t>(); }
    uint64_t PeekUInt64() { return Peek<uint64_t>(); }

    void WriteByte(uint8_t value) { Write(&value, sizeof value); }
    void WriteInt16(int32_t value); // Writes the low 16 bits.
    void WriteInt32(int32_t value) { Write(&value, sizeof value); }
    void WriteInt64(int64_t value) { Write(&value, sizeof value); }
    void WriteFloat(float value) { Write(&value, sizeof value); }
    void WriteDouble(double value) { Write(&value, sizeof value); }
    void WriteBytes(std::span<const uint8_t> bytes) { Write(bytes.data(), bytes.size()); }
    void WriteBytes(std::span<const uint8_t> bytes, int64_t offset, int64_t count);
    void WriteBytes(const QELStream& other) { WriteBytes(other, 0, other.length()); }
    void WriteBytes(const QELStream& other, int64_t offset, int64_t count);
    // Refuses a text that the header cannot count.
    void WriteUTF(std::string_view text, int headerSize);

private:
    template <class Number>
    Number Read()
    {
        Number value;
        Take(&value, sizeof value);
        return value;
    }
    template <class Number>
    Number Peek()
    {
        const Number value = Read<Number>();
        _position -= sizeof value;
        return value;
    }
    void Take(void* target, size_t count);
    uint64_t TakeBigEndian(int count);
    void Write(const void* source, size_t count);

    Bytes _bytes;
    int64_t _position = 0;
    bool _fixed = false;
    bool _open = true;
};
}
