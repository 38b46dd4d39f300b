#include "ApiTest.h"

#include "framework/ui/popups/PopupManager.h"
#include "platform/data/Codecs.h"

using namespace game;
using namespace platform;

namespace
{
std::string Mangle(std::string text, Generator& random)
{
    const char* const PIECES[] = {"{",  "}",  "[",  "]",     "\"",  ",",    ":",  "null",
                                  "{}", "[]", "-1", "1e999", "\\u", "\xff", "{0", "99999999999999999999"};
    for (int changes = random.Range(0, 4); changes > 0; --changes)
    {
        const int place = random.Range(0, static_cast<int>(text.size()));
        text.replace(place, random.Range(0, 4), PIECES[random.Range(0, std::size(PIECES))]);
    }
    return text;
}

// Well-formed, from the words that the client looks for.
JsonNode AnyNode(Generator& random, int depth)
{
    const char* const WORDS[] = {"error",   "code",    "msg",  "statics", "error_msgs",
                                 "systems", "version", "data", "type",    "user_info",
                                 "id",      "-8888",   "521",  "{0}",     "null"};
    const auto word = [&] { return WORDS[random.Range(0, std::size(WORDS))]; };
    const int kind = random.Range(0, depth > 0 ? 9 : 3);
    if (kind < 3)
        return kind == 0 ? JsonNode(word()) : kind == 1 ? JsonNode(random.Range(-1, 12)) : JsonNode::Null();
    JsonNode node = kind == 3 ? JsonNode::Array() : JsonNode::Object();
    for (int count = random.Range(0, 6); count > 0; --count)
    {
        JsonNode member = AnyNode(random, depth - 1);
        node.IsArray() ? node.Add(std::move(member)) : node.Set(word(), std::move(member));
    }
    return node;
}

// An error together with the row that says what to do about it.
std::string AnyError(Generator& random)
{
    const std::string code = std::to_string(random.Range(519, 524));
    return R"({"error": {"code": )" + code +
           R"(, "msg": "<b>{0}"}, "statics": {"error_msgs": {"version": 1, "data": [{"code": )" + code +
           R"(, "msg": "E_ANY", "type": )" + std::to_string(random.Range(-1, 12)) + "}]}}}";
}

HttpAnswer AnyAnswer(Generator& random)
{
    HttpAnswer answer;
    answer.outcome = HttpOutcome::ANSWER;
    answer.body = R"({"data": )" +
                  (random.Range(0, 2) ? AnyNode(random, 5).ToText() : Mangle(AnyError(random), random)) + "}";
    const bool isPacked = random.Range(0, 4) == 0;
    answer.headers.Add("Content-Type", isPacked ? "custom/gzip" : "application/json");
    if (isPacked)
        answer.body = Mangle(CompressGzip(answer.body), random);
    return answer;
}

// FUZZ_ROUNDS in the environment makes it last.
TEST_F(ApiTest, NoAnswerCrashesOrStopsTheTransport)
{
    FakeGameServer fake;
    PopupManager::Instance().Initialize();
    Generator random(1);
    std::optional<HttpAnswer> next;
    fake.disturb = [&](HttpAnswer& answer) { answer = std::exchange(next, std::nullopt).value_or(answer); };

    const char* wanted = std::getenv("FUZZ_ROUNDS");
    for (int round = wanted ? std::atoi(wanted) : 1000; round > 0; --round)
    {
        next = AnyAnswer(random);
        SCOPED_TRACE(next->body);
        server.todo({});
        Frames(3, 0.2); // Long enough for a retry.
        PopupManager::Instance().Clear();
        server.todo(Note("next"));
        Frames(1);
        ASSERT_THAT(Take(), testing::Contains("next true"));
        ASSERT_THAT(errors, testing::IsEmpty());
        fake.calls.clear();
    }
}
}
