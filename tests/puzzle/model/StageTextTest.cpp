/*
 * Checks ReadStageText, which turns the text of a stage into a StageData and a row with its
 * number, moves and scores. Read puts four valid lines in front of a test's own text, so a test
 * gives only what it is about, and ErrorOf returns the message of a refused text. Boards are drawn
 * without their surroundings but lie inside an 11 by 11 view with a ring around them, so expected
 * cells are given through At.
 */
#include "puzzle/model/text/StageText.h"
#include "puzzle/model/kinds/Catalogue.h"
#include "puzzle/model/stage/CellListData.h"
#include "puzzle/model/stage/MissionData.h"
#include "puzzle/model/stage/TileObjectSubData.h"
#include "puzzle/model/stage/TriggerToData.h"

using namespace game;
using ObjectData = TileObjectMapData::ObjectData;

namespace
{
constexpr int COLS = 11;

// The world index of a cell, counted from 1 as in the game: the ring is row and column 0.
int At(int column, int row)
{
    // For example, At(3, 2) is 3 + 2 * 11 = 25.
    return column + row * COLS;
}

std::shared_ptr<StageData> Read(const std::string& text)
{
    return ReadStageText("moves 20\nstars 1 2 3\ncolours 1 2 3 4 5\ncollect 9 block 1\n" + text, 7).stage;
}

std::shared_ptr<ViewData> ReadView(const std::string& text)
{
    return Read(text)->FindData<ViewData>();
}

// Gives "none" for a text that can be read. An exception of another kind isn't caught and fails
// the test.
std::string ErrorOf(const std::string& text)
{
    try
    {
        Read(text);
        return "none";
    }
    catch (const StageTextError& error)
    {
        return error.what();
    }
}
}

TEST(StageText, MakesAStageThatFindsItsTargets)
{
    const auto [stage, row] = ReadStageText(R"(# A comment.
moves 24
stars 100 200 300
difficulty 2
locked 4001 4003
colours 1 2 3 4
collect 12 block 3
collect all ice
collect 5 note
drop 1: any x4, block 1 with note

view
  o o i o o
  o i i i o
  o o o o o

key
  i = ice 2
)",
                                            12);
    EXPECT_EQ(row.stage_id, 12);
    EXPECT_EQ(row.item_lock, "4001,4003");
    // A score equal to a limit reaches it: 200 gives level 2, while 99 is one short of level 1.
    EXPECT_EQ(row.CalcScoreLevel(200), 2);
    EXPECT_EQ(row.CalcScoreLevel(99), 0);
    EXPECT_EQ(stage->TurnCount, 24);

    const auto targets = stage->GetData<MissionObjectMapData>(stage->FindData<MissionData>()->ExtraId);
    // The ice is counted on the board: one i in the first row and three in the second make 4. The
    // number in "ice 2" doesn't multiply that.
    EXPECT_EQ(targets->Data, (std::vector<ObjectData>{
                                 {.Attribute = 1, .Type = 1, .TypeValue = 3, .Count = 12},
                                 {.Attribute = 2, .Type = 1, .TypeValue = 1, .Count = 4},
                                 {.Attribute = 1, .Type = 1, .SubType = 1, .SubTypeValue = 1, .Count = 5},
                             }));
}

TEST(StageText, CentresTheBoardUnderSpawners)
{
    const auto view = ReadView("view\n  . o o o\n  o o o o\n  o o . o\n");
    EXPECT_EQ(view->Col, COLS);
    EXPECT_EQ(view->Row, COLS);
    EXPECT_EQ(view->OffsetCol, 5);
    EXPECT_EQ(view->OffsetRow, -6);
    EXPECT_EQ(view->LeftTopWorldCoord, (platform::Vec2{1, 1}));

    std::vector<int> spawners;
    for (int index = 0; index < view->TileCount(); ++index)
    {
        const bool isRing =
            index % COLS == 0 || index % COLS == COLS - 1 || index < COLS || index >= At(0, 10);
        EXPECT_FALSE(isRing && view->TileData[index].IsAllowedControl);
        if (view->GetObstacleType(index) == EObstacleObjectType::SPAWN_BLOCK)
            spawners.push_back(index);
    }
    // A spawner sits right above the first cell of its column. Columns 2 to 4 have theirs in the
    // ring; column 1 begins with a hole, so its spawner is in that hole, one row lower. The hole
    // at column 3, row 3 has cells above it and gets none.
    EXPECT_EQ(spawners, (std::vector{At(2, 0), At(3, 0), At(4, 0), At(1, 1)}));
    EXPECT_FALSE(view->TileData[At(3, 3)].IsAllowedControl);
    EXPECT_EQ(view->GetBlockType(At(3, 3)), 0);
}

