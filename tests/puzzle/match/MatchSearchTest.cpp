/*
 * Checks the search for matches and the texts that describe boards, patterns and moves. Search
 * hands the resting and the moving cells of one colour to IGMatchMaster, and CellsOf turns a match
 * back into a bit field that can be compared with the input. The patterns are tested one by one
 * from their own table, then against each other in small drawings. Random areas are checked with
 * Area::IsMatched, which knows no patterns and so can't share a mistake with the table.
 */
#include "Area.h"

#include <gtest/gtest.h>

#include <string>

namespace game
{
namespace
{
using Matches = std::vector<MatchedTileData>;

Matches Search(const BitField128& idle, const BitField128& moving = {})
{
    Matches found;
    IGMatchMaster::GetMatchedBlocks(idle, moving, found);
    return found;
}

// Joins the pattern's own cells with the neighbours it took in. The list of neighbours holds -1
// where there is none, and such an entry must not be used as a shift.
BitField128 CellsOf(const MatchedTileData& match)
{
    BitField128 cells;
    for (const AreaCells& list : {match.MatchedIndices, match.AdditionalIndices})
    {
        for (const int cell : list)
        {
            if (cell >= 0)
                cells |= BitField128::One << cell;
        }
    }
    return cells;
}

TEST(MatchSearch, FindsEveryPatternWhereverItLies)
{
    for (const MatchMethod& method : IGMatchMaster::MATCH_METHODS)
    {
        SCOPED_TRACE(method.Name);
        int count = 0;
        // Lays the pattern on each place where it fits, with no other block around, so it must be
        // found once and under its own id. A failed ASSERT leaves just the lambda; the loop over
        // the places goes on.
        PlacesIn(method.Cells, MatchArea::ALL)
            .ForEachBit(
                [&](int place)
                {
                    const BitField128 cells = method.PatternBitmask << place;
                    const Matches found = Search(cells);
                    ASSERT_EQ(found.size(), 1u);
                    EXPECT_EQ(found[0].Id, method.Id);
                    EXPECT_EQ(CellsOf(found[0]), cells);
                    EXPECT_TRUE(cells.Has(found[0].CenterObjectIndex));
                    ++count;
                });
        // A pattern of 5 x 5 fits a 9 x 9 area in 5 * 5 = 25 places, and smaller ones in more.
        // Without this check the test would pass if no place were offered.
        EXPECT_GE(count, 25);
    }
}

TEST(MatchSearch, PicksTheLargestShapes)
{
    struct Case
    {
        const char* name;
        const char* cells; // 1 rests, 2 moves
        std::vector<int> ids;
    };
    // The ids are expected in the order of finding, larger shapes first. In the row of seven, 501
    // uses up five cells; the last one stays free and heads a column of three, which gives 302.
    // Where a resting shape could still grow by a moving block, it is held back, and its cells are
    // not given to a smaller shape either.
    const Case cases[] = {
        {"nothing", "11.11 ..1.. 11.11", {}},
        {"six in a row", "111111", {501}},
        {"six in a column", "1 1 1 1 1 1", {502}},
        {"seven with a rest of three below", "1111111 ......1 ......1", {501, 302}},
        {"plus of nine", "..1.. ..1.. 11111 ..1.. ..1..", {900}},
        {"T whose stem goes on", "..1.. ..1.. 11111 ..1..", {713}},
        {"crossing lines", "..1 111 ..1", {522}},
        {"two lines that touch", "111... ...111", {301, 301}},
        {"stacked lines", "111 111", {403}},
        {"two lines side by side, one longer", "1111 111.", {401, 301}},
        {"line waits for its fourth", "1112", {}},
        {"line waits for a later fourth above", ".2.. .1.. .1.. .1..", {}},
        {"cells held back are lost to smaller shapes", "111 11. 2..", {}},
        {"a moving neighbour on the side doesn't matter to a line", "111 2..", {301}},
        {"square waits for who could join", "11 11 .2", {}},
        {"T waits for its stem's other side", "..2.. 11111 ..1.. ..1..", {}},
        {"what moves alone is no match", "222", {}},
    };
    for (const Case& c : cases)
    {
        SCOPED_TRACE(c.name);
        std::vector<int> ids;
        for (const MatchedTileData& match : Search(Area::Cells(c.cells), Area::Cells(c.cells, '2')))
            ids.push_back(match.Id);
        EXPECT_EQ(ids, c.ids);
    }
}

TEST(MatchSearch, KeepsToThePatternsItIsGiven)
{
    // The last two patterns of the table are the lines of three. With these alone, five in a row
    // give one match, and the two cells left over give none.
    const auto lines = std::span(IGMatchMaster::MATCH_METHODS).last(2);
    Matches found;
    IGMatchMaster::GetMatchedBlocks(Area::Cells("11111 11..."), {}, found, lines);
    ASSERT_EQ(found.size(), 1u);
    // The expected value lists no matched cells and is still equal, so equality doesn't tell
    // whether the cells are right. The centre is the middle one of the three.
    EXPECT_EQ(found[0], (MatchedTileData{.Id = 301, .CenterObjectIndex = found[0].MatchedIndices[1]}));
}

TEST(MatchSearch, TakesInWhatTouchesASquare)
{
    const Matches found = Search(Area::Cells("111 11."));
    ASSERT_EQ(found.size(), 1u);
    EXPECT_EQ(found[0].Id, 403);
    EXPECT_EQ(found[0].MatchedIndices.ToArray(), (std::vector{0, 1, 9, 10}));
    // There is a fixed slot for each of the eight cells beside the square's edges, with -1 where
    // no block joins. Cell 2, to the right of the upper row, belongs in the third slot. Since 0 is
    // a real cell, it can't stand for an empty slot.
    EXPECT_EQ(found[0].AdditionalIndices.ToArray(), (std::vector{-1, -1, 2, -1, -1, -1, -1, -1}));

    // The top left cell of the area is a neighbour like any other.
    EXPECT_EQ(Search(Area::Cells("1.. 11. 11."))[0].AdditionalIndices[0], 0);
}

TEST(MatchSearch, LeavesNoMatchBehind)
{
    platform::Generator random(11);
    int matches = 0;
    for (int i = 0; i < 20000; ++i)
    {
        // Between two and six colours, of which just colour 1 is searched. Few colours give
        // crowded boards with large shapes, many give sparse ones.
        Area area = Area::Random(random, 2 + i % 5, false);
        const BitField128 idle = area.Cells(1);
        BitField128 seen;
        for (const MatchedTileData& match : Search(idle))
        {
            const BitField128 cells = CellsOf(match);
            // A match may use only cells that were given, and no cell may belong to two matches.
            ASSERT_TRUE((cells & ~idle).IsZero() && (cells & seen).IsZero());
            // Asked only of the pattern's own cells; a neighbour that a square took in need not be
            // part of a line or square itself.
            for (const int cell : match.MatchedIndices)
                ASSERT_TRUE(area.IsMatched(cell));
            seen |= cells;
            ++matches;
        }
        // Takes away the matched cells and the other colours. If the rest of colour 1 still holds
        // a line or a square, the search has missed it.
        for (int cell = 0; cell < MatchArea::CELLS; ++cell)
        {
            if (seen.Has(cell) || area.colours[cell] != 1)
                area.colours[cell] = Area::NOTHING;
        }
        ASSERT_FALSE(area.HasMatch()) << BitBoard::ToBinString(9, 9, idle);
    }
    // More than one match per board on average, so the checks in the loop have had something to
    // check.
    EXPECT_GT(matches, 20000);
}

TEST(MatchTexts, DrawABoardUnderItsColumnNumbers)
{
    using testing::HasSubstr;
    BitBoard layer(3, MatchArea::WIDTH, MatchArea::HEIGHT);
    // Row 1 starts at cell 9, so the two ones are cells 10 and 11. Below, 10 is selected and drawn
    // in brackets, and the empty cell 12 shows the mark.
    layer.Merge(Area::Cells("0 011"));
    EXPECT_THAT(IGMatchMaster::ToString(layer),
                testing::StartsWith("  |  0   1   2   3   4   5   6   7   8 \n"
                                    "--+--------------------------------------\n"
                                    "0 |  0   0   0   0   0   0   0   0   0 \n"
                                    "1 |  0   3   3   0   0   0   0   0   0 \n"));

    const std::array selected{10}, marked{12};
    EXPECT_THAT(IGMatchMaster::ToString({&layer, 1}, {.selected = selected, .marked = marked, .mark = 'x'}),
                HasSubstr("\n1 |   .     [3]     3     [x]     .   "));

    layer.Type = -1;
    EXPECT_THAT(IGMatchMaster::ToString(layer), HasSubstr("\n1 |  -   +   +   - "));
}

TEST(MatchTexts, NamePatternsAndCells)
{
    EXPECT_EQ(MatchMethod::TypeToPatternId("M4_S"), 403);
    EXPECT_EQ(MatchMethod::PatternIdToType(404), "");
    // Patterns for moves have a table of their own, in which this name is unknown.
    EXPECT_EQ(MatchableMethod::TypeToPatternId("M4_S"), -1);
    MatchedTileData match{.Id = 301, .CenterObjectIndex = 1};
    for (const int cell : {0, 1, 2})
        match.MatchedIndices.Add(cell);
    EXPECT_EQ(
        match.ToString(),
        "MatchedTileData(M3_H(301), centerObjectIndex = 1, matchedIndices = 0,1,2, additionalIndices = )");
    MatchableTileData move{.From = 10, .To = 11};
    move.FixedIndices.Add(12);
    // The text gives the additional cells before the fixed ones, whatever the order of adding.
    // Cell 12 reads as (3, 1), since 12 = 1 * 9 + 3.
    move.AdditionalIndices.Add(2);
    EXPECT_EQ(move.ToString(), "from = 10(1, 1)), to = 11(2, 1)), additionalIndices = 2(2, 0)), 12(3, 1))");
}
}
}
