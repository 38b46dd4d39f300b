/*
 * Checks the base that the records share: how fields are read from JSON, written back and
 * published. Sample has one field of each type and serves the tests of single rules, and
 * ExpectRoundTrip then holds the game's real records to the common ones. Reading is lenient, so a
 * value of the wrong form gives a default rather than an error.
 */
#include "server/model/components/AllRecords.h"
#include "server/records/rewards/TreasureReward.h"
#include "server/records/service/IsAgreeTreasureBoxProfile.h"
#include "tests/server/ModelFixture.h"

using namespace platform;
using testing::ElementsAre;
using testing::IsEmpty;

namespace game::ServerDatas
{
namespace
{
struct Sample : Record<Sample>
{
    RECORD_FIELD(std::string, text);
    RECORD_FIELD(int, small);
    RECORD_FIELD(int64_t, large);
    RECORD_FIELD(double, time);
    RECORD_FIELD(bool, flag);
};

using RecordTest = ModelFixture;

TEST_F(RecordTest, EachTypeOfFieldIsReadLenientlyAndWrittenAsText)
{
    const struct
    {
        // sent is raw JSON, written the text expected back. An int takes a sign and blanks, but no
        // fraction, exponent or value above 2147483647. As a double, -9007199254740993 would lose
        // its last digit. For a flag even 0 is True.
        const char *key, *sent, *written;
    } CASES[]{
        {"text", "1.50", "1.50"},
        {"text", "null", "null"},
        {"text", "{}", ""},
        {"small", R"(" +12 ")", "12"},
        {"small", "12.0", "0"},
        {"small", "1e3", "0"},
        {"small", "2147483648", "0"},
        {"small", "[1]", "0"},
        {"large", "-9007199254740993", "-9007199254740993"},
        {"time", "1600000000123", "1600000000123"},
        {"time", R"("1,000.5")", "1000.5"},
        {"time", R"("soon")", "0"},
        {"flag", R"("TRUE")", "True"},
        {"flag", R"(" False ")", "False"},
        {"flag", "0", "True"},
        {"flag", "{}", "False"},
    };
    for (const auto& [key, sent, written] : CASES)
    {
        Sample record;
        record.DecodeFromJson(JsonNode::Parse(Format(R"({{"{0}": {1}}})", key, sent)));
        EXPECT_EQ(record.EncodeAsJson()[key].ToText(), JsonNode(written).ToText()) << key << " " << sent;
    }
}

TEST_F(RecordTest, WhatIsAbsentOrEmptyStaysAndAllIsWrittenInItsOrder)
{
    const auto record = Decode<Sample>("{flag: true, text: old, small: 3}");
    // The empty text leaves old in place, and Small doesn't match small, as keys are compared by
    // case. The array decoded next changes nothing.
    record->DecodeFromJson(JsonNode::Parse(R"({"text": "", "Small": 4, "large": 5, "other": 6})"));
    record->DecodeFromJson(Json("[1, 2]"));
    EXPECT_EQ(record->EncodeAsJson().ToText(),
              Text(R"({text: old, small: "3", large: "5", time: "0", flag: "True"})"));
}

TEST_F(RecordTest, OnlySettersOfAnOwnedRecordPublish)
{
    Sample record;
    record.set_small(1);
    record.SetDirtyFlagMessage("");
    record.set_small(1);
    EXPECT_TRUE(record.DirtyFlag());

    record.SetDirtyFlagMessage("owner");
    record.DecodeFromJson(Json("{small: 2}"));
    EXPECT_THAT(changes, IsEmpty());
    // The value is 2 already, yet the setter publishes, while decoding that 2 did not.
    record.set_small(2);
    record.set_text("new");
    EXPECT_THAT(changes, ElementsAre("owner", "owner"));
}

// Gives each field a value of its own, and expects them all back.
void ExpectRoundTrip(QelServerModelDataBase&& record, const char* name)
{
    JsonNode sent = JsonNode::Object();
    for (const auto& [key, member] : record.FieldList())
    {
        const bool isFlag = std::holds_alternative<bool QelServerModelDataBase::*>(member);
        // A flag can come back only as True or False. The others get their position, 1, 2, 3 and
        // so on, which text and number fields can both hold, so mixed-up fields show.
        sent.Set(std::string(key), isFlag ? "True" : std::to_string(sent.Size() + 1));
    }
    // Without fields the comparison below would prove nothing.
    ASSERT_GT(sent.Size(), 0u) << name;
    record.DecodeFromJson(sent);
    std::string fields = sent.ToText();
    // Without the closing brace this is a mere beginning, which further members may follow.
    fields.pop_back(); // Some add members of their own.
    EXPECT_THAT(record.EncodeAsJson().ToText(), testing::StartsWith(fields)) << name;
}

TEST_F(RecordTest, EveryRecordWritesBackWhatItHasRead)
{
// The included list expands to one check per entry, for a collection that of its element. A scalar
// has no fields to compare and yields nothing.
#define SINGLE(key, Record) ExpectRoundTrip(Record(), #Record);
#define COLLECTION(key, Container, Record) SINGLE(key, Record)
#define SCALAR(key, Type)
#include "server/model/components/Components.def"
    ExpectRoundTrip(IsProfileAgree(), "IsProfileAgree");
    ExpectRoundTrip(IsAgreeTreasureBoxProfile(), "IsAgreeTreasureBoxProfile");
    ExpectRoundTrip(TreasureReward(), "TreasureReward");
}
}
}
