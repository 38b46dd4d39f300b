/*
 * Checks which table sprite a candle gets from the candles around it, and whether it is mirrored.
 * Table turns a drawing of nine characters into cells for the painter; one test compares chosen
 * drawings, the other goes through all 512.
 */
#include "puzzle/view/background/CandleTileShapePainter.h"
#include "tests/puzzle/engine/EngineFixture.h"

#include <set>

namespace game
{
namespace
{
class ShapePainterTest : public EngineFixture
{
protected:
    ShapePainterTest() { Build(); }

    // The 3 x 3 cells around the candle, row by row; 'x' belongs to its group.
    static StaticTileShapeResult Table(std::string_view around)
    {
        std::vector<int> way;
        for (int i = 0; i < 9; ++i)
        {
            // The middle character is the candle at (5, 5). Index 5, to its right, becomes (6, 5),
            // and index 0 becomes (4, 4).
            if (around[i] == 'x')
                way.push_back(At(4 + i % 3, 4 + i / 3));
        }
        return CandleTileShapePainter::DrawStaticWay(At(5, 5), way);
    }
};

TEST_F(ShapePainterTest, ACandlesTableFollowsItsNeighbours)
{
    // A lone candle gets 999. One with a neighbour on its right gets table 1, mirrored.
    const std::tuple<const char*, int, bool> cases[] = {
        {"....x....", 999, false}, {"xx..x....", 3, false},  {"....xx...", 1, true},
        {".xx.xx...", 51, false},  {"...xx..x.", 4, true},   {".x.xx.xx.", 82, false},
        {".xx.xx.x.", 83, true},   {"...xxxxx.", 92, true},  {"xxxxxx...", 10, false},
        {".xxxxxxxx", 111, false}, {"xxxxxxxx.", 112, true}, {"xx.xxx.xx", 118, false},
        {"xxxxxxxxx", 118, false},
    };
    for (const auto& [around, type, flipX] : cases)
        EXPECT_EQ(Table(around), (StaticTileShapeResult{.type = type, .flipX = flipX})) << around;
}

TEST_F(ShapePainterTest, EveryGroupHasATableAndItsMirrorImageTheSameSprite)
{
    std::set<int> types;
    for (int cells = 0; cells < 512; ++cells)
    {
        std::string around(9, '.');
        std::string mirrored = around;
        // Bit i of the number fills cell i, and the same cell counted from the right in the mirror
        // image: index 3 goes to 5, while 4 stays.
        for (int i = 0; i < 9; ++i)
            around[i] = mirrored[i / 3 * 3 + 2 - i % 3] = cells >> i & 1 ? 'x' : '.';
        EXPECT_EQ(Table(around).type, Table(mirrored).type) << around;
        types.insert(Table(around).type);
    }
    EXPECT_EQ(types.size(), 29u);
}
}
}
