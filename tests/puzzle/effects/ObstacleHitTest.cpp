/*
 * Plays hits on obstacles, floors and walls of small drawn boards, and checks the layers, the
 * clips and sprites, and what the mission still wants. StartWith draws the cells: the first letter
 * stands on FIRST, which is At(5, 1), and each further column adds one to the index. A test then
 * posts hits and either lets the board settle to see the outcome, or looks at once with Watch for
 * the records which the hits caused. Hits posted without settling between them count as
 * simultaneous.
 */
#include "puzzle/model/records/Influence.h"
#include "puzzle/model/records/Turn.h"
#include "tests/puzzle/view/ObstacleFixture.h"

namespace game
{
namespace
{
using Type = EObstacleObjectType;
using testing::IsEmpty;
using testing::SizeIs;

class ObstacleHitTest : public ObstacleFixture
{
};

TEST_F(ObstacleHitTest, AnObstacleTakesAsManyHitsAsItHasLayersAndCountsOnce)
{
    // The last number is how many layers the obstacle is drawn with, and so how many hits it has
    // to take.
    const std::tuple<std::string, uint8_t, int> kinds[] = {
        {"box", Type::BOX, 3},
        {"temp", Type::TEMP, 2},
        {"fire cracker", Type::FIRE_CRACKER, 3},
        {"jail", Type::JAIL, 3},
        {"prison", Type::PRISON, 3},
        {"number box", Type::NUMBER_BOX, 1},
        {"rocket box", Type::ROCKET_BOX, 3},
    };
    for (const auto& [name, type, layers] : kinds)
    {
        // Cages are drawn around a block; the other kinds have their cell to themselves.
        const char* inside = type == Type::JAIL || type == Type::PRISON ? ", block 5" : "";
        StartWith({"x"}, "x = " + name + ' ' + std::to_string(layers) + inside, "collect all " + name);
        const TileObject* obstacle = Obstacle(FIRST);
        // With 3 layers this sees the values 3, 2 and 1. The same object has to stay on the cell
        // throughout, and the mission's count stays at 1 until the last layer is gone.
        for (int left = layers; left > 0; --left)
        {
            ASSERT_EQ(Obstacle(FIRST), obstacle) << name;
            EXPECT_EQ(obstacle->TypeValue(), left) << name;
            EXPECT_EQ(Left(type), 1) << name;
            HitAndSettle(FIRST);
        }
        EXPECT_EQ(Obstacle(FIRST), nullptr) << name;
        // The pointer may still be read, as a removed obstacle returns to its pool and is not
        // deleted.
        EXPECT_FALSE(obstacle->IsActive()) << name << " is back in its pool";
        EXPECT_EQ(Left(type), 0) << name;
    }
}

TEST_F(ObstacleHitTest, WhatASkillHitsShowsOneLayerLess)
{
    for (const std::string name : {"box", "jail", "prison", "fire cracker", "rocket box"})
    {
        const std::string inside = name == "jail" || name == "prison" ? ", block 5" : "";
        // The second obstacle starts with 2 layers and is not hit. It is the pattern for how the
        // first has to look once it went from 3 to 2.
        StartWith({"x . y"}, "x = " + name + " 3" + inside + "\n  y = " + name + " 2" + inside);
        Hit(FIRST, ObstacleObject::LAYER, {.UseSkill = true});
        Settle();
        // The pattern is at rest, so the obstacle that was hit gets time to come to rest as well.
        Frames(60);
        EXPECT_EQ(ClipOf(Obstacle(FIRST)), ClipOf(Obstacle(FIRST + 2))) << name;
    }
}

TEST_F(ObstacleHitTest, ABoxShowsWhatItHoldsAndLeavesItInItsPlace)
{
    StartWith({"5", "b"}, "b = box holds special 2");
    Hit(At(5, 2));
    // Looks while the box is breaking; after settling, the box is gone and its cell holds the
    // special block.
    Frames(3);
    EXPECT_EQ(ClipOf(Obstacle(At(5, 2))), "OB_box_hit4");
    EXPECT_EQ(SpriteOf(Obstacle(At(5, 2)), "block"), "FX2_cross_All");
    Settle();
    EXPECT_EQ(Block(At(5, 2))->Type(), EBlockObjectType::SPECIAL);
    EXPECT_EQ(Block(At(5, 2))->TypeValue(), 2);
}

TEST_F(ObstacleHitTest, ABlockFitsIntoItsCageAndGrowsBackOnceFree)
{
    for (const char* cage : {"jail", "prison"})
    {
        StartWith({"x"}, std::string("x = ") + cage + " 2, block 5");
        HitAndSettle(FIRST);
        // One of two layers is left, so the block is still caged and drawn smaller than its full
        // size.
        EXPECT_LT(Block(FIRST)->GetObject().Scale().x, 1) << cage;
        HitAndSettle(FIRST);
        Frames(10);
        EXPECT_EQ(Block(FIRST)->GetObject().Scale().x, 1) << cage;
    }
}

TEST_F(ObstacleHitTest, ABlockOfAnyColourComesOutInOneOfTheStagesColours)
{
    StartWith({"5 . 5 . 5", "b . b . b"}, "b = box holds random");
    for (const int cell : {At(5, 2), At(7, 2), At(9, 2)})
    {
        Hit(cell);
        Frames(3);
        // Has to be read before the board settles, as the box that shows the sprite is gone
        // afterwards.
        const std::string shown = SpriteOf(Obstacle(cell), "block");
        Settle();
        EXPECT_THAT(Mono().NormalBlockSpawnValues(), testing::Contains(Block(cell)->TypeValue()));
        // The colour is drawn at random, so the sprite is compared with the block that came out: a
        // value of 3 needs "block_03".
        EXPECT_EQ(shown, "block_0" + std::to_string(Block(cell)->TypeValue()));
    }
}

TEST_F(ObstacleHitTest, OnlyTheLastCrackerHitsItsNeighbours)
{
    StartWith({"f b"}, "f = fire cracker 2\n  b = box 3");
    // The first hit leaves one cracker and the box at 3. The second uses up the last one, which
    // takes a layer off the box.
    HitAndSettle(FIRST);
    EXPECT_EQ(Obstacle(FIRST + 1)->TypeValue(), 3);
    HitAndSettle(FIRST);
    EXPECT_EQ(Obstacle(FIRST + 1)->TypeValue(), 2);
}

TEST_F(ObstacleHitTest, TheRocketsOfACrateHitWhatTheMissionNeeds)
{
    StartWith({"r . b b b"}, "r = rocket box 2\n  b = box", "collect all box");
    HitAndSettle(FIRST);
    EXPECT_EQ(Left(Type::BOX), 3);
    // The first hit cost the crate a layer and no box. This one sets the rockets free, and they
    // reach all three boxes across the gap.
    HitAndSettle(FIRST);
    EXPECT_EQ(Left(Type::BOX), 0);
    EXPECT_THAT(Mono().ProjectileUsedList(), IsEmpty());
}

TEST_F(ObstacleHitTest, CandlesVanishOnceWhenTheLastOnesGoOutTogether)
{
    StartWith({"c c c . c"}, "c = candle", "collect all candle");
    HitAndSettle(FIRST);
    HitAndSettle(FIRST); // It is out already.
    ASSERT_NE(Obstacle(FIRST), nullptr);

    // Both hits are posted before the next step, so the last two candles of the group go out
    // together and must finish it with a single effect.
    Hit(FIRST + 1);
    Hit(FIRST + 2);
    EXPECT_THAT(Watch<FinishedInfluenceToCandleEffect>(), SizeIs(1));
    EXPECT_EQ(Obstacle(FIRST), nullptr);
    EXPECT_NE(Obstacle(FIRST + 4), nullptr) << "another group";
    EXPECT_EQ(Left(Type::CANDLE), 1);
}

TEST_F(ObstacleHitTest, CandlesVanishWheneverOneThatIsOutIsHitAgain)
{
    // Moves the second hit on the first candle through 50 frames after the one that puts out its
    // neighbour. At any distance the group has to vanish and count once.
    for (int delay = 0; delay < 50; ++delay)
    {
        StartWith({"c c"}, "c = candle", "collect all candle");
        HitAndSettle(FIRST);
        Hit(FIRST + 1);
        Frames(delay);
        Hit(FIRST, ObstacleObject::LAYER);
        Settle();
        EXPECT_EQ(Left(Type::CANDLE), 0) << delay;
    }
}

TEST_F(ObstacleHitTest, AnAccordionFoldsFromItsButtonWhereverItIsHit)
{
    // The cells form a path from FIRST over At(7, 1) down to At(7, 2). Each fold takes away the
    // far end, whichever cell was hit.
    StartWith({"a a a", ". . a"}, "a = accordion", "collect all accordion");
    EXPECT_EQ(SpriteOf(Obstacle(FIRST), "road1"), "obstacle_accordion_dir_16_1");
    EXPECT_EQ(SpriteOf(Obstacle(At(7, 1)), "road1"), "obstacle_accordion_dir_12_2");

    Hit(FIRST);
    Hit(FIRST + 1); // Hits that come together fold it once.
    Settle();
    EXPECT_EQ(Obstacle(At(7, 2)), nullptr);
    // The corner has become the end of the path and changes its sprite accordingly.
    EXPECT_EQ(SpriteOf(Obstacle(At(7, 1)), "road1"), "obstacle_accordion_dir_8_3");

    HitAndSettle(At(7, 1));
    EXPECT_EQ(Obstacle(At(7, 1)), nullptr);
    EXPECT_EQ(Left(Type::ACCORDION), 1);
    // Two cells are left, and this hit removes both. The mission counts the accordion here, not
    // cell by cell.
    HitAndSettle(FIRST);
    EXPECT_THAT(
        game.Board().GetTileObjectsListInLayer<ObstacleObject>(ObstacleObject::LAYER, [](ObstacleObject& left)
                                                               { return Type::IsAccordion(left.Type()); }),
        IsEmpty());
    EXPECT_EQ(Left(Type::ACCORDION), 0);
}

TEST_F(ObstacleHitTest, IceShowsItsLowerLayerAndLeavesWithIt)
{
    StartWith({"i"}, "i = ice 2, block 5");
    HitAndSettle(FIRST);
    EXPECT_EQ(Floor(FIRST)->TypeValue(), 1);
    EXPECT_EQ(ClipOf(Floor(FIRST)), "OB_board_aircap_idle");
    HitAndSettle(FIRST);
    EXPECT_EQ(Floor(FIRST), nullptr);
}

TEST_F(ObstacleHitTest, CutGrassIsReportedToTheRulesOfTheTurn)
{
    StartWith({"g"}, "g = grass, block 5");
    Hit(FIRST);
    // The record is looked for directly after the hit, without settling first.
    const auto cut = Watch<ReduceInfo>();
    ASSERT_THAT(cut, SizeIs(1));
    EXPECT_EQ(cut[0].Index, FIRST);
    EXPECT_EQ(cut[0].Turn, 20);
    EXPECT_EQ(Floor(FIRST), nullptr);
}

TEST_F(ObstacleHitTest, PaintCountsOnce)
{
    StartWith({"p"}, "p = paint, block 5", "collect all paint");
    Hit(FIRST, BoardObject::LAYER);
    EXPECT_THAT(Watch<CheckCollectMissionObject>(), SizeIs(1));
    EXPECT_TRUE(Floor(FIRST)->IsPainted());
    // The floor is painted already, so another hit reports nothing to the mission.
    Hit(FIRST, BoardObject::LAYER);
    EXPECT_THAT(Watch<CheckCollectMissionObject>(), IsEmpty());
}

TEST_F(ObstacleHitTest, ABlastBreaksWoodenWallsAndLeavesSteelOnes)
{
    StartWith({"5|x!6"}, "x = special 2");
    const auto walls = [this]
    { return game.Board().GetTileObjectsListInLayer<BoundaryObject>(BoundaryObject::LAYER); };
    ASSERT_THAT(walls(), SizeIs(2));
    HitAndSettle(FIRST + 1);
    ASSERT_THAT(walls(), SizeIs(1));
    EXPECT_EQ(SpriteOf(walls()[0], "body"), "boundary_wall_steel2");
    // The wall that is left stands to the right of the special block, 38 from the middle of its
    // cell, so it is the one drawn as "!".
    EXPECT_EQ(PartOf(walls()[0], "body").WorldPosition().x, IGBaseEffect::CellPosition(FIRST + 1).x + 38);
}

TEST_F(ObstacleHitTest, ACloudAndAStarHoldTheirCellUntilTheyHaveLanded)
{
    StartWith({"i"}, "i = ice, block 5");
    RequestInfluenceToStarEffect star(At(1, 1), FIRST);
    star.ToObject = Floor(FIRST);
    EngineExtension::CreateEntityData(star);
    Frames(1);
    // The cell is busy during the flight, though the ice gains its second layer by the time the
    // board has settled.
    EXPECT_TRUE(game.Board().IsBusyTile(FIRST));
    Settle();
    EXPECT_EQ(Floor(FIRST)->TypeValue(), 2);

    EngineExtension::CreateEntityData(RequestInfluenceToCloudEffect(At(1, 1), FIRST));
    // Even after 40 frames the cloud has to hold its cell.
    Frames(40);
    EXPECT_TRUE(game.Board().IsBusyTile(FIRST));
    Settle();
    EXPECT_EQ(Floor(FIRST)->SubTypeValue(), 1);
}
}
}
