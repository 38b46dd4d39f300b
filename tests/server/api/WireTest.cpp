/*
 * Tests how requests are packed and answers unpacked. A request's content becomes form text, is
 * scrambled with one of the numbered keys and sealed with a check sum; opening goes the other way
 * and gives nothing when a part does not fit. Key table, call paths and the unpacking of answers
 * by content type are tested apart from that. The tests share only constant content and the key
 * maker, so their order does not matter.
 */
#include "platform/data/Codecs.h"
#include "server/api/calls/EServerMethod.h"
#include "server/api/wire/AnswerBody.h"
#include "server/api/wire/CallPath.h"
#include "server/api/wire/RequestForm.h"
#include "server/api/wire/ScrambleKeys.h"

#include <gmock/gmock.h>

using namespace game;
using namespace platform;
using testing::_;
using testing::ElementsAre;
using testing::Pair;

namespace
{
const RequestForm::Content PLAIN{.dummy = 5, .deviceId = "d-1", .parameters = {}, .osKey = "a"};

// Each key begins with its own number, 100 for key 0 and 107 for key 7, so a wrong choice of key
// shows in the first three letters.
std::vector<std::string> MakeKeys()
{
    std::vector<std::string> keys;
    for (int i = 0; i < ScrambleKeys::COUNT; ++i)
        keys.push_back(std::to_string(100 + i) + std::string(ScrambleKeys::LENGTH - 3, 'a'));
    return keys;
}

TEST(Wire, EscapesValuesAsTheServerExpects)
{
    const std::pair<std::string, std::string> CASES[] = {
        {"a b&c", "a+b%26c"},
        {"곰", "%ea%b3%b0"},
        {"-12_.*~()", "-12_.*~()"},
        {"\n\x7f", "%0a%7f"},
        {R"(@;:<>=?'/\!#)", "%40%3b%3a%3c%3e%3d%3f%27%2f%5c%21%23"},
        {R"(%+$,{}|^[]`")", "%25%2b%24%2c%7b%7d%7c%5e%5b%5d%60%22"},
        {"", ""}};
    for (const auto& [value, escaped] : CASES)
    {
        RequestForm::Content content = PLAIN;
        content.parameters = {{"name", value}};
        EXPECT_EQ(RequestForm::ParameterText(content), "dummy=5&device_id=d-1&name=" + escaped);
    }
}

TEST(Wire, ScramblesLetterByLetterAroundTheKey)
{
    const ScrambleKeys keys(MakeKeys());
    // Letters are combined by exclusive or: P is 0x50 and the key's 1 is 0x31, which gives 0x61,
    // an a. The key has 40 letters, so letters 41 and 42 meet its 1 and 0 again.
    EXPECT_EQ(keys.Scramble(std::string(42, 'P'), 7), "a`g" + std::string(37, '1') + "a`");
    EXPECT_EQ(keys.Scramble("가", 0), "갱") << "a character counts as one, whatever its bytes";
}

TEST(Wire, TheCheckSumIsOfThePlainText)
{
    const HttpForm first = RequestForm::Seal(PLAIN, 0);
    const HttpForm last = RequestForm::Seal(PLAIN, 99);
    EXPECT_THAT(first,
                ElementsAre(Pair("_data", _), Pair("_t", "v1_0"), Pair("_c", "46753ad9"), Pair("_ca", "a")));
    // Another key changes the data and the key's number, but not the check sum.
    EXPECT_THAT(last, ElementsAre(testing::Ne(first[0]), Pair("_t", "v1_99"), first[2], first[3]));
}

TEST(Wire, TheServerReadsWhatWasSealed)
{
    std::string everyByte;
    for (int byte = 0; byte < 256; ++byte)
        everyByte += static_cast<char>(byte);
    const RequestForm::Content sent{
        639'028'656'000'000'000, "기기", {{"a", everyByte}, {"b", ""}, {"c", "%"}}, "i"};
    for (int key = 0; key < ScrambleKeys::COUNT; ++key)
    {
        const auto read = RequestForm::Open(DecodeForm(EncodeForm(RequestForm::Seal(sent, key))));
        ASSERT_TRUE(read) << key;
        EXPECT_THAT(*read, testing::FieldsAre(sent.dummy, sent.deviceId, sent.parameters, sent.osKey));
    }
}

TEST(Wire, TheServerRefusesAFormThatWasTamperedWith)
{
    // Field 0 is the data, 1 names the key and 2 is the check sum. Key 4 exists, but the form was
    // sealed with key 3.
    const std::pair<size_t, const char*> CHANGES[] = {
        {0, "not base 64!"}, {0, ""}, {0, "QUJD"}, {1, "v1_4"}, {1, "v1_100"}, {1, "v1_-1"}, {2, "00000000"}};
    for (const auto& [field, value] : CHANGES)
    {
        HttpForm form = RequestForm::Seal(PLAIN, 3);
        form[field].second = value;
        EXPECT_FALSE(RequestForm::Open(form)) << value;
    }
    EXPECT_FALSE(RequestForm::Open({{"_c", "d41d8cd9"}})) << "the check sum of nothing";
}

TEST(Wire, FaultyKeysAreRefused)
{
    // The faults are a key that occurs twice, one that is a letter too short and one in capitals.
    for (const std::string& key : {MakeKeys()[1], std::string(39, 'a'), std::string(40, 'A')})
    {
        std::vector<std::string> keys = MakeKeys();
        keys[0] = key;
        // With round brackets this statement would declare a variable called keys instead of
        // passing the keys on.
        EXPECT_THROW(ScrambleKeys{keys}, std::invalid_argument) << key;
    }
}

TEST(Wire, EveryCallIsKnownByItsPath)
{
    EXPECT_EQ((CallPath{EServerMethod::USERATTR_HEART_DECR, 2}.ToText()), "userattr/heart/decr/v2");
    for (const ServerCall& call : ServerCall::All())
        EXPECT_THAT(CallPath::Parse('/' + CallPath{call.method, 12}.ToText()).value(),
                    testing::FieldsAre(call.method, 12));
    for (const char* path : {"", "stage/info", "stage/info/v", "stage/info/v1x", "stage/nothing/v1"})
        EXPECT_FALSE(CallPath::Parse(path)) << path;
}

TEST(Wire, UnpacksAnAnswerByItsContentType)
{
    const std::string packed = CompressGzip("{}");
    EXPECT_EQ(AnswerBody::Unpack("text/html", "{}"), "{}");
    EXPECT_EQ(AnswerBody::Unpack("application/json; custom/gzip", packed), "{}");

    // The first two bodies are readable but their type is unknown. The last is small while packed
    // and exceeds the limit by one byte only once unpacked.
    const std::pair<const char*, std::string> UNREADABLE[] = {
        {"", "{}"},
        {"None", "{}"},
        {"custom/gzip", "{}"},
        {"custom/gzip", packed.substr(0, packed.size() - 1)},
        {"custom/gzip", CompressGzip("")},
        {"custom/gzip", CompressGzip("null")},
        {"custom/gzip", CompressGzip(std::string(AnswerBody::MAX_SIZE + 1, ' '))}};
    for (const auto& [type, body] : UNREADABLE)
        EXPECT_FALSE(AnswerBody::Unpack(type, body).has_value()) << type << ", " << body.size() << " bytes";
}
}
