// What is handed out before a stage and with a continue, and the way from a clear to its result.
#include "GameFixture.h"

#include "framework/core/files/LocalCacheHelper.h"
#include "puzzle/effects/IGMono.h"
#include "puzzle/hud/IGUIController.h"
#include "puzzle/hud/top/IGTurnUI.h"
#include "puzzle/model/EScore.h"
#include "puzzle/model/records/GameFlow.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Turn.h"
#include "tests/server/FillModel.h"
#include "tests/server/FillTable.h"

namespace game
{
namespace
{
using platform::JsonNode;
using Result = IGData::Result;
using Kinds = std::vector<int>;

class FlowTest : public GameFixture
{
protected:
    // Runs after the body of each test, so an error gathered during it makes that test fail.
    ~FlowTest() override { EXPECT_THAT(errors, testing::IsEmpty()); }

    // Starts a new game on the same HeadlessGame, so a test may call it once per case. Items and
    // streak have to be set between ReadyToStartGame and StartGame. A failed ASSERT leaves just
    // this method, and the calling test goes on.
    void Play(int turns, const char* items = "{}", const char* streak = "{}")
    {
        // The mission wants block 6 while the colours are 1 to 5, so falling blocks cannot fulfil
        // it by chance and the test decides when the game is won. The one move in the text is
        // replaced by turns.
        const auto stage =
            ReadStageText("moves 1\nstars 1 2 3\ncolours 1 2 3 4 5\ncollect 1 block 6\n" + PLAIN_BOARD, 1)
                .stage;
        stage->TurnCount = turns;
        IGMain& main = game.Main();
        main.ClearController();
        main.SetStageData(stage, 0);
        main.ReadyToStartGame();
        main.SetPassiveItems(JsonNode::Parse(items));
        main.SetInputSpecialBlocks(JsonNode::Parse(streak));
        main.StartGame();
        ASSERT_TRUE(game.Settle());
        Frames(2);
        ASSERT_TRUE(game.Settle()); // It may be shuffled.
        // Takes away the notes of the start, since AwaitNote would be content with an old one.
        surroundings.Take();
    }
    Kinds SpecialBlocks() const
    {
        Kinds kinds;
        for (const BlockObject* block :
             game.Board().GetTileObjectsListInLayer<BlockObject>(BlockObject::LAYER))
        {
            if (EBlockObjectType::IsSpecial(block->Type()))
                kinds.push_back(block->TypeValue());
        }
        std::ranges::sort(kinds);
        return kinds;
    }
    // Reports one collected block 6, which is the whole mission. Index 60 is column 5, row 5 on a
    // board 11 cells wide. It merely creates a record, so the test must let frames pass.
    static void Win()
    {
        EngineExtension::CreateEntityData(CheckCollectMissionObject{.Index = 60,
                                                                    .Attribute = ETileObjectAttr::BLOCK,
                                                                    .Type = EBlockObjectType::NORMAL,
                                                                    .TypeValue = 6});
    }
    // Waits for the exact number: if the count jumped over it within one frame, the loop would run
    // out and the check fail.
    void AwaitSpecialBlocks(size_t count)
    {
        for (int frame = 0; frame < 1200 && SpecialBlocks().size() != count; ++frame)
            game.Frame();
        ASSERT_EQ(SpecialBlocks().size(), count);
    }
};

TEST_F(FlowTest, HandsOutItemsAndTheWinningStreak)
{
    struct Case
    {
        const char* items;
        const char* streak;
        int turns;
        Kinds kinds;
    };
    // Item 3001 adds two turns, and so does 3001 in the streak: 10 + 2 + 2 = 14 in the third case.
    // The other streak keys are block kinds with their number, so two of kind 1 and one of kind 5
    // give 1, 1, 5.
    for (const Case& given :
         {Case{R"({"3001": 1})", "{}", 12, {}}, Case{R"({"3002": 1, "3003": 1})", "{}", 10, {2, 3, 4}},
          Case{R"({"3001": 1})", R"({"1": 2, "5": 1, "3001": 1})", 14, {1, 1, 5}},
          Case{"{}", R"({"3001": 1})", 12, {}}})
    {
        SCOPED_TRACE(std::string(given.items) + given.streak);
        Play(10, given.items, given.streak);
        EXPECT_EQ(Result::RemainTurn.Get(), given.turns);
        EXPECT_EQ(Result::InitialTurn.Get(), given.turns);
        EXPECT_EQ(Result::OutgameItemSpent.Get(), IGData::Item::Count());
        EXPECT_EQ(SpecialBlocks(), given.kinds);
        EXPECT_EQ(FindFaults(), "");
    }
}

TEST_F(FlowTest, LaterTicketsBringSpecialBlocks)
{
    struct Case
    {
        int ticket;
        Kinds kinds;
        const char* setting = nullptr;
    };
    surroundings.goesOn = true;
    // The setting is not taken back between cases, so those that count on the table's usual value
    // stand before those that fill it.
    for (const Case& given :
         {Case{1, {}}, Case{2, {1, 2}}, Case{5, {1, 2, 4}}, Case{2, {5}, "5:x"}, Case{3, {}, "5"}})
    {
        SCOPED_TRACE(given.ticket);
        if (given.setting)
            FillTable("systems",
                      "{key: continue_item_with_block, value: \"" + std::string(given.setting) + "\"}");
        // The old hook would still set the ticket of the last case while the new game starts.
        surroundings.onPopup = nullptr;
        Play(1);
        surroundings.onPopup = [&] { Result::ContinueCount = Result::TicketSpent = given.ticket; };
        // Takes the single turn of the stage, so the game has to ask. The continue then brings 5
        // turns, while InitialTurn keeps the 1 from the start.
        EngineExtension::CreateEntityData(CostTurn(-1));
        ASSERT_TRUE(AwaitNote("continue?"));
        EXPECT_TRUE(IsNoted("failmanagement/inc"));
        ASSERT_TRUE(game.Settle());
        EXPECT_EQ(Result::RemainTurn.Get(), 5);
        EXPECT_EQ(Result::InitialTurn.Get(), 1);
        EXPECT_EQ(SpecialBlocks(), given.kinds);
    }
}

TEST_F(FlowTest, AClearIsKeptUntilTheServerHasIt)
{
    ReachStage(20);
    FillTable("stage", "{stage_id: 20, moves: 3, score_1: 1, score_2: 8000, score_3: 900000}");
    Play(3);
    Win();
    AwaitSpecialBlocks(1);
    // The clear is stored while the turns are still becoming blocks, before the result. A score of
    // 8000 just meets score_2 and stays below score_3, hence two stars.
    EXPECT_EQ(LocalCacheHelper::GetKey<std::string>("STAGE_CLEAR_INFO"),
              R"({"star_cnt":"2","score":"8000","stage":"20"})");
    AwaitSpecialBlocks(3);
    EXPECT_THAT(SpecialBlocks(), testing::Each(testing::Le(3)));
    ASSERT_TRUE(AwaitNote("result"));
    EXPECT_EQ(SpecialBlocks(), Kinds{});
    EXPECT_GE(Result::Score.Get(), 8000);
    EXPECT_EQ(LocalCacheHelper::GetKey<std::string>("STAGE_CLEAR_INFO"), "");
}

TEST_F(FlowTest, TheFirstStagesPayTheTurnsAtOnce)
{
    ReachStage(2);
    Play(3);
    Win();
    ASSERT_TRUE(AwaitNote("lobby"));
    EXPECT_EQ(SpecialBlocks(), Kinds{});
    EXPECT_EQ(Result::Score.Get(), EScore::MISSION_OBJECT + 3 * EScore::SAVED_TURN);
}

// A converted turn has paid 2,000, and its block pays the other 500.
TEST_F(FlowTest, ASkipPaysEveryTurnOnce)
{
    ReachStage(20);
    for (const int converted : {1, 3, 4})
    {
        SCOPED_TRACE(converted);
        Play(4);
        Win();
        AwaitSpecialBlocks(converted);
        // In the last case the skip waits until the effects are over, so it comes after the final
        // turn has been converted and not during it.
        while (converted == 4 && game.Main().Mono().ActivedEffectCount() > 0)
            game.Frame();
        IGData::State::AddState(IGData::State::SKIP_BONUS_TIME);
        EngineExtension::CreateEntityData(SkipBonusTime{});
        ASSERT_TRUE(AwaitNote("result"));
        // With one turn converted, 2,000 + 500 + 3 times 2,500 makes 10,000, the same as four full
        // turns, so the moment of the skip must not show in the score.
        EXPECT_EQ(Result::Score.Get(), EScore::MISSION_OBJECT + 4 * EScore::SAVED_TURN);
        EXPECT_LE(game.Main().UIController().TurnUI().TurnCount(), 0);
    }
}
}
}
