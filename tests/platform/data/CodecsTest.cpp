/*
 * Sends bytes through the codecs and back, and checks that faulty input throws instead of giving
 * part of a result. The two packed formats share their tests, as their functions take the same
 * arguments.
 */
#include "platform/data/Codecs.h"

using namespace platform;
using namespace std::string_literals;

TEST(Codecs, Base64)
{
    // Covers both lengths of padding and none, a zero byte, and the two signs of the alphabet that
    // are neither letters nor digits.
    for (const auto& [bytes, text] : std::vector<std::pair<std::string, std::string>>{
             {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\0\xFF\xFE"s, "AP/+"}})
    {
        EXPECT_EQ(EncodeBase64(bytes), text);
        EXPECT_EQ(DecodeBase64(text), bytes);
    }
    // White space is skipped, even within the padding.
    EXPECT_EQ(DecodeBase64("Zm9v\r\n Zg= ="), "foof");
    for (const char* text : {"Zg", "Zg=", "Z===", "Zg==Zg==", "Zm-v", "====", "Zg=a"})
        EXPECT_THROW(DecodeBase64(text), CodecError) << text;
}

TEST(Codecs, PackedFormsComeBack)
{
    std::string bytes;
    // Squares give long runs at first and quick changes later. They overflow, which is well
    // defined for unsigned numbers.
    for (unsigned i = 0; i < 300'000; ++i)
        bytes += static_cast<char>(i * i >> 7);
    for (const std::string& input : {""s, "a"s, bytes})
    {
        EXPECT_EQ(DecompressBZip2(CompressBZip2(input)), input);
        EXPECT_EQ(DecompressGzip(CompressGzip(input)), input);
    }
    // The header is "BZh" and then the level as a digit.
    EXPECT_EQ(CompressBZip2("12345", 5)[3], '5');
}

TEST(Codecs, BrokenCutAndOversizedDataIsRefused)
{
    using Decompress = std::string (*)(std::string_view, size_t);
    const std::string bytes(100'000, 'x');
    for (const auto& [packed, decompress] : std::vector<std::pair<std::string, Decompress>>{
             {CompressBZip2(bytes), DecompressBZip2}, {CompressGzip(bytes), DecompressGzip}})
    {
        EXPECT_EQ(decompress(packed, bytes.size()), bytes);
        // The limit is the largest size allowed: exactly that passes, and one byte more is
        // refused, not cut off.
        EXPECT_THROW(decompress(packed, bytes.size() - 1), CodecError);
        EXPECT_THROW(decompress(packed.substr(0, packed.size() - 3), bytes.size()), CodecError);
        EXPECT_THROW(decompress("plain text", 100), CodecError);
        EXPECT_THROW(decompress("", 100), CodecError);
    }
}
