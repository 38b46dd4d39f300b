/*
 * Plays whole stages with PlayThrough and checks how they end, in how many moves and with how many
 * stars. UseStage has to come before Play: it turns a stage text into the stored form and installs
 * it as stage 1 of the global StageTable. The seed decides the course of a game.
 */
#include "puzzle/match/PlayThrough.h"

#include "platform/data/JsonNode.h"
#include "puzzle/model/StageTable.h"
#include "puzzle/model/stage/StageData.h"
#include "puzzle/model/text/StageText.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
class PlayThroughTest : public testing::Test
{
protected:
    // The table is global, so it is taken out again before the next test.
    ~PlayThroughTest() override { StageTable::Use(nullptr); }

    static constexpr auto BOARD = R"(
view
  o o o o o o o
  o o o o o o o
  o o o o o o o
  o o o o o o o
  o o o o o o o
  o o o o o o o
  o o o o o o o
)";
    // As stage 1.
    static void UseStage(const std::string& head, const std::string& board = BOARD)
    {
        using platform::JsonNode;
        // The same table of one row serves as map_data and as stage.
        JsonNode row = JsonNode::Object(), tables = JsonNode::Object();
        row.Set("stage_id", 1);
        row.Set("data", ReadStageText(head + "stars 1 2 3\n" + board, 1).stage->ToStoredText());
        JsonNode table = JsonNode::Object();
        table.Set("data", JsonNode::Array({row}));
        tables.Set("map_data", table);
        tables.Set("stage", table);
        StageTable::Use(std::make_unique<JsonStageTable>(tables));
    }
};

TEST_F(PlayThroughTest, ClearsAndRepeats)
{
    UseStage("moves 30\ncolours 1 2 3 4 5\ncollect 15 block 2\n");
    PlayThrough player;
    const PlayedStage first = player.Play(1, 7);
    EXPECT_EQ(first.Outcome, "clear");
    EXPECT_GE(first.Moves, 2);
    EXPECT_LE(first.Moves, 30);
    EXPECT_EQ(first.Stars, 3);
    EXPECT_NE(player.Play(1, 8), first);
    // Seed 7 comes again after a game with seed 8 on the same player, so nothing of that game may
    // carry over.
    EXPECT_EQ(player.Play(1, 7), first);
}

TEST_F(PlayThroughTest, Fails)
{
    // The board has 49 cells, so 150 blocks of one colour are out of reach in three moves, and the
    // game ends when these are used up.
    UseStage("moves 3\ncolours 1 2 3 4 5\ncollect 150 block 2\n");
    const PlayedStage played = PlayThrough().Play(1, 7);
    EXPECT_EQ(played.Outcome, "fail");
    EXPECT_EQ(played.Moves, 3);
}

// Grass grows only when the board has come to rest, and not after a move that cut some.
TEST_F(PlayThroughTest, CutsGrassWithATapBeforeItGrows)
{
    UseStage("moves 9\ncolours 1 2 3 4 5\ncollect all grass\n", R"(
view
  o o o o o o o
  o o o o o o o
  g g g s g g g
  o o o o o o o
  o o o o o o o
key
  g = grass
  s = special 2, grass
)");
    PlayThrough player;
    // The special block lies in the grass row, and a single tap on it has to cut all seven cells,
    // whatever colours the seed gives.
    for (int seed = 1; seed <= 5; ++seed)
        EXPECT_EQ(player.Play(1, seed).Moves, 1);
}

TEST_F(PlayThroughTest, NamesAStageThatIsntThere)
{
    UseStage("moves 3\ncolours 1 2 3 4 5\ncollect 150 block 2\n");
    PlayThrough player;
    EXPECT_THROW(player.Play(2, 7), std::invalid_argument);
}
}
}
