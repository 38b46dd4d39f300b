/*
 * Sets off special blocks and follows the removal over several frames until the board is calm. The
 * view is not there, so the tests play its part: they take the targets that the engine announces
 * and create the records which say that a projectile has landed or a blast has begun. A target
 * stays reserved between these two moments. Tests that build more than one board clear the
 * controllers and the records in between.
 */
#include "RemovalFixture.h"

#include "puzzle/engine/touch/IGTouchController.h"

namespace game
{
namespace
{
using Special = EBlockObjectTypeValue::Special;

class SpecialRemovalTest : public RemovalFixture
{
protected:
    static constexpr int CENTER = 5 + 5 * SIZE;

    // A special block in the middle, which is then hit.
    void SetOff(uint8_t kind, RemoveInfo info = {}, const std::function<void(ViewData&)>& change = nullptr)
    {
        Build(
            [&](ViewData& view)
            {
                // The change runs after this line, so it can still alter the middle.
                SetBlock(view, CENTER, EBlockObjectType::SPECIAL, kind);
                if (change)
                    change(view);
            });
        EngineExtension::CreateEntityData(RequestSingleRemove{
            .Index = CENTER, .RemoveInfo = std::make_shared<RemoveInfo>(std::move(info))});
        // A single frame: blasts are under way and targets are announced, but nothing has landed
        // yet.
        Frame();
    }
    // Cells come in rising order, so the result can be compared directly with a list of targets.
    // Blocks that aren't normal don't count, even if their value is the same.
    std::vector<int> CellsOfColour(uint8_t colour)
    {
        std::vector<int> cells;
        for (int i = 0; i < SIZE * SIZE; ++i)
        {
            if (Block(i) && EBlockObjectType::IsNormal(Block(i)->Type()) && Block(i)->TypeValue() == colour)
                cells.push_back(i);
        }
        return cells;
    }
    // Reports what the view does when projectiles arrive.
    void Land(const std::vector<int>& cells)
    {
        for (const int cell : cells)
        {
            // Two records for each landing: the delayed removal may strike a reserved cell, and
            // the second record ends the reservation.
            EngineExtension::CreateEntityData(RequestSingleRemove{
                .Index = cell,
                .RemoveInfo = std::make_shared<RemoveInfo>(RemoveInfo{.DelayedRemove = true})});
            EngineExtension::CreateEntityData(RemoveProjectileUsedList{.Index = cell});
        }
        Settle();
    }
};

TEST_F(SpecialRemovalTest, TheRangeOfACrossReachesAllItsCells)
{
    Build();
    EngineExtension::CreateEntityData(
        SpecialBlockRemoveEffect{.Index = CENTER, .TypeValue = Special::SPECIAL_4L, .DrawRangeEffect = true});
    Settle();
    // The playing field is nine cells wide and high, so the cross hits 9 + 9 - 1 = 17 cells.
    EXPECT_EQ(TakeHits().size(), 17u);
    EXPECT_EQ(Take<RequestRemoveRangeEffect>().size(), 1u);
    ExpectCalm();
}

TEST_F(SpecialRemovalTest, RoundBlastsTravelSlower)
{
    for (const uint8_t kind : {Special::SPECIAL_4L, Special::SPECIAL_5TL})
    {
        engine.ClearController();
        IGEntityManager::Clear();
        Build();
        EngineExtension::CreateEntityData(SpecialBlockRemoveEffect{.Index = CENTER, .TypeValue = kind});
        Frame();
        // Throws away the hits of the first frame, so that only later ones are counted.
        TakeHits();
        // The first frame's 1/60 s is taken off, which leaves about 0.0093 s. By 0.026 s the cross
        // has reached four more cells and the round blast none.
        Frame(0.026 - 1.0 / 60);
        EXPECT_EQ(TakeHits().size(), kind == Special::SPECIAL_4L ? 4u : 0u);
    }
}

TEST_F(SpecialRemovalTest, AProjectileKeepsItsTargetUntilItLands)
{
    SetOff(Special::SPECIAL_22);
    const std::vector<int> targets = TakeTargets();
    ASSERT_EQ(targets.size(), 1u);
    EXPECT_GT(IGData::Coordinate::GetDistanceBetweenIndexes(targets[0], CENTER), 0);
    EXPECT_TRUE(TheBoard().IsBusyTile(targets[0]));
    EXPECT_EQ(engine.RemoveController()->ProjectileUsedList(), targets);

    // An ordinary removal can't take a block that a projectile is flying to. Only the landing
    // does.
    Remove(targets);
    EXPECT_NE(Block(targets[0]), nullptr);
    Land(targets);
    EXPECT_EQ(Block(targets[0]), nullptr);
    ExpectCalm();
}

TEST_F(SpecialRemovalTest, AMirrorBallTakesItsColourOrTheMostFrequent)
{
    // The colour is given here, so it doesn't matter how often it occurs.
    SetOff(Special::SPECIAL_5L, {.CombineTypeValue = Special::SPECIAL_5L, .DstTypeValue = 3});
    EXPECT_EQ(TakeTargets(), CellsOfColour(3));

    engine.ClearController();
    IGEntityManager::Clear();
    SetOff(Special::SPECIAL_5L, {},
           [](ViewData& view)
           {
               // Fills a whole row of the field with colour 2, which makes it the most frequent
               // one.
               for (int x = 1; x < 10; ++x)
                   view.SetBlockTypeValue(At(x, 7), 2);
           });
    const std::vector<int> targets = TakeTargets();
    EXPECT_EQ(targets, CellsOfColour(2));
    Land(targets);
    EXPECT_TRUE(CellsOfColour(2).empty());
    ExpectCalm();
}

TEST_F(SpecialRemovalTest, TwoMirrorBallsClearTheBoard)
{
    Build(
        [](ViewData& view)
        {
            SetBlock(view, CENTER, EBlockObjectType::SPECIAL, Special::SPECIAL_5L);
            SetBlock(view, CENTER + 1, EBlockObjectType::SPECIAL, Special::SPECIAL_5L);
            // A box with number 1 breaks in this blast and one with 4 stays. The GOTO_GOAL block
            // must survive too.
            SetObstacle(view, At(2, 2), EObstacleObjectType::NUMBER_BOX, 1);
            SetObstacle(view, At(8, 2), EObstacleObjectType::NUMBER_BOX, 4);
            SetObstacle(view, At(3, 8), EObstacleObjectType::KEY_BOX);
            SetBlock(view, At(7, 8), EBlockObjectType::GOTO_GOAL);
        });
    // Touch is off while two mirror balls combine. The removal has to turn it on again, which is
    // checked below.
    engine.TouchController()->SetActiveController(false);
    EngineExtension::CreateEntityData(
        RequestSpecialBlockCombine{.PrevIndex = CENTER, .CurrIndex = CENTER + 1});
    Frame();
    const std::vector<int> targets = TakeTargets();
    EXPECT_GT(targets.size(), 70u);

    // The view's blast.
    EngineExtension::CreateEntityData(SpecialBlockRemoveEffect{
        .Index = CENTER, .TypeValue = Special::SPECIAL_5L, .CombineTypeValue = Special::SPECIAL_5L_5L});
    // The centre and the sequence flag make these cells part of the one blast at CENTER.
    Remove(targets, {.CenterIndex = CENTER, .SequenceRemove = true, .SpecialRemoveRange = true});
    Settle();
    EXPECT_TRUE(engine.TouchController()->IsActivated());
    std::size_t left = 0;
    for (const uint8_t colour : {1, 2, 3, 4})
        left += CellsOfColour(colour).size();
    // Three cells carry obstacles, and the blast is spent on those instead of the blocks beneath.
    // This holds for the box that broke as well.
    EXPECT_EQ(left, 3u) << "only under obstacles";
    EXPECT_EQ(Obstacle(At(2, 2)), nullptr);
    ASSERT_NE(Obstacle(At(8, 2)), nullptr) << "not its turn";
    EXPECT_NE(Block(At(7, 8)), nullptr);
    TheBoard().SetTileAsBusy(CENTER + 1, false); // Its effect frees it.
    ExpectCalm();
}

TEST_F(SpecialRemovalTest, ABrokenRocketBoxReservesThreeTargets)
{
    // With a value of 2 the box takes two removals. The first only weakens it and must not fire.
    Build([](ViewData& view) { SetObstacle(view, CENTER, EObstacleObjectType::ROCKET_BOX, 2); });
    Remove({CENTER});
    Settle();
    EXPECT_TRUE(TakeTargets().empty());
    ASSERT_NE(Obstacle(CENTER), nullptr);

    Remove({CENTER});
    Settle();
    EXPECT_EQ(Obstacle(CENTER), nullptr);
    const std::vector<int> aimedAt = TakeTargets();
    EXPECT_EQ(aimedAt.size(), 3u);
    for (const int cell : aimedAt)
        EXPECT_TRUE(TheBoard().IsBusyTile(cell));
}
}
}