TEST(StageText, FixedBoardsStartWithMovesButWithoutMatches)
{
    // The three 1s form a corner. A fourth at column 4, row 3 would complete a square, so the
    // filling has to avoid it.
    const auto view = ReadView("fixed\nview\n  o o o o o o\n  o o 1 1 o o\n  o o 1 o o o\n  o o o o o o\n");
    const auto colour = [&](int index) { return view->GetBlockTypeValue(index); };
    for (int row = 1; row <= 4; ++row)
    {
        for (int column = 1; column <= 6; ++column)
        {
            const int cell = At(column, row);
            // Comes before the comparisons because they run past the edge of the board, where
            // cells have no colour: a cell left at 0 would seem to match them.
            ASSERT_NE(colour(cell), 0);
            for (const int step : {1, COLS})
                EXPECT_FALSE(colour(cell) == colour(cell + step) && colour(cell) == colour(cell + 2 * step));
            EXPECT_FALSE(colour(cell) == colour(cell + 1) && colour(cell) == colour(cell + COLS) &&
                         colour(cell) == colour(cell + COLS + 1));
        }
    }
    EXPECT_EQ(colour(At(3, 2)), 1);
}

// A game deals its first view alone.
TEST(StageText, LeavesTheColoursOfTheFirstViewToTheGame)
{
    const std::string board = "view\n  o o o o o o\n  o o 1 1 o o\n  o o 1 o o o\n  o o o o o o\n";
    // Two view sections give two views. The o cells of the first stay RANDOM, those of the second
    // get a colour on reading; a written 1 is NORMAL even in the first.
    const auto views = Read(board + board)->FindDataAll<ViewData>();
    ASSERT_EQ(views.size(), 2u);
    EXPECT_EQ(views[0]->GetBlockType(At(1, 1)), EBlockObjectType::RANDOM);
    EXPECT_EQ(views[0]->GetBlockType(At(3, 2)), EBlockObjectType::NORMAL);
    EXPECT_EQ(views[1]->GetBlockType(At(1, 1)), EBlockObjectType::NORMAL);
    EXPECT_NE(views[1]->GetBlockTypeValue(At(1, 1)), 0);
}

TEST(StageText, PutsWallsBetweenCells)
{
    // A wall between columns takes the place of the blank there. A line of walls belongs to the
    // row above it and is matched by position: the - is the fifth character of its line, as the o
    // of column 2 is in the row above.
    const auto view = ReadView("view\n  o o|o!o\n    -   =\n  o o o o\n  .!o o o\n");
    EXPECT_EQ(view->GetBoundaryType(At(2, 1)), EBoundaryObjectType::WOOD_WALL);
    // A wall is kept once, by the cell to its left or above it, and the sides of a cell are joined
    // as bits. Column 2 has right and bottom, while column 3 says nothing of its left side.
    EXPECT_EQ(view->GetBoundaryTypeValue(At(2, 1)), EDirection::RIGHT | EDirection::BOTTOM);
    EXPECT_EQ(view->GetBoundaryType(At(3, 1)), EBoundaryObjectType::STEEL_WALL);
    EXPECT_EQ(view->GetBoundaryTypeValue(At(3, 1)), EDirection::RIGHT);
    EXPECT_EQ(view->GetBoundaryTypeValue(At(4, 1)), EDirection::BOTTOM);
    // A hole carries no wall, its neighbour does.
    EXPECT_EQ(view->GetBoundaryTypeValue(At(2, 3)), EDirection::LEFT);
}

TEST(StageText, GroupsWhatBelongsTogether)
{
    const auto view = ReadView(R"(view
  o W W o C C
  o W W o C C
  c c o a a o
  c o c o a a
  v v o o o o
  . . o o o o
  ^ ^ o o o o

key
  W = washing machine
  C = colour box 1 1 3
  c = candle
  a = accordion
  v = warp in
  ^ = warp out
)");
    std::map<int, int> parents;
    for (const auto& member : view->FindDataAll<TileObjectSubData>())
        parents[member->Index] = member->GroupData.ParentIndex;
    // Things of two by two cells have their upper left cell as parent. Candles join where they
    // touch by a side: three share the one at column 1, row 3, while the one at column 3, row 4
    // touches another only at a corner and is its own parent.
    const std::map<int, int> expected = {
        {At(2, 1), At(2, 1)}, {At(3, 1), At(2, 1)}, {At(2, 2), At(2, 1)}, {At(3, 2), At(2, 1)},
        {At(5, 1), At(5, 1)}, {At(6, 1), At(5, 1)}, {At(5, 2), At(5, 1)}, {At(6, 2), At(5, 1)},
        {At(1, 3), At(1, 3)}, {At(2, 3), At(1, 3)}, {At(1, 4), At(1, 3)}, {At(3, 4), At(3, 4)},
    };
    EXPECT_EQ(parents, expected);

    const auto box = TileObjectSubData::GetExtraData(view->FindDataAll<TileObjectSubData>(), At(5, 1));
    EXPECT_EQ(box->ColorDamageData.ColorValueArr, (std::vector<int32_t>{1, 1, 3}));
    EXPECT_EQ(box->GroupData.HeightSize, 2);
    EXPECT_EQ(view->GetObstacleTypeValue(At(5, 1)), 3);

    // The accordion has no parent cell; its cells are listed as a path, each one beside the one
    // before.
    EXPECT_EQ(view->FindData<ObjectGroupIndicesData>()->Indices,
              (std::vector<int32_t>{At(4, 3), At(5, 3), At(5, 4), At(6, 4)}));
    const auto warps = view->FindDataAll<TriggerFromToData>();
    ASSERT_EQ(warps.size(), 2u);
    // Warps are paired in reading order: the second way in leads to the second way out.
    EXPECT_EQ(warps[1]->From, At(2, 5));
    EXPECT_EQ(warps[1]->To, At(2, 7));
}

