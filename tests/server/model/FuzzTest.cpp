/*
 * Feeds the model hundreds of answers that name real components but hold odd values and shapes, to
 * show that none of them crashes it. The generator builds each answer from the component table;
 * the test parses it, restarts the simulators, runs a frame and then asks the records for values
 * worked out from what they were given. Now and then the model also goes through its file. An
 * error reported on the way ends the test.
 */
#include "server/model/components/AllRecords.h"
#include "server/model/time/HeartSimulator.h"
#include "tests/server/FakeGameServer.h"
#include "tests/server/ModelFixture.h"

using namespace platform;

namespace game
{
namespace
{
using namespace ServerDatas;
using Fields = std::vector<QelServerModelDataBase::Field>;

// Answers that name real components and fields, with values and shapes that no server should send.
class Answers
{
public:
    std::string Next()
    {
        JsonNode data = JsonNode::Object();
        for (int count = 0; count < 30; ++count)
        {
            // The same component may be drawn again and then replaces its earlier value, so an
            // answer can hold fewer than thirty.
            const auto& [key, fields] = _components[_random.Range(0, static_cast<int>(_components.size()))];
            data.Set(key, Any(fields, 3));
        }
        JsonNode answer = JsonNode::Object();
        answer.Set("_stm", Word());
        answer.Set("data", std::move(data));
        return answer.ToText();
    }

private:
    // Picks a text at the edge of what a number, a date or a list can be. Numbers too are sent as
    // text.
    JsonNode Word()
    {
        static const char* const WORDS[]{"0",
                                         "1",
                                         "-1",
                                         "5",
                                         "null",
                                         "false",
                                         "1e999",
                                         "-1e300",
                                         "1e300",
                                         "nan",
                                         "0.5",
                                         "2147483647",
                                         "-2147483648",
                                         "9223372036854775807",
                                         "-9223372036854775808",
                                         "1767268800000",
                                         "253402300799999",
                                         "9999-12-31 23:59:59",
                                         "0001-01-01",
                                         "3:5101:2",
                                         "::",
                                         ",",
                                         "{0}",
                                         "family_stand_by",
                                         "5101"};
        return WORDS[_random.Range(0, std::size(WORDS))];
    }

    JsonNode Any(const Fields& fields, int depth)
    {
        // The upper bound is left out: 0 is a word, 1 to 3 a record, 4 an array and 5 to 7 an
        // object around another value. With no depth left only 0 to 3 can come, which ends the
        // nesting.
        const int kind = _random.Range(0, depth > 0 ? 8 : 4);
        if (kind == 0)
            return Word();
        JsonNode node = kind == 4 ? JsonNode::Array() : JsonNode::Object();
        if (kind >= 4)
            return node.Add(Any(fields, depth - 1));
        // About one field in twelve gets a further structure instead of a word. It is built
        // without a field list, so it does not grow by the fields of the record.
        for (const auto& field : fields)
            node.Set(std::string(field.key), _random.Range(0, 12) == 0 ? Any({}, 1) : Word());
        // These keys are set on every record, whether its field list names them or not.
        for (const char* key : {"id", "item_ids", "ExpUpdated", "ExpExpired"})
            node.Set(key, Word());
        return node;
    }

    // The fixed seed gives the same answers in each run, so a failure can be repeated.
    Generator _random{1};
    // The component list is included with macros that turn each entry into its name and the fields
    // of its record. Plain values have no fields, and the two names that are not in the list are
    // added by hand.
    const std::vector<std::pair<std::string, Fields>> _components{
#define SINGLE(key, Record) {#key, Record().FieldList()},
#define COLLECTION(key, Container, Record) SINGLE(key, Record)
#define SCALAR(key, Type) {#key, {}},
#include "server/model/components/Components.def"
        {"error", {}}, {"statics", {}}};
};

// Calls what computes with times, counts and ids from the last answer. The results are dropped, as
// it only matters that the calls return.
void AskTheRecords(const ServerModel& model)
{
    for (const auto& [key, item] : model.adventure_item_set())
        item->GetRemainTime();
    for (const auto& [key, other] : model.friend_set())
        other->GetRemainCoolTime(Friend::MessageAction::GIFT_HEART);
    for (const auto& [key, quest] : model.royal_quest_set())
        quest->Expired();
    model.adventure_message()->ToChatMessageModel();
    model.adventure_user_profile()->GetCustomItemIds();
    model.adventure_invited_friend()->IsExpired();
    model.family_info()->CurrentMemberCount();
    model.family_member_info()->IsAttendToday();
    model.user_family_shop_data()->GetLeftTime();
    model.stage_info()->totalStarCount();
    model.heartSimulator().GetRemainTimeUntilMax();
    model.latestErrorCode();
}

using ModelFuzzTest = ModelFixture;

// FUZZ_ROUNDS in the environment makes it last.
TEST_F(ModelFuzzTest, NoAnswerCrashesTheModelOrItsTimers)
{
    FakeGameServer server;
    FillTable("systems", "{key: heart_charge_timer, value: 600}, {key: heart_charge_max, value: 5}");
    // A first proper answer gives the model a server time before the odd ones begin.
    model().ParseServerResponse({}, R"({"_stm": 1, "data": {}})");
    Answers answers;
    const char* wanted = std::getenv("FUZZ_ROUNDS");
    // A text that is not a number gives 0 and so no rounds at all.
    for (int round = wanted ? std::atoi(wanted) : 500; round > 0; --round)
    {
        const std::string answer = answers.Next();
        // Prints the answer beside a failed check, which is needed to find out what caused it.
        SCOPED_TRACE(answer);
        // The data is always an object, so parsing must succeed however odd its contents are.
        ASSERT_TRUE(model().ParseServerResponse({}, answer));
        // The timers are started again from the values just received, and the frame below lets
        // them run.
        model().timeSimulator().Restart();
        model().heartSimulator().Restart();
        Frames(1);
        AskTheRecords(model());
        // With 500 rounds this happens ten times, from round 500 down to round 50. What the odd
        // answers have left must survive being written and read.
        if (round % 50 == 0)
        {
            model().SaveAsFile();
            ASSERT_TRUE(model().LoadFromFile());
        }
        ASSERT_THAT(errors, testing::IsEmpty());
        // The lists would otherwise grow through all the rounds.
        events.clear();
        changes.clear();
        server.calls.clear();
    }
}
}
}
