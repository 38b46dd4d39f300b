/*
 * Follows a swap from the drag to its verdict with the swap controller alone. The first frame
 * accepts the drag and asks for an effect, the second exchanges the blocks, and the third decides
 * whether they stay or return. No match search runs here, so a test marks a block as DESTROYING to
 * stand for a match. The turn is taken when the swap starts: a return gives it back, and a swap
 * that counts leaves a CostTurn record. Both cells are busy until the outcome is known.
 */
#include "EngineFixture.h"

#include "puzzle/engine/movement/IGSwapController.h"
#include "puzzle/engine/touch/IGTouchController.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/kinds/ETriggerObjectType.h"
#include "puzzle/model/records/Removal.h"
#include "puzzle/model/records/Swap.h"
#include "puzzle/model/records/Turn.h"
#include "puzzle/model/state/IGDataResult.h"
#include "puzzle/model/store/ConsumeRecords.h"

namespace game
{
namespace
{
using Special = EBlockObjectTypeValue::Special;

class SwapTest : public EngineFixture
{
protected:
    // Two neighbours in one row, so a drag from one to the other is a legal swap.
    static constexpr int LEFT = 3 + 4 * SIZE;
    static constexpr int RIGHT = LEFT + 1;

    void Start(const std::function<void(ViewData&)>& change = nullptr)
    {
        Build(change);
        IGData::Result::PrivateTurn = 5;
        left = Block(LEFT);
        // These pointers stay with the blocks and not with the cells. After an exchange, left
        // stands in the RIGHT cell.
        right = Block(RIGHT);
    }

    // One frame of the swap rules alone, in which the view answers at once.
    void Frame()
    {
        // Answers come before the step, so an effect requested in one frame is finished in the
        // next. With the order reversed, a swap would need fewer frames and the counts in the
        // tests would be off.
        ConsumeRecords<RequestSwapStartEffect>(
            [](const SwapInfo& info) { EngineExtension::CreateEntityData(FinishedSwapStartEffect(&info)); });
        ConsumeRecords<RequestSwapReturnEffect>(
            [](const SwapInfo& info) { EngineExtension::CreateEntityData(FinishedSwapReturnEffect(&info)); });
        engine.SwapController()->AdvanceTime(0);
    }
    void Drag(int from, int to)
    {
        EngineExtension::CreateEntityData(Swap{.LeftIndex = from, .RightIndex = to});
        Frame();
    }
    // Runs up to the frame before the verdict.
    void Exchange()
    {
        Drag(LEFT, RIGHT);
        // The second frame finishes the start effect and puts the blocks into each other's cells.
        Frame();
    }

    template <class T>
    static std::vector<T> Take()
    {
        std::vector<T> taken;
        // Taking a record also removes it, so a second call finds only newer ones.
        ConsumeRecords<T>([&](T& record) { taken.push_back(record); });
        return taken;
    }
    bool IsBusy(int index) { return engine.SharedBoard()->IsBusyTile(index); }

