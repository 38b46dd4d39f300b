/*
 * Checks which server calls a StartBatch collects when a stage begins. Each row fills the shared
 * ServerModel with the current stage, the hearts and one endless item, builds a batch from the
 * equipped items and compares its calls, written as text, with the expected list in order.
 */
#include "lobby/stage/start/StartBatch.h"

#include "tests/lobby/InLobby.h"

namespace game
{
namespace
{
using platform::JsonNode;
using StartBatchTest = InLobby;

// With 5 hearts change_heart_last is True, with 4 it is False. Item 8003 keeps 3002 out of
// items_count_set, so only 3001 is counted; 8002 keeps 3001 out, yet aitem/use is still called,
// with an empty set.
TEST_F(StartBatchTest, HoldsWhatIsSpentAndNothingElse)
{
    struct Case
    {
        int stage;
        int hearts;
        const char* endlessItem;
        const char* equipped;
        std::vector<std::string> calls;
    };
    for (const Case& test : std::initializer_list<Case>{
             {2, 5, "0", "", {}},
             {3,
              5,
              "0",
              "",
              {R"(userattr/heart/decr user_id=7 count=1 change_heart_last=True extra={"stage":"3"})"}},
             {3,
              4,
              "8003",
              R"({"3001": "1", "3002": "1"})",
              {R"(userattr/heart/decr user_id=7 count=1 change_heart_last=False extra={"stage":"3"})",
               R"(aitem/use user_id=7 stage=3 season=1 items_count_set={"3001":"1"} etc=)"}},
             {3, 0, "8001", "", {}},
             {1,
              5,
              "8002",
              R"({"3001": "1"})",
              {"aitem/use user_id=7 stage=1 season=1 items_count_set={} etc="}},
         })
    {
        FillModel(
            platform::Format(R"(stage_info: {{current_stage: {0}}}, adventure_user_attr: {{heart: {1}}})",
                             test.stage, test.hearts));
        // Emptied first, so that the endless item of the row before cannot count in this one.
        ServerModel::Instance().adventure_item_set().ClearFromServer();
        FillModel(
            platform::Format(R"(adventure_item_set: {{"{0}": {{item_id: {0}, expire_at: 4000000000000}}}})",
                             test.endlessItem));

        // An empty text stands for nothing equipped and gives a default node, without going
        // through the parser.
        const StartBatch batch(test.stage,
                               *test.equipped ? JsonNode::ParseRelaxed(test.equipped) : JsonNode());
        std::vector<std::string> calls;
        for (const JsonNode& entry : batch.Calls().Items())
            calls.push_back(FakeGameServer::Call::Of(entry).ToText());
        EXPECT_EQ(calls, test.calls);
    }
}
}
}
