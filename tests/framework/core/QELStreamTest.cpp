/*
 * Pins down the byte layout of the stream and the behaviour of the compressor at its edges. A
 * stream keeps one position that reads and writes both advance, so the cases rewind it before
 * reading back what they wrote. Damaged or short input has to end in an exception or, for the
 * compressor, in an empty result.
 */
#include "framework/core/bytes/QELStream.h"
#include "framework/core/bytes/QELZip.h"

#include <numeric>

using namespace game;

namespace
{
std::string Text(size_t length)
{
    return std::string(length, 'x');
}

TEST(QELStream, StoresNumbersLowestByteFirst)
{
    QELStream stream;
    stream.WriteInt32(1397966660);
    stream.WriteInt16(-2);
    stream.WriteInt64(0x0102030405060708);
    stream.WriteFloat(1.0f);
    stream.WriteDouble(-2.0);
    stream.WriteByte(200);

    // The first number is 0x53534744, which stored from its lowest byte spells DGSS. The -2
    // becomes FE FF.
    EXPECT_EQ(stream.bytes(), (Bytes{'D', 'G', 'S',  'S',  0xFE, 0xFF, 8, 7, 6, 5, 4, 3,    2,  1,
                                     0,   0,   0x80, 0x3F, 0,    0,    0, 0, 0, 0, 0, 0xC0, 200}));
    stream.position(0);
    // Peeking leaves the position alone, so the read after it returns the same number. The last
    // peek sees 200 as the signed -56 and still leaves one byte available.
    EXPECT_EQ(stream.PeekInt32(), 1397966660);
    EXPECT_EQ(stream.ReadInt32(), 1397966660);
    EXPECT_EQ(stream.PeekUInt16(), 65534);
    EXPECT_EQ(stream.ReadInt16(), -2);
    EXPECT_EQ(stream.ReadInt64(), 0x0102030405060708);
    EXPECT_EQ(stream.ReadFloat(), 1.0f);
    EXPECT_EQ(stream.ReadDouble(), -2.0);
    EXPECT_EQ(stream.PeekSByte(), -56);
    EXPECT_EQ(stream.bytesAvailable(), 1);
}

TEST(QELStream, ReadsBigEndianNumbers)
{
    QELStream stream(Bytes{0xFF, 0xFE, 0xFF, 0xFF, 0xFF, 0xFE, 0, 0, 0, 1, 0x80, 0, 0, 0});
    int32_t number;
    int64_t wide;
    // The overloads that fill a variable read the highest byte first, unlike those that return a
    // value. The 16-bit one is also unsigned: FF FE gives 65534, not -2.
    stream.ReadInt16(number);
    EXPECT_EQ(number, 65534);
    stream.ReadInt32(number);
    EXPECT_EQ(number, -2);
    stream.ReadInt64(wide);
    EXPECT_EQ(wide, 6'442'450'944);
}

TEST(QELStream, TextStandsBehindItsByteCount)
{
    QELStream stream;
    // The header counts bytes, not characters: this single letter takes two in UTF-8.
    stream.WriteUTF("\u00E9", QELStream::SIZE_SHORT);
    EXPECT_EQ(stream.bytes(), (Bytes{2, 0, 0xC3, 0xA9}));

    // 255 and 32767 are the longest texts for headers of one and two bytes; one byte more throws,
    // as checked after the loop.
    const std::pair<size_t, int> cases[] = {{255, 1}, {300, 2}, {32767, 2}, {40000, 4}, {0, 1}};
    for (auto [length, header] : cases)
    {
        const int64_t start = stream.position();
        stream.WriteUTF(Text(length), header);
        stream.position(start);
        EXPECT_EQ(stream.ReadUTF(header), Text(length));
    }
    EXPECT_THROW(stream.WriteUTF(Text(256), 1), std::length_error);
    EXPECT_THROW(stream.WriteUTF(Text(32768), 2), std::length_error);
}

TEST(QELStream, DamagedInputEndsInAnErrorAndNotInOtherMemory)
{
    QELStream stream(Bytes{0xFF, 0xFF, 5, 0, 'a'});
    // The first header claims far more than is there. The failed read stays behind its two bytes,
    // so the second call reads a length of 5 with one byte left, and then ReadBytes hands out just
    // that byte.
    EXPECT_THROW(stream.ReadUTF(2), std::out_of_range);
    EXPECT_THROW(stream.ReadUTF(2), std::out_of_range);
    EXPECT_EQ(stream.ReadBytes(10), Bytes{'a'});
    EXPECT_THROW(stream.ReadByte(), EndOfStream);
    // A stream made over given bytes does not grow at its end, in contrast to the empty ones
    // written to elsewhere.
    EXPECT_THROW(stream.WriteByte(1), std::length_error);
    stream.position(100);
    EXPECT_THROW(stream.ReadInt32(), EndOfStream);
    EXPECT_TRUE(stream.ReadBytes(1).empty());
}

TEST(QELStream, TakesTheContentOfAnotherStreamWithoutMovingIt)
{
    QELStream source;
    source.WriteBytes(Bytes{1, 2, 3, 4});
    source.position(2);

    QELStream target;
    // Taken from the start of the source although its position is 2. The next calls append bytes 2
    // and 3, then the target's own first two, which must survive the target growing meanwhile.
    target.WriteBytes(source);
    target.WriteBytes(source, 1, 2);
    target.WriteBytes(target, 0, 2);
    EXPECT_EQ(target.bytes(), (Bytes{1, 2, 3, 4, 2, 3, 1, 2}));
    EXPECT_EQ(source.position(), 2);
    EXPECT_THROW(target.WriteBytes(source, 3, 2), std::out_of_range);
}

TEST(QELZip, PacksAndUnpacks)
{
    Bytes bytes(5000);
    std::iota(bytes.begin(), bytes.end(), 0);

    const std::pair<int, char> cases[] = {{5, '5'}, {9, '9'}, {5000, '9'}};
    for (auto [size, digit] : cases)
    {
        const auto packed = QELZip::Compress(bytes, 0, size);
        ASSERT_TRUE(packed);
        // The fourth byte holds a digit that follows the input size and stops at 9: 5 bytes give
        // 5, while 9 and 5000 both give 9.
        EXPECT_EQ(packed->at(3), digit);
        EXPECT_EQ(QELZip::Decompress(*packed, 0, std::ssize(*packed)),
                  Bytes(bytes.begin(), bytes.begin() + size));
    }
    EXPECT_EQ(QELZip::Compress(bytes, 10, 0)->size(), 14u);
}

TEST(QELZip, ReportsWhatIsNoWholeStream)
{
    EXPECT_FALSE(QELZip::Decompress(Bytes{'n', 'o', ' ', 'z', 'i', 'p'}, 0, 6));
    const auto packed = QELZip::Compress(Bytes(3000, 7), 0, 3000);
    // Four bytes short of the end there is no result at all, not the part that could be unpacked.
    EXPECT_FALSE(QELZip::Decompress(*packed, 0, std::ssize(*packed) - 4));
    EXPECT_FALSE(QELZip::Decompress({}, 0, 0));
}
}
