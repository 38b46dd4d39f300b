/*
 * Checks how instruments and washing machines spread notes and bubbles over the blocks of the
 * board: on different blocks, and no more than the mission has use for. Tests hit the obstacles
 * and count blocks by their subtype, or watch for spawn records before anything lands.
 */
#include "puzzle/model/records/Spawn.h"
#include "puzzle/model/state/IGDataGame.h"
#include "tests/puzzle/view/ObstacleFixture.h"

namespace game
{
namespace
{
using testing::IsEmpty;
using testing::SizeIs;

class SpreadingTest : public ObstacleFixture
{
protected:
    ~SpreadingTest() override
    {
        // Runs after each test: no target may stay reserved, and no spawn may still be counted as
        // under way.
        EXPECT_THAT(Mono().SpawnTileObjectUsedList(), IsEmpty());
        EXPECT_EQ(IGData::SpawnInfo::Count(), 0);
    }

    void StartWashing(const std::string& mission)
    {
        StartWith({"w w . w w", "w w . w w"}, "w = washing machine", mission);
    }
    std::vector<BlockObject*> BlocksWith(uint8_t subType) const
    {
        return game.Board().GetTileObjectsListInLayer<BlockObject>(
            BlockObject::LAYER, [subType](BlockObject& block) { return block.SubType() == subType; });
    }

    static constexpr int OTHER_MACHINE = At(8, 1);
};

TEST_F(SpreadingTest, NotesThatAreUnderWayTogetherLandOnDifferentBlocks)
{
    StartWith({"m m m m m", "m m m m m", "m m m m m"}, "m = instrument");
    // Fifteen hits in one step, row by row: i = 7 hits At(7, 2).
    for (int i = 0; i < 15; ++i)
        Hit(At(5 + i % 5, 1 + i / 5));
    Settle();
    EXPECT_THAT(BlocksWith(EBlockObjectSubType::NOTE), SizeIs(15));
}

TEST_F(SpreadingTest, AllMachinesRunDryTogetherAndLeaveWithTheLastBubble)
{
    StartWashing("collect 10 bubble");
    std::string steps;
    for (int bubble = 1; bubble < 10; ++bubble)
    {
        HitAndSettle(At(6, 2));
        // Watches a machine that is not hit. The last character of its clip's name is the stage it
        // shows, which goes up after every third bubble.
        steps += ClipOf(Obstacle(OTHER_MACHINE)).back();
    }
    EXPECT_EQ(steps, "111222333");
    HitAndSettle(FIRST);
    EXPECT_THAT(BlocksWith(EBlockObjectSubType::BUBBLE), SizeIs(10));
    EXPECT_EQ(Obstacle(FIRST), nullptr);
    EXPECT_EQ(Obstacle(At(9, 2)), nullptr);
}

TEST_F(SpreadingTest, NoBubbleIsBlownThatTheMissionHasNoUseFor)
{
    StartWashing("");
    Hit(FIRST);
    EXPECT_THAT(Watch<SpawnTileObject>(), IsEmpty());

    // The bubble already on the board is the one the mission asks for.
    StartWith({"w w . b", "w w"}, "w = washing machine\n  b = block 5 with bubble", "collect 1 bubble");
    Hit(FIRST);
    EXPECT_THAT(Watch<SpawnTileObject>(), IsEmpty());
    EXPECT_NE(Obstacle(FIRST), nullptr);
}
}
}