    BlockObject* left = nullptr;
    BlockObject* right = nullptr;
};

TEST_F(SwapTest, ComesBackWhenNothingMatches)
{
    Start();
    Exchange();
    EXPECT_EQ(Block(RIGHT), left);
    // One of the 5 turns is already gone, though nobody knows yet if the swap will hold.
    EXPECT_EQ(IGData::Result::PrivateTurn, 4);
    EXPECT_TRUE(IsBusy(LEFT) && IsBusy(RIGHT));

    Frame(); // The verdict falls in this frame.
    EXPECT_TRUE(ETileObjectState::IsSwaping(left->State(), ETileObjectState::SWAP_RETURN));
    // Finishes the return effect. The blocks are home again, the cells are free and the turn is
    // back.
    Frame();
    EXPECT_EQ(Block(LEFT), left);
    EXPECT_EQ(Block(RIGHT), right);
    EXPECT_TRUE(ETileObjectState::IsIdle(left->State()) && ETileObjectState::IsIdle(right->State()));
    EXPECT_FALSE(IsBusy(LEFT) || IsBusy(RIGHT));
    EXPECT_EQ(IGData::Result::PrivateTurn, 5);
    EXPECT_FALSE(IGEntityManager::HasData<CostTurn>());
}

TEST_F(SwapTest, StaysAndCostsATurnAfterAMatch)
{
    Start();
    Exchange();
    // Stands for a match of the block that was dragged.
    left->ChangeStateTo(ETileObjectState::DESTROYING);
    Frame();
    const auto turns = Take<CostTurn>();
    ASSERT_EQ(turns.size(), 1u);
    // The record carries -1, while PrivateTurn stays at the 4 it had since the start. It must not
    // be lowered a second time.
    EXPECT_EQ(turns[0].Count, -1);
    EXPECT_TRUE(ETileObjectState::IsIdle(right->State()));
    EXPECT_FALSE(IsBusy(LEFT));
    EXPECT_TRUE(IsBusy(RIGHT)) << "the removal frees it";
    EXPECT_EQ(IGData::Result::PrivateTurn, 4);
}

TEST_F(SwapTest, FreesTheEmptyCellThatAMatchedBlockCameFrom)
{
    Start([](ViewData& view) { view.SetBlockType(RIGHT, EBlockObjectType::NONE); });
    Exchange();
    EXPECT_EQ(Block(RIGHT), left);
    left->ChangeStateTo(ETileObjectState::DESTROYING);
    Frame();
    // No block came back to this cell, so nothing else would free it.
    EXPECT_FALSE(IsBusy(LEFT));
    EXPECT_EQ(Take<CostTurn>().size(), 1u);
}

TEST_F(SwapTest, LeavesBlocksExchangedForTesters)
{
    Start();
    IGData::Result::TestMode = true;
    Exchange();
    Frame();
    // The third frame would normally send the blocks back. In test mode they stay, and no turn is
    // charged.
    EXPECT_EQ(Block(RIGHT), left);
    EXPECT_FALSE(IsBusy(LEFT) || IsBusy(RIGHT));
    EXPECT_FALSE(IGEntityManager::HasData<CostTurn>());
}

TEST_F(SwapTest, RefusesWhatIsNotAllowed)
{
    struct Case
    {
        const char* name;
        std::function<void(ViewData&)> stage;
        std::function<void()> before;
    };
    const auto obstacle = [](uint8_t type)
    {
        // The inner lambda is called after the outer one has returned, so it has to hold the type
        // by value.
        return [type](ViewData& view)
        {
            view.SetObstacleType(RIGHT, type);
            view.SetObstacleTypeValue(RIGHT, 1);
        };
    };
    const Case cases[] = {
        {"no block to drag", [](ViewData& view) { view.SetBlockType(LEFT, EBlockObjectType::NONE); }, {}},
        {"a box in the way", obstacle(EObstacleObjectType::BOX), {}},
        {"a caged block", obstacle(EObstacleObjectType::JAIL), {}},
        {"a busy cell", {}, [this] { engine.SharedBoard()->SetTileAsBusy(RIGHT, true); }},
        {"a moving block", {}, [this] { right->ChangeStateTo(ETileObjectState::MOVING); }},
        {"no turns left", {}, [] { IGData::Result::PrivateTurn = 0; }},
        {"mirror balls combine", {}, [] { EngineExtension::CreateEntityData(CombineDoubleMirrorBall{}); }},
    };
    for (const Case& refused : cases)
    {
        SCOPED_TRACE(refused.name);
        engine.ClearController();
        IGEntityManager::Clear();
        Start(refused.stage);
        // An empty function converts to false, so cases without a second step skip this.
        if (refused.before)
            refused.before();
        // Read after the case's own change, as one of them sets the turns to 0.
        const int turns = IGData::Result::PrivateTurn;
        EngineExtension::CreateEntityData(Swap{.LeftIndex = LEFT, .RightIndex = RIGHT});
        engine.SwapController()->AdvanceTime(0);
        EXPECT_FALSE(IGEntityManager::HasData<RequestSwapStartEffect>());
        // A refused drag is used up as well. If it stayed, it could start a swap in a later frame.
        EXPECT_FALSE(IGEntityManager::HasData<Swap>());
        EXPECT_EQ(IGData::Result::PrivateTurn, turns);
    }
}

TEST_F(SwapTest, BlocksLeanAgainstAWall)
{
    Start(
        [](ViewData& view)
        {
            view.SetBoundaryType(LEFT, EBoundaryObjectType::WOOD_WALL);
            // The wall belongs to the LEFT cell and stands on its right side, between the two
            // blocks.
            view.SetBoundaryTypeValue(LEFT, EDirection::RIGHT);
        });
    Drag(LEFT, RIGHT);
    EXPECT_EQ(ClipOf(left), "FX1_NormalBlock_tension_center");
    EXPECT_EQ(ClipOf(right), "FX1_NormalBlock_tension_center");
    // They only play an animation and never swap, so no cell is held.
    EXPECT_FALSE(IsBusy(LEFT));
}

TEST_F(SwapTest, SetsOffASpecialBlock)
{
    // Moved onto a normal block, swapped by one, and moved into an empty cell.
    for (const int special : {LEFT, RIGHT})
    {
        for (const bool withOther : {true, false})
        {
            if (!withOther && special == RIGHT)
                continue; // Only a block can be dragged.
            SCOPED_TRACE(testing::Message() << special << withOther);
            engine.ClearController();
            IGEntityManager::Clear();
            Start(
                [&](ViewData& view)
                {
                    SetSpecial(view, special, Special::SPECIAL_4L);
                    // The sum of both cells less one gives the other, whichever side the special
                    // block is on.
                    const int other = LEFT + RIGHT - special;
                    if (!withOther)
                        view.SetBlockType(other, EBlockObjectType::NONE);
                    view.SetBoardType(special, EBoardObjectType::PAINT);
                    view.SetBoardTypeValue(special, EBoardObjectTypeValue::Paint::PAINT_ON);
                });
            // Two frames are enough: a special block goes off as soon as it arrives and doesn't
            // wait for the verdict.
            Exchange();
            const auto removals = Take<RequestSingleRemove>();
            ASSERT_EQ(removals.size(), 1u);
            EXPECT_EQ(removals[0].Index, LEFT + RIGHT - special) << "from its new cell";
            EXPECT_TRUE(removals[0].RemoveInfo->IncludePaint) << "it left a painted cell";
            EXPECT_EQ(Take<CostTurn>().size(), 1u);
            // The cell it left is free at once, while the removal works at the new one.
            EXPECT_FALSE(IsBusy(special));
        }
    }
}

TEST_F(SwapTest, GivesAMirrorBallItsColour)
{
    Start([](ViewData& view) { SetSpecial(view, LEFT, Special::SPECIAL_5L); });
    Exchange();
    const auto removals = Take<RequestSingleRemove>();
    ASSERT_EQ(removals.size(), 1u);
    EXPECT_EQ(removals[0].Index, RIGHT);
    // The ball takes the colour of the block it was swapped with, which by now stands in the LEFT
    // cell.
    EXPECT_EQ(removals[0].RemoveInfo->DstTypeValue, right->TypeValue());
    EXPECT_EQ(removals[0].RemoveInfo->CombineTypeValue, Special::SPECIAL_5L);
    // Marks the partner while the ball is at work. The next frame settles what becomes of it.
    EXPECT_EQ(right->State(), ETileObjectState::IGNORE_RAINBOW);
}

TEST_F(SwapTest, ABlockPlaysOnIfItsMirrorBallDoesntStrikeIt)
{
    for (const bool isStruck : {true, false})
    {
        engine.ClearController();
        IGEntityManager::Clear();
        Start([](ViewData& view) { SetSpecial(view, LEFT, Special::SPECIAL_5L); });
        Exchange();
        // Stands for the ball choosing this block as a target.
        if (isStruck)
            right->ChangeStateTo(ETileObjectState::WAIT_DESTROYING);
        Frame();
        EXPECT_EQ(ETileObjectState::IsIdle(right->State()), !isStruck);
        // A struck block keeps its cell busy for the removal. One that was spared goes idle and
        // its cell is free again.
        EXPECT_EQ(IsBusy(LEFT), isStruck);
    }
}

TEST_F(SwapTest, CombinesTwoSpecialBlocks)
{
    struct Case
    {
        uint8_t left;
        uint8_t right;
        bool combines;
        bool mirrorBalls;
    };
    // The middle pair does not count as combining for the start effect, yet it still ends in a
    // combine request and costs a turn like the others.
    for (const Case& pair : {Case{Special::SPECIAL_22, Special::SPECIAL_5TL, true, false},
                             Case{Special::SPECIAL_22, Special::SPECIAL_7T, false, false},
                             Case{Special::SPECIAL_5L, Special::SPECIAL_5L, true, true}})
    {
        engine.ClearController();
        IGEntityManager::Clear();
        Start(
            [&](ViewData& view)
            {
                SetSpecial(view, LEFT, pair.left);
                SetSpecial(view, RIGHT, pair.right);
            });
        Drag(LEFT, RIGHT);
        EXPECT_EQ(IGEntityManager::GetDataList<RequestSwapStartEffect>().at(0)->CombineBlock, pair.combines);
        // Touch is switched off as soon as the drag of two mirror balls is accepted, before they
        // are exchanged. The record beside it blocks further swaps.
        EXPECT_EQ(engine.TouchController()->IsActivated(), !pair.mirrorBalls);
        EXPECT_EQ(IGEntityManager::HasData<CombineDoubleMirrorBall>(), pair.mirrorBalls);
        Frame();
        const auto combinations = Take<RequestSpecialBlockCombine>();
        ASSERT_EQ(combinations.size(), 1u);
        // The dragged block now stands in RIGHT, so that cell comes first and LEFT second.
        EXPECT_EQ(combinations[0].PrevIndex, RIGHT);
        EXPECT_EQ(combinations[0].CurrIndex, LEFT);
        EXPECT_EQ(Take<CostTurn>().size(), 1u);
    }
}

TEST_F(SwapTest, DeliversABlockToItsGoal)
{
    Start(
        [](ViewData& view)
        {
            view.SetBlockType(LEFT, EBlockObjectType::GOTO_GOAL);
            view.SetTileObjectType(ETileObjectAttr::TRIGGER, RIGHT, ETriggerObjectType::GOAL_POINT);
        });
    Exchange();
    // The other block makes the match, so the swap holds and the delivered block remains on the
    // goal.
    right->ChangeStateTo(ETileObjectState::DESTROYING);
    Frame();
    const auto removals = Take<RequestSingleRemove>();
    ASSERT_EQ(removals.size(), 1u);
    // The block on the goal is removed although it matched nothing itself.
    EXPECT_EQ(removals[0].Index, RIGHT);
}
}
}
