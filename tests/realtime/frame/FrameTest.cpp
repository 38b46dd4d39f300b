/*
 * Checks that MessagePack frames are written and read back, and that values in a payload are read
 * leniently. A full frame is an array of five elements: two that the tests leave nil, then topic,
 * event and payload. Read folds the outcomes of Deserialize into one text, so a single table can
 * cover good, empty and damaged bytes. The last test needs no frame and reads a payload built in
 * memory.
 */
#include "realtime/frame/MsgPacketFormatter.h"
#include "realtime/frame/PacketMessageExtension.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace game
{
namespace
{
using namespace MsgPacketFormatter;
using namespace PacketMessageExtension;
using namespace std::string_literals;

MsgPacket Packet(std::string topic, std::string event, std::optional<MsgMap> payload = {})
{
    return {.Statue = {},
            .Index = {},
            .Topic = std::move(topic),
            .Event = std::move(event),
            .Message = std::move(payload)};
}

// What a frame says, or why it says nothing.
std::string Read(const std::string& bytes)
{
    // Only MsgPacketError counts as damage. Another exception leaves this function and fails the
    // test.
    try
    {
        const auto packet = Deserialize(bytes);
        return packet ? ToLogString(*packet) : "none";
    }
    catch (const MsgPacketError&)
    {
        return "damaged";
    }
}

TEST(Frame, AHeartbeatIsFiveElementsLong)
{
    EXPECT_EQ(Serialize(Packet("phoenix", "heartbeat")), "\x95\xC0\xC0\xA7phoenix\xA9heartbeat\xC0"s);
}

TEST(Frame, APayloadComesBackAsItWas)
{
    const MsgMap inner = Payload({{"until_tm", 1'800'000'000'123}, {"id", "곰"}});
    // The long text exceeds 65,535 bytes and so needs a 32-bit length, and UINT64_MAX fits no
    // signed number.
    const MsgMap payload = Payload({{"users", MsgList{inner, -3, 0.5, true, {}}},
                                    {"long", std::string(70'000, 'x')},
                                    {"most", UINT64_MAX}});
    const auto read = Deserialize(Serialize(Packet("game:1", "shout", payload)));
    ASSERT_TRUE(read && read->Message);
    EXPECT_EQ(ToFlatString(*read->Message), ToFlatString(payload));
    EXPECT_EQ(GetString(*read->Message, "long").size(), 70'000u);
    EXPECT_EQ(ToFlatString((*GetArray(*read->Message, "users"))[0]),
              "{\nuntil_tm: 1800000000123,\nid: 곰,\n}\n");
}

TEST(Frame, IsReadAsFarAsItIsOne)
{
    // The literals are split before "e" and "a" because a hex escape swallows each hex digit that
    // follows it. The s suffix keeps zero bytes, at which a plain literal would end. In the last
    // long case the length 0\4\0\0 is 4 << 16 = 262,144, and that many values do follow, so it is
    // refused for their number and not for missing bytes.
    const struct
    {
        std::string bytes;
        std::string says;
    } cases[] = {
        {"\xC0"s, "none"},
        {"\x97\xC0\xC0\xA1t\xA1"
         "e\x81\xA1"
         "a\x01\x07\x93\x01\x02\x03"s,
         "t | e | {\na: 1,\n}\n"}, // two more elements
        {"\x95\xC0\xC0\xA1t\xA1"
         "e\xC0garbage behind it"s,
         "t | e | null"},
        {"\x93\xC0\xC0\xA1t"s, "t |  | null"},
        {"\x95\xC0\x01\xA1t\xA1"
         "e\xC0"s,
         "damaged"}, // a number for a text
        {"\x95\xC0\xC0\xA1t\xA1"
         "e\xA1m"s,
         "damaged"}, // a text for the payload
        {"\x95\xC0\xC0\xA1t\xA1"
         "e"s,
         "damaged"}, // cut off
        {"\x95\xC0\xC0\xA1t\xA1"
         "e\xDF\xFF\xFF\xFF\xFF"s,
         "damaged"}, // a map longer than the message
        {"\x95\xC0\xC0\xDB\xFF\xFF\xFF\xFF"s, "damaged"},
        {"\x95\xC0\xC0\xA1t\xA1"
         "e\x81\x91\x01\x01"s,
         "damaged"}, // a list for a key
        {"\x95\xC0\xC0\xA1t\xA1"
         "e\x81\xA1"
         "a" +
             std::string(100'000, '\x91') + "\x01",
         "damaged"}, // too deep
        {"\x95\xC0\xC0\xA1t\xA1"
         "e\x81\xA1"
         "a\xDD\0\4\0\0"s +
             std::string(4 << 16, '\xC0'),
         "damaged"}, // too many values
        {"{\"topic\":1}", "damaged"},
        {"", "damaged"},
    };
    // Prints 40 bytes at most, since two of the cases are longer than 100,000.
    for (const auto& each : cases)
        EXPECT_EQ(Read(each.bytes), each.says) << testing::PrintToString(each.bytes.substr(0, 40));
}

TEST(Payloads, AreReadLeniently)
{
    const MsgMap payload = Payload({{"number", 17},
                                    {"text", "17"},
                                    {"word", "abc"},
                                    {"nil", {}},
                                    {"true", true},
                                    {"none", "none"},
                                    {"list", MsgList{1}},
                                    {"empty", ""}});
    EXPECT_EQ(GetString(payload, "number"), "17");
    EXPECT_EQ(GetString(payload, "true"), "True");
    EXPECT_EQ(GetString(payload, "nil", "other"), "other");
    EXPECT_EQ(GetString(payload, "list", "other"), "other");

    // A text that is no number, even "none", reads as 0. The default of 5 is given only for nil,
    // an empty text, a list or an absent key.
    const std::pair<const char*, int> numbers[] = {{"number", 17}, {"text", 17}, {"word", 0}, {"none", 0},
                                                   {"nil", 5},     {"empty", 5}, {"list", 5}, {"absent", 5}};
    for (const auto& [key, number] : numbers)
    {
        EXPECT_EQ(GetInt(payload, key, 5), number) << key;
        EXPECT_EQ(GetLong(payload, key, 5), number) << key;
    }
    EXPECT_TRUE(GetBool(payload, "true"));
    // Unlike the numbers, a flag falls back to the default when its text is "none".
    EXPECT_TRUE(GetBool(payload, "none", true));
    EXPECT_FALSE(GetArray(payload, "text"));
    // A comma follows each item, the last one too.
    EXPECT_EQ(ToFlatString(MsgList{1, {}}), "[1, null, ]\n");
}
}
}
