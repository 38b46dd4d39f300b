/*
 * Plays whole stages by machine and checks the record that comes back. A stage text is installed
 * first with UseOneStage, then a PlayThrough is asked for a stage number and a seed. Records
 * compare as a whole, which is how the repeat of a seed is checked.
 */
#include "puzzle/autoplay/PlayThrough.h"

#include "tests/puzzle/match/OneStage.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
constexpr auto BOARD = R"(
view
  o o o o o o o
  o o o o o o o
  o o o o o o o
  o o o o o o o
  o o o o o o o
  o o o o o o o
  o o o o o o o
)";

TEST(PlayThrough, ClearsAndRepeats)
{
    UseOneStage("moves 30\ncolours 1 2 3 4 5\ncollect 15 block 2\n" + std::string(BOARD));
    PlayThrough player;
    const PlayedStage first = player.Play(1, 7);
    EXPECT_EQ(first.Outcome, "clear");
    EXPECT_GE(first.Moves, 2);
    EXPECT_LE(first.Moves, 30);
    EXPECT_EQ(first.Stars, 3);
    // Seed 8 is played between the two games with seed 7, so the last line also shows that one
    // game leaves nothing behind in the player that alters the next.
    EXPECT_NE(player.Play(1, 8), first);
    EXPECT_EQ(player.Play(1, 7), first);
}

TEST(PlayThrough, Fails)
{
    // The board has 49 cells, so 150 blocks in 3 moves is out of reach and the game has to use up
    // its moves.
    UseOneStage("moves 3\ncolours 1 2 3 4 5\ncollect 150 block 2\n" + std::string(BOARD));
    const PlayedStage played = PlayThrough().Play(1, 7);
    EXPECT_EQ(played.Outcome, "fail");
    EXPECT_EQ(played.Moves, 3);
}

// Grass grows only when the board has come to rest, and not after a move that cut some.
TEST(PlayThrough, CutsGrassWithATapBeforeItGrows)
{
    UseOneStage(R"(
moves 9
colours 1 2 3 4 5
collect all grass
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
    // The special block lies in the grass row itself, so one tap on it can cut all seven cells.
    PlayThrough player;
    for (int seed = 1; seed <= 5; ++seed)
        EXPECT_EQ(player.Play(1, seed).Moves, 1);
}

TEST(PlayThrough, NamesAStageThatIsntThere)
{
    UseOneStage("moves 3\ncolours 1 2 3 4 5\ncollect 150 block 2\n" + std::string(BOARD));
    PlayThrough player;
    EXPECT_THROW(player.Play(2, 7), std::invalid_argument);
}
}
}
