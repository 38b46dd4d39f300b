/*
 * Checks the lookup rules for special blocks: which pairs combine, which cells a blast covers, how
 * many projectiles fly, where paint is carried, which hint is shown and which blocks a finder
 * picks. The helper's functions are static and are called directly, without stepping the engine.
 * They get their input from arguments, from the board that Build() sets up and from global game
 * data such as items and mission results. Answers come back as return values or in a CellList that
 * the caller passes in, and some tests check its order as well.
 */
#include "EngineFixture.h"

#include "puzzle/engine/missions/IGMissionController.h"
#include "puzzle/engine/search/IGIndexFindHelper.h"
#include "puzzle/model/kinds/EBoardObjectType.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/state/IGDataGame.h"
#include "puzzle/model/state/IGDataResult.h"

#include <gmock/gmock.h>

namespace game
{
namespace
{
using Find = IGIndexFindHelper;
using Special = EBlockObjectTypeValue::Special;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

// The item that is added to IGData::Item to raise the number of projectiles.
constexpr int ROCKET = 1003;

class SpecialBlockTest : public EngineFixture
{
protected:
    const Board& TheBoard() { return *engine.SharedBoard(); }
};

TEST_F(SpecialBlockTest, CombinesEveryPair)
{
    // The table is symmetric, so the order of the pair doesn't matter. Kinds 2 and 3 meet in row
    // 1, column 2 and give 107. Kinds 0, 5 and 6 combine with nothing and give 0.
    constexpr int EXPECTED[4][4] = {
        {101, 102, 104, 105}, {102, 106, 107, 108}, {104, 107, 109, 110}, {105, 108, 110, 111}};
    for (uint8_t a = 0; a <= 6; ++a)
    {
        for (uint8_t b = 0; b <= 6; ++b)
        {
            const bool combines = a >= 1 && a <= 4 && b >= 1 && b <= 4;
            // The plus signs turn the uint8_t values into int, which would otherwise be printed as
            // characters.
            EXPECT_EQ(Find::GetSpecialCombineType(a, b), combines ? EXPECTED[a - 1][b - 1] : 0) << +a << +b;
        }
    }
}

TEST_F(SpecialBlockTest, EachHalfOfACombinationPlaysTheOther)
{
    for (uint8_t a = 1; a <= 3; ++a)
    {
        for (uint8_t b = 1; b <= 3; ++b)
        {
            const uint8_t combination = Find::GetSpecialCombineType(a, b);
            // Undoes the table above: 2 and 3 make 107, and 107 asked from the side of 2 gives 3.
            // Kind 4 is not part of this check.
            EXPECT_EQ(Find::GetSpecialTypeByCombine(combination, a), b) << +combination;
        }
    }
}

TEST_F(SpecialBlockTest, SweepsItsRange)
{
    struct Case
    {
        uint8_t kind;
        int inTheMiddle;
        int inTheCorner;
    };
    // The grid is 11 by 11. A row and a column share one cell, so SPECIAL_4L covers 11 + 11 - 1 =
    // 21 cells. Three of each cover 33 + 33 - 9 = 57, and in the corner, where only two of each
    // fit, 22 + 22 - 4 = 40. SPECIAL_5TL is a 5 by 5 square of 25 cells, cut to 3 by 3 in the
    // corner.
    const Case cases[] = {
        {Special::SPECIAL_22, 5, 3},
        {Special::SPECIAL_4L, 21, 21},
        {Special::SPECIAL_5TL, 25, 9},
        {Special::SPECIAL_5L, 0, 0},
        {Special::SPECIAL_7T, 121, 121},
        {Special::SPECIAL_22_22, 9, 4},
        {Special::SPECIAL_22_4L, 9, 4},
        {Special::SPECIAL_22_5TL, 9, 4},
        {Special::SPECIAL_22_5L, 0, 0},
        {Special::SPECIAL_4L_4L, 57, 40},
        {Special::SPECIAL_4L_5TL, 85, 57},
        {Special::SPECIAL_5TL_5TL, 81, 25},
        {Special::ITEM_HORIZONTAL, 11, 11},
        {Special::ITEM_VERTICAL, 11, 11},
        {Special::NONE, 1, 1},
    };
    Build();
    for (const Case& range : cases)
    {
        CellList middle, corner;
        // No board is passed, so these are plain distances on the grid: obstacles and empty cells
        // play no part in the counts.
        Find::GetSpecialRemoveRange(range.kind, middle, At(5, 5));
        Find::GetSpecialRemoveRange(range.kind, corner, At(0, 0));
        EXPECT_EQ(middle.Length(), range.inTheMiddle) << +range.kind;
        EXPECT_EQ(corner.Length(), range.inTheCorner) << +range.kind;
    }
    CellList cross;
    Find::GetSpecialRemoveRange(Special::SPECIAL_22, cross, At(0, 0));
    // In the corner the cross loses its upper and left arms. The order counts too: the cell
    // itself, then right, then below.
    EXPECT_THAT(cross.ToArray(), ElementsAre(At(0, 0), At(1, 0), At(0, 1)));
}

TEST_F(SpecialBlockTest, FiresMoreWithTheRocketItem)
{
    const auto fired = [](uint8_t combination)
    {
        return Find::GetProjectileCount(ETileObjectAttr::BLOCK, EBlockObjectType::SPECIAL,
                                        Special::SPECIAL_22, combination);
    };
    EXPECT_EQ(fired(Special::NONE), 1);
    EXPECT_EQ(fired(Special::SPECIAL_22_22), 3);
    // The item adds one projectile to a single block but two to the pair, so it is not a fixed
    // bonus. A ROCKET_BOX fires three with the item in hand, and a plain box none.
    IGData::Item::Add(ROCKET);
    EXPECT_EQ(fired(Special::NONE), 2);
    EXPECT_EQ(fired(Special::SPECIAL_22_22), 5);
    EXPECT_EQ(Find::GetProjectileCount(ETileObjectAttr::OBSTACLE, EObstacleObjectType::ROCKET_BOX, 1, 0), 3);
    EXPECT_EQ(Find::GetProjectileCount(ETileObjectAttr::OBSTACLE, EObstacleObjectType::BOX, 1, 0), 0);
}

TEST_F(SpecialBlockTest, LinesCarryPaintFromTheFirstPaintedCellOn)
{
    Build(
        [](ViewData& view)
        {
            // Seen from At(5, 5), the paint lies two cells to the left, one and two to the right,
            // and three below. Nothing is painted above.
            for (const int cell : {At(3, 5), At(7, 5), At(6, 5), At(5, 8)})
            {
                view.SetBoardType(cell, EBoardObjectType::PAINT);
                view.SetBoardTypeValue(cell, EBoardObjectTypeValue::Paint::PAINT_ON);
            }
            view.SetObstacleType(At(6, 5), EObstacleObjectType::BOX); // Keeps its paint.
        });
    const auto painted = [&](uint8_t kind)
    {
        CellList cells;
        Find::GetPaintableIndices(TheBoard(), At(5, 5), kind, cells);
        return cells.ToArray();
    };
    EXPECT_THAT(painted(Special::SPECIAL_4L), IsEmpty()) << "no mission asks for paint";
    // Without a need for painted boards in the result, no line carries paint.
    IGData::Result::Set("COLLECT_BOARD_3", 1);
    // To the left, At(4, 5) comes before the paint and stays out, and the cells beyond At(3, 5)
    // follow. To the right, the box keeps the paint of At(6, 5), so the carrying begins at At(7,
    // 5). Cells that are already painted are not listed.
    EXPECT_THAT(painted(Special::ITEM_HORIZONTAL), ElementsAre(At(1, 5), At(2, 5), At(8, 5), At(9, 5)));
    EXPECT_THAT(painted(Special::ITEM_VERTICAL), ElementsAre(At(5, 9)));
    EXPECT_THAT(painted(Special::SPECIAL_4L), ElementsAre(At(1, 5), At(2, 5), At(8, 5), At(9, 5), At(5, 9)));
    // This blast sweeps several lines at once, so only two of its cells are named here.
    EXPECT_THAT(painted(Special::SPECIAL_4L_5TL), testing::IsSupersetOf({At(8, 5), At(5, 9)}));
    // A round blast carries nothing, although there is paint within its square.
    EXPECT_THAT(painted(Special::SPECIAL_5TL), IsEmpty());
}

TEST_F(SpecialBlockTest, HintsShowWhatCanBeUsed)
{
    const auto hint = [&](bool single)
    {
        CellList usable;
        // Starts at 0 so that the expected -1 shows that the call has written it.
        int near = 0;
        const int cell = Find::CheckAvaiableSpecialBlock(engine, usable, near, single);
        return std::tuple(cell, near, usable.ToArray());
    };
    const std::vector<int> none;
    Build();
    EXPECT_EQ(hint(true), std::tuple(-1, -1, none));

    // A mirror ball needs a block to be swapped with.
    const auto wallIn = [](ViewData& view)
    {
        // The ball sits in the corner of the playing field, with walls on the two sides where it
        // has neighbours. Nothing is left to swap it with.
        SetSpecial(view, At(1, 1), Special::SPECIAL_5L);
        view.SetBoundaryType(At(1, 1), EBoundaryObjectType::WOOD_WALL);
        view.SetBoundaryTypeValue(At(1, 1), EDirection::RIGHT | EDirection::BOTTOM);
    };
    Build(wallIn);
    EXPECT_EQ(hint(true), std::tuple(-1, -1, none));
    Build([](ViewData& view) { SetSpecial(view, At(1, 1), Special::SPECIAL_5L); });
    EXPECT_EQ(hint(true), std::tuple(At(1, 1), -1, std::vector{At(1, 1)}));
    // When a pair is asked for, a lone ball still counts as usable, but no cell is returned.
    EXPECT_EQ(hint(false), std::tuple(-1, -1, std::vector{At(1, 1)})) << "no partner";

    // The strongest block that has a partner, with its strongest partner.
    Build(
        [&](ViewData& view)
        {
            wallIn(view);
            SetSpecial(view, At(5, 5), Special::SPECIAL_5TL);
            SetSpecial(view, At(5, 4), Special::SPECIAL_22);
            SetSpecial(view, At(6, 5), Special::SPECIAL_4L);
        });
    const auto [cell, near, usable] = hint(false);
    EXPECT_EQ(cell, At(5, 5));
    EXPECT_EQ(near, At(6, 5));
    // Strongest first, so the list is not in board order. The walled ball is missing from it
    // although it is on the board.
    EXPECT_THAT(usable, ElementsAre(At(5, 5), At(6, 5), At(5, 4)));
}

TEST_F(SpecialBlockTest, PicksBlocksByTheirKind)
{
    constexpr int PLAIN = At(2, 2), NOTED = At(4, 2), CAGED = At(6, 2), LOCKED = At(8, 2), SPECIAL = At(2, 4),
                  SWAPPED = At(4, 4), BUSY = At(6, 4), OTHER = At(8, 4);
    Build(
        [](ViewData& view)
        {
            // The board is emptied first, so each finder can return nothing but the eight cells
            // named above.
            for (int i = 0; i < SIZE * SIZE; ++i)
                view.SetBlockType(i, EBlockObjectType::NONE);
            for (const int cell : {PLAIN, NOTED, CAGED, LOCKED, SWAPPED, BUSY, OTHER})
            {
                view.SetBlockType(cell, EBlockObjectType::NORMAL);
                view.SetBlockTypeValue(cell, cell == OTHER ? 2 : 1);
            }
            SetSpecial(view, SPECIAL, Special::SPECIAL_22);
            view.SetObstacleType(CAGED, EObstacleObjectType::JAIL);
            view.SetObstacleType(LOCKED, EObstacleObjectType::PRISON);
        });
    // These states are set on the finished board. A swap takes a block out of most searches below,
    // while a busy cell matters only to the idle finder.
    Block(NOTED)->ChangeSubTypeTo(EBlockObjectSubType::NOTE, 1, 0);
    Block(SWAPPED)->ChangeStateTo(ETileObjectState::SWAP_START);
    engine.SharedBoard()->SetTileAsBusy(BUSY, true);

    // Starts each search with an empty list, as the finders add to what is already there.
    const auto pick = [&](auto finder, auto... arguments)
    {
        CellList cells;
        finder(TheBoard(), cells, arguments...);
        return cells.ToArray();
    };
    constexpr int ALL = Find::ALL;
    EXPECT_THAT(pick(Find::GetNormalBlockIndex, ALL, false), ElementsAre(PLAIN, BUSY, OTHER));
    EXPECT_THAT(pick(Find::GetNormalBlockIndex, ALL, true), ElementsAre(PLAIN, NOTED, BUSY, OTHER));
    // A limited search may return its cells in any order, so only the set is compared.
    EXPECT_THAT(pick(Find::GetNormalBlockIndex, 3, false), UnorderedElementsAre(PLAIN, BUSY, OTHER));
    // Nine are wanted and three plain ones exist, so the block with the note is added although the
    // flag is false. That makes four, and the search ends without reaching nine.
    EXPECT_THAT(pick(Find::GetNormalBlockIndex, 9, false), UnorderedElementsAre(PLAIN, BUSY, OTHER, NOTED))
        << "too few without";
    EXPECT_THAT(pick(Find::GetNormalBlockIndex, 0, false), IsEmpty());
    // The last span lists cells to leave out, which drops PLAIN. BUSY goes because its cell isn't
    // free.
    EXPECT_THAT(pick(Find::GetNormalIdleBlockIndex, ALL, std::span<const uint8_t>(), std::span(&PLAIN, 1)),
                ElementsAre(NOTED, OTHER));
    EXPECT_THAT(pick(Find::GetSpecialBlockIndex, ALL), ElementsAre(SPECIAL));
    EXPECT_THAT(pick(Find::GetNormalBlockIndexByType, 1, ALL, false), ElementsAre(PLAIN, NOTED, BUSY));
    // The flag lets in the block in the jail, but not the one in the prison.
    EXPECT_THAT(pick(Find::GetNormalBlockIndexByType, 1, ALL, true), ElementsAre(PLAIN, NOTED, CAGED, BUSY));
    EXPECT_THAT(pick(Find::GetNormalBlockIndexByOtherType, 1, ALL), ElementsAre(OTHER));
    EXPECT_THAT(pick(Find::GetNonNormalSpecialBlockIndex, EBlockObjectType::NORMAL, ALL, true, false),
                ElementsAre(PLAIN, NOTED, CAGED, LOCKED, SWAPPED, BUSY, OTHER));

    // The caller's own cells count.
    CellList cells(std::vector{SPECIAL});
    // The limit is for the whole list. One cell is in it already, so a limit of 2 leaves room for
    // one more.
    Find::GetNormalBlockIndexByType(TheBoard(), cells, 1, 2, false);
    EXPECT_EQ(cells.Length(), 2);
    EXPECT_EQ(cells[0], SPECIAL);
}

TEST_F(SpecialBlockTest, FindsRoomForSubTypes)
{
    Build(
        [](ViewData& view)
        {
            for (int i = 0; i < SIZE * SIZE; ++i)
                view.SetBlockType(i, EBlockObjectType::NONE);
            view.SetBlockType(At(2, 2), EBlockObjectType::NORMAL);
            view.SetBlockType(At(3, 3), EBlockObjectType::NORMAL);
            view.SetBlockType(At(4, 4), EBlockObjectType::NORMAL);
            SetSpecial(view, At(5, 5), Special::SPECIAL_22);
        });
    Block(At(3, 3))->ChangeSubTypeTo(EBlockObjectSubType::BUBBLE, 1, 0);
    CellList bubbles, picked;
    // Cells taken earlier are skipped, and new picks are added to the same list, so a second call
    // wouldn't choose them again.
    std::vector<int> used{At(4, 4)};
    Find::GetSubTypeBlockCount(TheBoard(), EBlockObjectSubType::BUBBLE, bubbles, picked, used, 2);
    EXPECT_THAT(bubbles.ToArray(), ElementsAre(At(3, 3)));
    // A special block has room for a sub type as well. At(3, 3) already has one and At(4, 4) is
    // used, which leaves exactly the two that are asked for.
    EXPECT_THAT(picked.ToArray(), ElementsAre(At(2, 2), At(5, 5)));
    EXPECT_THAT(used, ElementsAre(At(4, 4), At(2, 2), At(5, 5)));
}
}
}
