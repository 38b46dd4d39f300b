/*
 * Checks how a removal reaches beyond the plain blocks it names: to neighbours, shields, ground,
 * walls, groups of cells, numbered boxes, candles and missions. A test builds a stage, posts a
 * match or a range through the fixture, and compares the hits of the first frame or the board
 * after Settle(). Tests with several rounds clear the engine and the record store before they
 * build again, because both outlive a round. Where the rules wait for the view to finish
 * something, the test posts that record or sets that state itself.
 */
#include "RemovalFixture.h"

#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/model/EMissionMode.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/records/Influence.h"
#include "puzzle/model/records/Mission.h"
#include "puzzle/model/records/Score.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/view/ETileDrawType.h"

namespace game
{
namespace
{
constexpr int BLOCK = ETileObjectAttr::BLOCK;
constexpr int BOARD = ETileObjectAttr::BOARD;
constexpr int OBSTACLE = ETileObjectAttr::OBSTACLE;

class RemovalReactionTest : public RemovalFixture
{
protected:
    // An obstacle of 2 x 2 cells; colours are for boxes that feel only some.
    static void SetGroup(ViewData& view, int parent, uint8_t type, uint8_t typeValue,
                         std::vector<int> colours = {})
    {
        // The row below is found with view.Col, so this works for wider views too: parent 42 in a
        // view of 13 columns gives 42, 43, 55 and 56.
        for (const int cell : {parent, parent + 1, parent + view.Col, parent + view.Col + 1})
        {
            SetObstacle(view, cell, type, typeValue);
            // The block layer is emptied under the group, so a hit there can't be taken for one on
            // a block.
            SetBlock(view, cell, EBlockObjectType::NONE);
            auto group = std::make_shared<TileObjectSubData>();
            group->Index = cell;
            // Parts know their parent by an index of eight bits, so the parent cell must be below
            // 256. Both sizes are 2 on each of the four parts.
            group->GroupData = {cell == parent, static_cast<uint8_t>(parent), 2, 2};
            // The colours are stored on the parent alone; the other parts leave the list empty.
            if (cell == parent)
                group->ColorDamageData.ColorValueArr.assign(colours.begin(), colours.end());
            view.Data.push_back(group);
        }
    }
};

// Five kinds stand beside the removed cell, once for a match and once for a range. The two flags
// tell which of them costs the neighbour a point, so a new kind needs just a row in the table.
TEST_F(RemovalReactionTest, NeighboursFeelMatchesAndRangesInTheirOwnWays)
{
    struct Case
    {
        const char* name;
        int layer;
        uint8_t type;
        bool feelsMatch;
        bool feelsRange;
    };
    const int cell = At(4, 4);
    const int neighbour = At(4, 3);
    for (const Case& kind : {Case{"box", OBSTACLE, EObstacleObjectType::BOX, true, false},
                             Case{"jail", OBSTACLE, EObstacleObjectType::JAIL, false, false},
                             Case{"pudding", BLOCK, EBlockObjectType::PUDDING, true, true},
                             Case{"can", BLOCK, EBlockObjectType::CAN, false, false},
                             Case{"block", BLOCK, EBlockObjectType::NORMAL, false, false}})
    {
        for (const bool byRange : {false, true})
        {
            SCOPED_TRACE(testing::Message()
                         << kind.name << (byRange ? " beside a range" : " beside a match"));
            // Ten rounds share one engine and one record store; without this a round would start
            // with the records and routines of the last.
            engine.ClearController();
            IGEntityManager::Clear();
            Build(
                [&](ViewData& view)
                {
                    // The value 3 is the number of points for some kinds and the colour for the
                    // plain block. Either way an untouched neighbour still has 3.
                    kind.layer == BLOCK ? SetBlock(view, neighbour, kind.type, 3)
                                        : SetObstacle(view, neighbour, kind.type, 3);
                });
            if (byRange)
                Remove({cell}, {.CenterIndex = cell, .SequenceRemove = true});
            else
                Match({cell});
            Settle();
            const TileObject* object = TheBoard().GetTileObject(kind.layer, neighbour);
            ASSERT_NE(object, nullptr);
            // The flag counts as 0 or 1: a pudding beside a range must end at 3 - 1 = 2, a box
            // there at 3 - 0 = 3.
            EXPECT_EQ(object->TypeValue(), 3 - (byRange ? kind.feelsRange : kind.feelsMatch));
            // A neighbour that was hit but survived has to be idle and unreserved again, or it
            // could not be removed or moved later.
            EXPECT_TRUE(ETileObjectState::IsIdle(object->State()));
            EXPECT_FALSE(TheBoard().IsBusyTile(neighbour));
        }
    }
}

// The box starts at 2 and gets two removals: 2 to 1, then gone. The chain box has 1 and gets the
// same two, yet it stands at the end.
TEST_F(RemovalReactionTest, ShieldedObjectsLoseOnePointAHit)
{
    Build(
        [](ViewData& view)
        {
            SetObstacle(view, At(4, 4), EObstacleObjectType::BOX, 2);
            SetObstacle(view, At(6, 4), EObstacleObjectType::CHAIN_POP_BOX, 1); // Never breaks by itself.
        });
    Remove({At(4, 4), At(6, 4)});
    Settle();
    EXPECT_EQ(Obstacle(At(4, 4))->TypeValue(), 1);
    Remove({At(4, 4), At(6, 4)});
    Settle();
    EXPECT_EQ(Obstacle(At(4, 4)), nullptr);
    ASSERT_NE(Obstacle(At(6, 4)), nullptr);
    // Refusing a hit must leave the state alone too; a box stuck in a destroying state would still
    // pass the null check above.
    EXPECT_TRUE(ETileObjectState::IsIdle(Obstacle(At(6, 4))->State()));
}

// Ice goes with the block above it, while paint spreads from a painted cell of the match to its
// unpainted ones.
TEST_F(RemovalReactionTest, TheGroundFeelsTheBlockAboveIt)
{
    Build(
        [](ViewData& view)
        {
            SetGround(view, At(3, 3), EBoardObjectType::ICE, 1);
            SetGround(view, At(4, 3), EBoardObjectType::PAINT, EBoardObjectTypeValue::Paint::PAINT_ON);
            SetGround(view, At(5, 3), EBoardObjectType::PAINT, EBoardObjectTypeValue::Paint::PAINT_OFF);
            SetGround(view, At(7, 7), EBoardObjectType::PAINT, EBoardObjectTypeValue::Paint::PAINT_OFF);
        });
    // No cell of this match is painted, so its ground must not be hit. The hits are not taken
    // until after the second match, so a wrong one would show up in the comparison below.
    Match({At(7, 7)});
    Match({At(3, 3), At(4, 3), At(5, 3)});
    Settle();
    std::vector<Place> ground = TakeHits();
    // The blocks of both matches are among the hits as well; the ground layer alone is of interest
    // here.
    std::erase_if(ground, [](const Place& hit) { return hit.layer != BOARD; });
    // The cell at (4, 3) is missing because it has its paint already; it is the source for (5, 3).
    EXPECT_EQ(ground, (std::vector<Place>{{At(3, 3), BOARD}, {At(5, 3), BOARD}}))
        << "a match on a painted cell carries its paint along";
    EXPECT_EQ(TheBoard().Get<BoardObject>(At(3, 3)), nullptr);
}

// Both cells are unpainted and without a block, but a box stands on the second. A range may paint
// the first in two ways, and the covered one in neither.
TEST_F(RemovalReactionTest, ARangeCarriesPaintOntoOpenGround)
{
    const int open = At(4, 4);
    const int covered = At(5, 4);
    const auto build = [&]
    {
        // Painting changes the ground, so the last case needs a fresh board to start from
        // unpainted cells again.
        engine.ClearController();
        IGEntityManager::Clear();
        Build(
            [&](ViewData& view)
            {
                for (const int cell : {open, covered})
                {
                    SetBlock(view, cell, EBlockObjectType::NONE);
                    SetGround(view, cell, EBoardObjectType::PAINT, EBoardObjectTypeValue::Paint::PAINT_OFF);
                }
                SetObstacle(view, covered, EObstacleObjectType::KEY_BOX);
            });
    };
    const std::vector<Place> painted = {{open, BOARD}};
    const RemoveInfo range{.CenterIndex = At(3, 4), .SpecialRemoveRange = true};

    build();
    Remove({open, covered}, range);
    // Without paint the range finds nothing at all: no block, no ground to paint, and a key box
    // that does not take the hit.
    EXPECT_TRUE(TakeHits().empty());

    RemoveInfo withPaint = range;
    withPaint.IncludePaint = true;
    Remove({open, covered}, withPaint);
    EXPECT_EQ(TakeHits(), painted);

    // It has picked the paint up on its way.
    build();
    RemoveInfo overPaint = range;
    // Both cells are offered, so it is the obstacle and not the list that keeps the covered one
    // unpainted.
    overPaint.PaintableIndices = {open, covered};
    Remove({open, covered}, overPaint);
    EXPECT_EQ(TakeHits(), painted);
}

// A hit on any part is passed to the parent, which holds the points, and the last point clears all
// four cells.
TEST_F(RemovalReactionTest, AGroupIsHitAndDestroyedAsOne)
{
    // In a view that is wider than the grid on the screen.
    auto view = MakeView();
    view->Col = 13;
    // The cell data and the arrays of each layer must have the same length, columns times rows.
    // Zeroing them also wipes what MakeView() had placed.
    view->TileData.assign(13 * SIZE, {.IsAllowedControl = true});
    for (auto* layers : {&view->TileObjectTypeData, &view->TileObjectValueData})
    {
        for (auto& [layer, values] : *layers)
            values.assign(13 * SIZE, 0);
    }
    // Column 3 of row 3, thus 3 + 39 = 42. The group covers 42, 43, 55 and 56.
    const int parent = 3 + 3 * 13;
    SetGroup(*view, parent, EObstacleObjectType::FRUIT_BASKET, 2);
    // Cell 53 is column 1 of row 4, near the group but not part of it. It shows at the end that
    // clearing the group went by the real width of the view.
    SetObstacle(*view, parent + 11, EObstacleObjectType::BOX);
    Play({view});

    // Cell 56 is the lower right part, yet the hit is reported for the parent at 42.
    Remove({parent + 14});
    EXPECT_EQ(TakeHits(), (std::vector<Place>{{parent, OBSTACLE}}));
    Settle();
    ASSERT_NE(Obstacle(parent), nullptr);
    EXPECT_EQ(Obstacle(parent)->TypeValue(), 1);

    // Two hits under way, one of them too many.
    Remove({parent, parent + 1});
    Settle();
    for (const int cell : {parent, parent + 1, parent + 13, parent + 14})
    {
        EXPECT_EQ(Obstacle(cell), nullptr);
        EXPECT_FALSE(TheBoard().IsBusyTile(cell));
    }
    EXPECT_NE(Obstacle(parent + 11), nullptr);
}

// The hit names the lower right part and not the parent, and the group has a single point.
// Afterwards no part may still be reserved or half removed.
TEST_F(RemovalReactionTest, ASkillThatHitsAPartLeavesTheGroupFree)
{
    for (const uint8_t type : {EObstacleObjectType::FRUIT_BASKET, EObstacleObjectType::FISH_BOWL})
    {
        engine.ClearController();
        IGEntityManager::Clear();
        Build([&](ViewData& view) { SetGroup(view, At(4, 4), type, 1); });
        Remove({At(5, 5)}, {.UseSkill = true});
        Settle();
        ExpectCalm();
    }
}

// A stage that was stored wrongly must not leave a cell reserved, for the board would never rest again.
TEST_F(RemovalReactionTest, AGroupThatTheStageTellsWronglyHarmsNoOther)
{
    const int basket = At(4, 4), stranger = At(7, 4);
    // The given function spoils the group data of all four parts before play starts. The box
    // nearby has 2 points and is hit once itself, so any other result than 1 means that the
    // group's removal has touched it.
    const auto play = [&](const std::function<void(TileObjectSubData::GroupedData&)>& damage)
    {
        engine.ClearController();
        IGEntityManager::Clear();
        Build(
            [&](ViewData& view)
            {
                SetObstacle(view, stranger, EObstacleObjectType::BOX, 2);
                SetGroup(view, basket, EObstacleObjectType::FRUIT_BASKET, 1);
                for (const auto& part : view.FindDataAll<TileObjectSubData>())
                    damage(part->GroupData);
            });
        // Both are hit in one removal, so the broken group and the sound box are under way at the
        // same time.
        Remove({basket + 1, stranger});
        Settle();
        ExpectCalm();
        ASSERT_NE(Obstacle(stranger), nullptr);
        EXPECT_EQ(Obstacle(stranger)->TypeValue(), 1);
    };
    // The parts now name the box as their parent.
    play([&](auto& group) { group.ParentIndex = static_cast<uint8_t>(stranger); });
    // A width of 9 from column 4 reaches column 12, so the box in column 7 falls within the
    // claimed area.
    play([&](auto& group) { group.WidthSize = 9; });
}

// The box accepts colours 1 and 3, and the matched block at (6, 5) touches its lower right part at
// (5, 5). The two rounds differ in the block's colour alone: 2 leaves the box at 3 points, 3 takes
// it to 2.
TEST_F(RemovalReactionTest, AColourBoxFeelsItsColoursOnly)
{
    const int parent = At(4, 4);
    for (const uint8_t colour : {2, 3})
    {
        engine.ClearController();
        IGEntityManager::Clear();
        Build(
            [&](ViewData& view)
            {
                SetGroup(view, parent, EObstacleObjectType::COLOR_BOX, 3, {1, 3});
                SetBlock(view, At(6, 5), EBlockObjectType::NORMAL, colour);
            });
        Match({At(6, 5)});
        Settle();
        EXPECT_EQ(Obstacle(parent)->TypeValue(), colour == 3 ? 2 : 3);
    }
}

// A block is counted when it leaves, an obstacle with its last point, and neither if the mission
// doesn't list it.
TEST_F(RemovalReactionTest, CountsWhatTheMissionAsksFor)
{
    Build([](ViewData& view) { SetObstacle(view, At(5, 5), EObstacleObjectType::BOX, 2); });
    // The list and the mode are in place before ReadyToStartGame() is called below.
    auto& wanted = IGData::StageData()->FindData<MissionObjectMapData>()->Data;
    wanted.push_back({.Attribute = BLOCK, .Type = EBlockObjectType::NORMAL, .TypeValue = 3, .Count = 9});
    wanted.push_back({.Attribute = OBSTACLE, .Type = EObstacleObjectType::BOX, .TypeValue = 1, .Count = 9});
    IGData::MissionMode = EMissionMode::COLLECT_MISSION_OBJECT;
    engine.MissionController()->ReadyToStartGame();

    // Both colours are set by hand, so that one block matches the wanted value 3 and the other
    // doesn't, whatever the board was built with.
    Block(At(3, 3))->ChangeTypeTo(EBlockObjectType::NORMAL, 3, ETileDrawType::NONE);
    Block(At(4, 3))->ChangeTypeTo(EBlockObjectType::NORMAL, 2, ETileDrawType::NONE);
    Remove({At(3, 3), At(4, 3), At(5, 5)});
    Settle();
    // Three cells were hit and one is counted: the second block has the wrong colour, and the box
    // went from 2 to 1.
    auto collected = Take<CheckCollectMissionObject>();
    ASSERT_EQ(collected.size(), 1u) << "the box still stands";
    EXPECT_EQ(collected[0].Index, At(3, 3));
    EXPECT_EQ(collected[0].TypeValue, 3);

    Remove({At(5, 5)});
    Settle();
    collected = Take<CheckCollectMissionObject>();
    ASSERT_EQ(collected.size(), 1u);
    EXPECT_EQ(collected[0].Type, EObstacleObjectType::BOX);
}

// A box can be opened once all boxes with lower numbers have gone. Two boxes share the number 2,
// so the one with 3 must wait for both.
TEST_F(RemovalReactionTest, NumberedBoxesOpenInTheirOrder)
{
    const int boxes[] = {At(2, 2), At(4, 2), At(6, 2), At(8, 2)};
    Build(
        [&](ViewData& view)
        {
            const uint8_t numbers[] = {1, 2, 2, 3};
            for (int i = 0; i < 4; ++i)
                SetObstacle(view, boxes[i], EObstacleObjectType::NUMBER_BOX, numbers[i]);
        });
    // A box counts as activated while its clip is the opening one or the steady one after it,
    // since the test may look at either moment.
    const auto isActivated = [&](int i)
    {
        return ClipOf(Obstacle(boxes[i])) == "OB_numberBox_start" ||
               ClipOf(Obstacle(boxes[i])) == "OB_numberBox_on";
    };

    // Number 2 comes too early here: the request is dropped without an effect.
    Remove({boxes[1]});
    EXPECT_TRUE(TakeHits().empty());
    // With number 1 gone, both boxes with number 2 wake up together.
    Remove({boxes[0]});
    Settle();
    EXPECT_EQ(Obstacle(boxes[0]), nullptr);
    EXPECT_TRUE(isActivated(1) && isActivated(2));
    EXPECT_FALSE(isActivated(3));

    for (const int i : {1, 2}) // Their look has shown the change.
        Obstacle(boxes[i])->ChangeStateTo(ETileObjectState::IDLE);
    Remove({boxes[1]});
    Settle();
    EXPECT_EQ(Obstacle(boxes[1]), nullptr);
    EXPECT_FALSE(isActivated(3)) << "another box has the same number";
    Remove({boxes[2]});
    Settle();
    EXPECT_TRUE(isActivated(3));
}

// A hit puts a candle out without removing it. The four leave together when the view reports the
// end of their effect, and they are rewarded only as a full set.
TEST_F(RemovalReactionTest, CandlesGoOutAndLeaveTogether)
{
    const int cells[] = {At(3, 3), At(4, 3), At(3, 4), At(4, 4)};
    for (const bool isComplete : {true, false})
    {
        engine.ClearController();
        IGEntityManager::Clear();
        Build(
            [&](ViewData& view)
            {
                for (const int cell : cells)
                    SetObstacle(view, cell, EObstacleObjectType::CANDLE,
                                EObstacleObjectTypeValue::Candle::LIGHT_ON);
            });
        Remove({cells[0]});
        Settle();
        ASSERT_NE(Obstacle(cells[0]), nullptr);
        EXPECT_TRUE(EObstacleObjectTypeValue::Candle::IsLightOff(Obstacle(cells[0])->TypeValue()));
        // One hit candle posts one request for the effect on the others, which the test then
        // finishes in place of the view.
        EXPECT_EQ(Take<RequestInfluenceToCandle>().size(), 1u);

        FinishedInfluenceToCandleEffect finished;
        // The pointers are collected while all four candles stand, so in the second round the list
        // still names the one that is cleared next.
        for (const int cell : cells)
            finished.TileObjects.push_back(Obstacle(cell));
        if (!isComplete)
            TheBoard().ClearTileObject(OBSTACLE, cells[1]);
        EngineExtension::CreateEntityData(finished);
        Frame();
        // The incomplete set is cleared as well, so no candle stays behind without its partners.
        for (const int cell : cells)
            EXPECT_EQ(Obstacle(cell), nullptr);
        const auto scores = Take<Score>();
        const auto missions = Take<CheckCollectMissionObject>();
        // The full set yields one score and one mission record that counts 4, not four records of
        // one candle.
        ASSERT_EQ(scores.size(), isComplete ? 1u : 0u);
        ASSERT_EQ(missions.size(), isComplete ? 1u : 0u);
        if (isComplete)
        {
            EXPECT_EQ(scores[0].Amount, 1500);
            EXPECT_EQ(missions[0].Count, 4);
        }
    }
}

// The removal goes from the left cell to its right neighbour and so crosses the wall between them.
TEST_F(RemovalReactionTest, ARangeBreaksWoodenWallsOnItsWay)
{
    const int left = At(4, 4);
    for (const uint8_t type : {EBoundaryObjectType::WOOD_WALL, EBoundaryObjectType::STEEL_WALL})
    {
        engine.ClearController();
        IGEntityManager::Clear();
        Build(
            [&](ViewData& view)
            {
                view.SetBoundaryType(left, type);
                // One wall object covers two sides of the cell. The count below shows that it is
                // still hit just once.
                view.SetBoundaryTypeValue(left, EDirection::RIGHT | EDirection::TOP);
            });
        // Empties the list first, so that the count covers this removal alone.
        TakeHits();
        Remove({left, left + 1}, {.CenterIndex = left, .SpecialRemoveRange = true});
        const auto asked = TakeHits();
        // The comparison turns into 1 or 0: wood is hit exactly once, steel not at all.
        EXPECT_EQ(std::ranges::count(asked, Place{left, ETileObjectAttr::BOUNDARY}),
                  type == EBoundaryObjectType::WOOD_WALL);
    }
}

// The clip is named after the side to which a block leans, which is away from the removed cells.
TEST_F(RemovalReactionTest, BlocksLeanAwayFromARange)
{
    Build();
    // A corner of three cells; the block in it has two of them as neighbours.
    Remove({At(4, 4), At(5, 4), At(4, 5)}, {.CenterIndex = At(4, 4),
                                            .SpecialRemoveRange = true,
                                            .SpecialTypeValue = EBlockObjectTypeValue::Special::SPECIAL_4L});
    const auto drawn = [this](int x, int y) { return ClipOf(Block(At(x, y))); };
    // Its removed neighbours are above and to the left, so the two directions combine to right and
    // bottom.
    EXPECT_EQ(drawn(5, 5), "FX1_NormalBlock_tension_right_bottom");
    EXPECT_EQ(drawn(4, 3), "FX1_NormalBlock_tension_top");
    EXPECT_EQ(drawn(3, 4), "FX1_NormalBlock_tension_left");
    // It touches the range at a corner only, and for a special block that is not enough.
    EXPECT_EQ(drawn(3, 3), "");

    // With an item the blocks at the corners lean too: (7, 7) has no side in common with (8, 8),
    // yet it leans to the left and top.
    Remove({At(8, 8)}, {.UseItem = true});
    EXPECT_EQ(drawn(7, 7), "FX1_NormalBlock_tension_left_top");
    EXPECT_EQ(drawn(8, 9), "FX1_NormalBlock_tension_bottom");
}
}
}
