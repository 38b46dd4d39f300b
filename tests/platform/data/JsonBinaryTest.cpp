/*
 * Pins down the binary form of JsonNode byte by byte, then its Base64 forms with and without
 * compression. A value is a tag followed by its content, and lists and objects hold a count and
 * then their values. The later tests feed damaged or oversized data, which must end in an
 * exception and not in a crash or a huge allocation.
 */
#include "platform/data/Codecs.h"
#include "platform/data/JsonNode.h"

#include <gmock/gmock.h>

using namespace platform;
using namespace std::string_literals;

// A number gets a numeric tag only if reading it back gives the same spelling. 2147483648 is one
// too big for an int but exact as a float, hence 7; 1.50 would come back as 1.5, so it stays text
// under tag 3.
TEST(JsonBinary, TagIsTheFirstThatKeepsTheText)
{
    const std::vector<std::pair<std::string, int>> tags{
        {"1397966660", 4},  {"-1", 4},   {"2147483648", 7}, {"0.5", 7},  {"0.1", 7}, {"1600000000123", 5},
        {"0.123456789", 5}, {"true", 6}, {"True", 3},       {"1.50", 3}, {"007", 3}, {"+1", 3},
        {" 1", 3},          {"1e3", 3},  {"null", 3},       {"", 3},     {"NaN", 3}, {"-0", 7},
    };
    for (const auto& [text, tag] : tags)
    {
        const std::string bytes = JsonNode(text).ToBinary();
        EXPECT_EQ(bytes[0], tag) << text;
        EXPECT_EQ(JsonNode::FromBinary(bytes).Text(), text);
    }
}

TEST(JsonBinary, StoredBytes)
{
    const JsonNode node = JsonNode::Parse(R"({"id":258,"l":["x",false]})");
    // Numbers are stored with the low byte first: 258 is 0x0102 and becomes 02 01 00 00. The s
    // suffix keeps the zero bytes, which would otherwise end the string.
    const std::string bytes = "\x02\x02\0\0\0"
                              "\x02id\x04\x02\x01\0\0"
                              "\x01l\x01\x02\0\0\0\x03\x01x\x06\0"s;
    EXPECT_EQ(node.ToBinary(), bytes);
    EXPECT_EQ(JsonNode::FromBinary(bytes + "rest").ToText(), node.ToText());
}

TEST(JsonBinary, Base64Forms)
{
    const JsonNode node =
        JsonNode::Object().Set("long", std::string(300, 'x')).Set("empty", "").Set("f", 0.1f);
    EXPECT_EQ(JsonNode::FromBase64(node.ToBase64()).ToText(), node.ToText());
    EXPECT_EQ(JsonNode::FromCompressedBase64(node.ToCompressedBase64()).ToText(), node.ToText());
    EXPECT_THROW(JsonNode::FromCompressedBase64("no stage!"), CodecError);
    EXPECT_THROW(JsonNode::FromCompressedBase64(node.ToBase64()), CodecError);
}

TEST(JsonBinary, SameKeyKeepsTheLaterAndNoKeyGetsItsOwn)
{
    // Four entries are announced but three remain: the second k replaces the first, while the two
    // entries with an empty key both stay.
    const std::string bytes = "\x02\x04\0\0\0"
                              "\x01k\x06\x01"
                              "\0\x06\0"
                              "\0\x06\0"
                              "\x01k\x03\x01z"s;
    const JsonNode node = JsonNode::FromBinary(bytes);
    EXPECT_EQ(node.Size(), 3u);
    EXPECT_EQ(node["k"].Text(), "z");
    EXPECT_TRUE(node[""].IsNone());
}

TEST(JsonBinary, RefusesBrokenData)
{
    // Each round opens a list of one value inside the last, so the reader must give up before the
    // nesting exhausts the stack.
    std::string deep;
    for (int i = 0; i < 100'000; ++i)
        deep += "\x01\x01\0\0\0"s;
    const std::vector<std::pair<std::string, std::string>> broken{
        {"\x09"s, "Error deserializing JSON. Unknown tag: 9"},
        {""s, "early"},
        {"\x04\x01\0"s, "early"},
        {"\x03\x05xy"s, "early"},
        {"\x03\xFF\xFF\xFF\xFF\xFF\xFF\x01"s, "length"},
        {"\x01\xFF\xFF\xFF\x7F"s, "Count"},
        {"\x02\xFF\xFF\xFF\xFF"s, "Count"},
        {deep + "\x06\x01"s, "deeply"},
    };
    for (const auto& [bytes, message] : broken)
    {
        try
        {
            JsonNode::FromBinary(bytes);
            ADD_FAILURE() << message;
        }
        catch (const JsonError& error)
        {
            EXPECT_THAT(error.what(), testing::HasSubstr(message));
        }
    }
}

TEST(JsonBinary, AShortTextCannotUnpackToAFlood)
{
    const auto packed = [](const std::string& bytes) { return EncodeBase64(CompressBZip2(bytes, 1)); };
    // The count bytes 00 00 20 00 mean 2,097,152 values, and 4 MiB of sixes hold just that many
    // two-byte entries. The count is therefore honest, and the refusal must come from a limit on
    // values. The 17 MiB below already fail while unpacking.
    const std::string twoMillionTruths = "\x01\0\0\x20\0"s + std::string(4 << 20, '\x06');
    EXPECT_THROW(JsonNode::FromCompressedBase64(packed(twoMillionTruths)), JsonError);
    EXPECT_THROW(JsonNode::FromCompressedBase64(packed(std::string(17 << 20, '\x06'))), CodecError);
}