TEST(StageText, FillsCellsAndSpawners)
{
    const auto stage = Read(R"(drop 1 3: can x2, 4 then any, goto goal
drop 5: special 1, 2 x2 then any
most 3 can
view
  B J n m g
  o o o o o
  o o o o o

key
  B = box 3 holds special 2
  J = jail 2, block 5
  n = any with note, ice
  m = macaron 6
  g = goto goal with bee, goal point
)");
    const auto view = stage->FindData<ViewData>();
    EXPECT_EQ(view->GetBlockType(At(1, 1)), 0);
    EXPECT_EQ(view->GetBlockTypeValue(At(2, 1)), 5);
    EXPECT_EQ(view->GetObstacleTypeValue(At(2, 1)), 2);
    EXPECT_EQ(view->GetBlockSubType(At(3, 1)), EBlockObjectSubType::NOTE);
    EXPECT_EQ(view->GetBlockType(At(3, 1)), EBlockObjectType::RANDOM);
    EXPECT_EQ(view->GetBlockSubTypeValue(At(4, 1)), 6);
    EXPECT_EQ(view->GetBlockSubType(At(5, 1)), EBlockObjectSubType::BEE);
    EXPECT_EQ(view->GetTriggerType(At(5, 1)), ETriggerObjectType::GOAL_POINT);
    EXPECT_EQ(stage->FindData<SpawnerObjectMapData>()->Data,
              (std::vector<ObjectData>{{.Attribute = 1, .Type = 5, .TypeValue = 1, .Count = 3}}));

    std::map<int, std::vector<int>> types; // Keyed by cell; -1 ends what comes once.
    for (const SpawnAssignData& assignment : view->SpawnData->AssignData)
        types[assignment.Index].push_back(assignment.End ? -1 : assignment.ObjectData.Type);
    // Follows "can x2, 4 then any, goto goal": two cans of type 5, a block of type 1, the end of
    // what comes once, then any as 0 and goto goal as 4.
    const std::vector<int> sequence = {5, 5, 1, -1, 0, 4};
    // What a box holds is an assignment too, at the box's own cell (1, 1) instead of at a spawner.
    EXPECT_EQ(types, (std::map<int, std::vector<int>>{{At(1, 0), sequence},
                                                      {At(3, 0), sequence},
                                                      {At(5, 0), {EBlockObjectType::SPECIAL, 1, 1, -1, 0}},
                                                      {At(1, 1), {EBlockObjectType::SPECIAL}}}));
    const auto shown = view->FindDataAll<InitializeSpawnMapData>();
    // One each for columns 1 and 3, where goto goal stands after "then". The cans before it come
    // once, and "any" isn't announced, so column 5 adds nothing.
    ASSERT_EQ(shown.size(), 2u) << "only what comes again and again is announced";
    EXPECT_EQ(shown[0]->Data[0].Type, EBlockObjectType::GOTO_GOAL);
}

TEST(StageText, AllMeansThoseOfTheTargetsColour)
{
    const auto targets = Read(R"(collect all macaron 2
view
  m n n o o o
  n o o o o o
  o o o o o o
  o o o o o o
key
  m = macaron 1
  n = macaron 2
)")
                             ->FindData<MissionObjectMapData>();
    // The n stands in three cells, and the m of colour 1 isn't counted. Read's own target comes
    // first, so the one asked for is at the back.
    EXPECT_EQ(targets->Data.back().Count, 3);
}

