// The boards of the lessons, on which the guide has the player make the moves that he has planned.
#include "tests/puzzle/game/GameFixture.h"

#include "puzzle/model/records/Removal.h"
#include "server/statics/PackagedStatics.h"
#include "server/statics/Statics.h"
#include "server/statics/story/Tutorial.h"

namespace game
{
namespace
{
using Special = EBlockObjectTypeValue::Special;

// One step of a lesson. With made left at 0, Make checks no special block after the move, and
// madeAt is ignored.
struct GuidedMove
{
    int from;
    int to;           // The same cell for a tap.
    uint8_t made = 0; // The special block that this leaves behind.
    int madeAt = 0;   // The cell where the next move wants it.
};

// A tutorial's number and its moves in order. They share one board, so each move depends on what
// the moves before it have left.
struct GuidedBoard
{
    int tutorial;
    std::vector<GuidedMove> moves;
};

// In 202, swapping 26 and 27 must leave a SPECIAL_22 at 27, because the next move taps 27. So
// where a made block is named, its madeAt is the from or to of the following entry, and changing
// one means changing the other.
const GuidedBoard BOARDS[]{
    {201, {{16, 27}}},
    {202, {{26, 27, Special::SPECIAL_22, 27}, {27, 27}}},
    {203, {{27, 38, Special::SPECIAL_4L, 27}, {27, 27}, {27, 38, Special::SPECIAL_4L, 27}, {26, 27}}},
    {204, {{27, 16, Special::SPECIAL_5TL, 60}, {60, 60}, {49, 60, Special::SPECIAL_5TL, 82}, {82, 83}}},
    {205, {{49, 60, Special::SPECIAL_5L, 60}, {60, 71}}},
    {206, {{49, 60, Special::SPECIAL_7T, 49}, {49, 49}}},
    {207, {{49, 60, Special::SPECIAL_4L, 49}, {49, 60}}},
    {210, {{49, 60, Special::SPECIAL_4L, 60}, {60, 60}}},
};

class LessonBoard : public GameFixture
{
protected:
    static constexpr int GAMES = 10; // So many are played, because chance mustn't spoil a lesson.

    LessonBoard() { PackagedStatics::Load(); }

    void StartStageOf(int tutorial, int seed)
    {
        // The result of Find is used unchecked, so the tutorial must be in the packaged statics.
        // Its sub_type serves as the number of the stage to load.
        const int stage = Statics::Instance().tutorial.Find(tutorial)->sub_type;
        game.Start(IGData::LoadStageData(stage), seed);
        ASSERT_TRUE(game.Settle());
    }
    void Make(const GuidedMove& move)
    {
        // An empty cell here means that an earlier move or falling blocks have changed the board,
        // so it fails before any input is given.
        ASSERT_TRUE(game.Board().Get<BlockObject>(move.from) && game.Board().Get<BlockObject>(move.to));
        if (move.from == move.to)
            game.Tap(move.from);
        else
            game.Swap(move.from, move.to);
        game.Frame();
        ASSERT_TRUE(game.Settle());
        EXPECT_FALSE(IGData::State::HasState(IGData::State::CLEAR_GAME)) << "the player wants to play, too";
        if (move.made == 0)
            return;
        const auto* block = game.Board().Get<BlockObject>(move.madeAt);
        ASSERT_TRUE(block && EBlockObjectType::IsSpecial(block->Type()));
        EXPECT_EQ(block->TypeValue(), move.made);
    }
    bool HasObstacle(int cell) const { return game.Board().Get<ObstacleObject>(cell); }
};

class GuidedBoardTest : public LessonBoard, public testing::WithParamInterface<GuidedBoard>
{
};

TEST_P(GuidedBoardTest, TakesTheGuidesMoves)
{
    for (int seed = 1; seed <= GAMES; ++seed)
    {
        StartStageOf(GetParam().tutorial, seed);
        for (const GuidedMove& move : GetParam().moves)
        {
            SCOPED_TRACE(testing::Message() << "seed " << seed << ", " << move.from << " to " << move.to);
            // A failed ASSERT inside Make leaves only Make. This wrapper ends the test as well, so
            // that later moves aren't tried on a wrong board.
            ASSERT_NO_FATAL_FAILURE(Make(move));
        }
    }
}

// Each case is named after its tutorial, such as 201, so a tutorial may stand in BOARDS only once:
// the names within a suite must be unique.
INSTANTIATE_TEST_SUITE_P(Of, GuidedBoardTest, testing::ValuesIn(BOARDS),
                         [](const auto& board) { return std::to_string(board.param.tutorial); });

TEST_F(LessonBoard, ItemsFindTheirTargets)
{
    constexpr int MISSILE = 27, ROW = 93, COLUMN = 67;
    for (int seed = 1; seed <= GAMES; ++seed)
    {
        StartStageOf(208, seed);
        EXPECT_TRUE(HasObstacle(MISSILE));
        StartStageOf(209, seed);
        EXPECT_TRUE(HasObstacle(ROW));
        // The removal starts at ROW. Once the board has settled, the obstacle at COLUMN must still
        // be there, or the row item would have used up the other item's target.
        EngineExtension::CreateEntityData(
            SpecialBlockRemoveEffect{.Index = ROW, .TypeValue = Special::ITEM_HORIZONTAL});
        game.Frame();
        ASSERT_TRUE(game.Settle());
        EXPECT_TRUE(HasObstacle(COLUMN)) << "seed " << seed;
    }
}
}
}