TEST(StageText, ErrorsNameTheLine)
{
    constexpr auto BOARD = "view\n  o o o o\n  o o o o\n  o x o o\nkey\n";
    // Targets are weighed against what can come: one can on the board and "can x2 then any" make
    // 3, so 3 is accepted and 4 refused, while a pudding that falls again and again is enough.
    // Columns without a drop line bring "any": with cans in columns 1 to 3, column 4 keeps the
    // game going, but once it ends in special 1 nothing could be matched.
    const std::pair<std::string, std::string> cases[] = {
        {"viev", "line 5: \"viev\" is unknown"},
        {"", "line 4: a stage needs \"view\", \"collect\" and \"moves\""},
        {BOARD, "line 5: the key doesn't tell what \"x\" is"},
        {std::string(BOARD) + "  x = bosx 2", "line 10: nothing is called \"bosx\""},
        {std::string(BOARD) + "  x = box 300", "line 10: \"300\" is no number from 1 to 3"},
        {std::string(BOARD) + "  x = block 7", "line 10: \"7\" is no number from 1 to 6"},
        {std::string(BOARD) + "  x = any 2", "line 10: \"any\" takes no number"},
        {std::string(BOARD) + "  x = box holds ice", "line 10: \"box\" can't hold \"ice\""},
        {std::string("colours 1 2 3 4 300\n") + BOARD + "  x = box",
         "line 5: \"300\" is no number from 1 to 6"},
        {std::string("drop 1: any x3, ghost\n") + BOARD + "  x = box", "line 5: \"ghost\" doesn't fall"},
        {std::string(BOARD) + "  x = fish bowl", "line 5: \"fish bowl\" takes two by two cells"},
        {std::string(BOARD) + "  x = accordion",
         "line 5: \"accordion\" needs a path of two cells or more, with two ends"},
        {std::string(BOARD) + "  x = warp in", "line 5: there are 1 \"warp in\" but 0 \"warp out\""},
        {std::string("collect 2 box\n") + BOARD + "  x = box", "line 5: the board holds 1 of \"box\""},
        {"collect 1 key\nview\n  1 2", "line 5: \"key\" can't be collected"},
        {std::string("drop 5: can\n") + BOARD + "  x = box", "line 5: column 5 has no spawner"},
        {std::string("drop 1: macaron 3\n") + BOARD + "  x = box",
         "line 5: spawners make only macarons of colour 1"},
        {std::string(BOARD) + "  x = box holds any", "line 10: \"box\" can't hold \"any\""},
        {std::string(BOARD) + "  x = macaron 3 with note", "line 10: \"macaron\" can't carry \"note\""},
        {std::string("drop 1: any with note\n") + BOARD + "  x = box",
         "line 5: what carries something as it falls needs a colour"},
        {std::string("drop 1: any then 2, can\n") + BOARD + "  x = box",
         "line 5: the board never rests unless \"any\" falls again and again, too"},
        {std::string("drop 1 2 3: can\n") + BOARD + "  x = box", "none"},
        {std::string("drop 1 2 3: can\ndrop 4: 2 then special 1\n") + BOARD + "  x = box",
         "line 6: no column brings \"any\" again and again, so nothing could be matched any more"},
        {std::string("collect 3 can\n") + BOARD + "  x = can", "line 5: the board holds 1 of \"can\""},
        {std::string("drop 1: any, pudding 2\ncollect 3 pudding\n") + BOARD + "  x = can", "none"},
        {std::string("drop 1: any, can x2 then any\ncollect 3 can\n") + BOARD + "  x = can", "none"},
        {std::string("drop 1: any, can x2 then any\ncollect 4 can\n") + BOARD + "  x = can",
         "line 6: the board holds 1 of \"can\", and 2 more come"},
        {std::string("collect 2 can\n") + BOARD + "  x = box holds can",
         "line 5: the board holds 0 of \"can\", and 1 more come"},
        {std::string("drop 1: block 2 with note then any\ncollect 2 note\n") + BOARD + "  x = can",
         "line 6: the board holds 0 of \"note\", and 1 more come"},
        {std::string("collect 3 note\n") + BOARD + "  x = any with note",
         "line 5: the board holds 1 of \"note\""},
        {std::string("collect 3 note\n") + BOARD + "  x = instrument", "none"},
        {std::string("collect 3 lunch box\n") + BOARD + "  x = box",
         "line 5: the board holds 0 of \"lunch box\""},
        {std::string("collect 1 goto goal\n") + BOARD + "  x = goto goal",
         "line 5: \"goto goal\" needs a \"goal point\""},
        {"view\n  1\n  2\n  1\n  2\n  1\n  2\n  1\n  2\n  1\n  2",
         "line 5: a board has at most 9 columns and 9 rows"},
        {"drop 1 can\nview\n  1 2", "line 5: a drop names columns and what falls there: 1 9: any x6, can"},
        {"view\n  1 2\n   -\n  2 1", "line 5: a wall below row 1 stands under no cell"},
        {"view\n  1 2\n" + std::string(202, ' ') + "-", "line 5: row 1 has no cell for its wall"},
        {"view\n  1 2\n  2 1", "none"},
    };
    for (const auto& [text, error] : cases)
        EXPECT_EQ(ErrorOf(text), error) << text;
}
