/*
 * Checks the containers that boards are made of: the 128-bit field, the board of cells on top of
 * it, the flags and the rectangle. Bits and Board build the inputs, from bit numbers or from a
 * text with one letter per cell. Most cases sit at borders, such as the edge between two 32-bit
 * chunks, the last cell of a board, or rectangles that just touch.
 */
#include "puzzle/model/containers/BitBoard.h"
#include "puzzle/model/Rectangle.h"
#include "puzzle/model/containers/BitFlags.h"

#include <gtest/gtest.h>

namespace game
{
namespace
{
BitField128 Bits(std::initializer_list<int> bits)
{
    BitField128 field;
    for (int bit : bits)
        field |= BitField128::One << bit;
    return field;
}

// Cells are read row by row from index 0; those the text doesn't reach stay empty.
BitBoard Board(std::string_view cells)
{
    BitBoard board(1, 9, 9);
    board.Value = BitBoard::FromBinString(cells);
    return board;
}

TEST(BitField128, ShiftsAcrossChunksAndOverTheEnds)
{
    struct Case
    {
        int from, shift, to; // -1: nothing is left
    };
    // Shifts by 32 and 33 cross into the next chunk, and from 128 on nothing is left. A negative
    // shift goes the other way: bit 32 shifted by -1 lands on 31.
    for (auto [from, shift, to] : {Case{0, 0, 0}, Case{0, 32, 32}, Case{0, 33, 33}, Case{0, 127, 127},
                                   Case{0, 128, -1}, Case{0, 1000, -1}, Case{1, 31, 32}, Case{32, -1, 31},
                                   Case{127, -127, 0}, Case{5, -6, -1}, Case{0, INT_MIN, -1}})
    {
        const BitField128 expected = to < 0 ? BitField128() : Bits({to});
        EXPECT_EQ(Bits({from}) << shift, expected) << from << " << " << shift;
        // INT_MIN has no positive counterpart in an int, so negating it would overflow. Shifting
        // right by it is therefore tested on its own below.
        if (shift != INT_MIN)
        {
            EXPECT_EQ(Bits({from}) >> -shift, expected) << from << " >> " << -shift;
        }
    }
    EXPECT_TRUE((BitField128::Full >> INT_MIN).IsZero());
}

TEST(BitField128, OrdersAndCountsAsOneNumber)
{
    EXPECT_EQ(~BitField128::Zero, BitField128::Full);
    EXPECT_EQ(BitField128::Full.BitCount(), 128);
    // One higher bit outweighs all 96 below it, as in a plain number.
    EXPECT_GT(Bits({96}), BitField128::FirstBits(96));
    // An int fills the lowest chunk alone; the sign of -1 doesn't spread into the other three.
    EXPECT_EQ(BitField128(-1).BitCount(), 32);
    // The count covers the first n bits, with n kept between 0 and 128.
    for (auto [n, count] : {std::pair{-3, 0}, {0, 0}, {5, 5}, {64, 64}, {65, 65}, {500, 128}})
        EXPECT_EQ(BitField128::Full.GetBitCount(n), count) << n;

    const BitField128 spread = Bits({3, 33, 127});
    // Bit 33 is bit 1 of the second chunk, hence 2 there; bit 127 is the top bit of the fourth.
    EXPECT_EQ(spread.ToFixedArray().ToArray(), (std::vector<uint32_t>{8, 2, 0, 1u << 31}));
    EXPECT_EQ(BitField128(spread.ToFixedArray()), spread);

    std::vector<int> visited;
    Bits({3, 63, 64, 127}).ForEachBit([&](int bit) { visited.push_back(bit); });
    EXPECT_EQ(visited, (std::vector{3, 63, 64, 127}));
}

TEST(BitField128, ReadsAndWritesTexts)
{
    // Blanks take up no bit, a digit other than 0 counts as set, and what goes beyond 128 is
    // dropped.
    EXPECT_EQ(BitField128::FromBinString("1 0 1"), Bits({0, 2}));
    EXPECT_EQ(BitField128::FromBinString("2"), Bits({0}));
    EXPECT_EQ(BitField128::FromBinString(std::string(200, '1')), BitField128::Full);
    // The field writes its lowest bit first, while ToBinString below writes a number with its
    // highest bit first.
    EXPECT_EQ(Bits({0, 33}).ToString(), "1000 0000 0000 0000 0000 0000 0000 0000 : "
                                        "0100 0000 0000 0000 0000 0000 0000 0000 : 0 : 0 ");
    EXPECT_EQ(Bits({1, 3, 36}).ToHexesString(), "0xA, 0x10, 0, 0");
    EXPECT_EQ(BitField128::ToBinString(5), "0000 0000 0000 0000 0000 0000 0000 0101 ");
}

TEST(BitBoard, KeepsCellsOutsideApart)
{
    BitBoard board(3, 9, 9);
    EXPECT_EQ(board.GetIndex(8, 8), 80);
    EXPECT_EQ(board.GetIndex(9, 0), -1);
    EXPECT_EQ(board.GetIndex(0, -1), -1);
    EXPECT_EQ(board.Set(9, 0), -1);
    EXPECT_TRUE(board.Value.IsZero());

    // A board of 81 cells ends at index 80, but the field has room for 128 bits. Bit 81 is
    // therefore stored, yet the board's own questions pass over it; -1 and 128 fit nowhere and are
    // ignored.
    board.Set(81);
    board.Set(-1);
    board.Set(128);
    EXPECT_EQ(board.Value, Bits({81}));
    EXPECT_FALSE(board.IsSet(81));
    EXPECT_TRUE(board.IsEmpty());

    // Reverse flips the whole field, also the bits past the last cell, but the count stays at 81.
    board.Clear().Reverse();
    EXPECT_EQ(board.Value, BitField128::Full);
    EXPECT_TRUE(board.IsFull());
    EXPECT_EQ(board.GetBitCount(), 81);
    board.Unset(4, 4);
    EXPECT_FALSE(board.IsFull());

    EXPECT_FALSE(BitBoard::Null.IsCreated());
    EXPECT_TRUE(BitBoard::Null.IsEmpty());
    EXPECT_FALSE(BitBoard::Null.IsFull());
}

TEST(BitBoard, TellsWhatACellWouldComplete)
{
    // The cell asked about is the centre of the drawing's middle, (2, 2).
    struct Case
    {
        // Each drawing fills the top left corner of the board. middle means a neighbour on both
        // sides, end two in a row on one side, square the other three cells of a 2 x 2. any is
        // true if one of these holds; four diagonal neighbours give none.
        const char* rows[5];
        bool any, middle, end, square;
    };
    const Case cases[] = {
        {{"00000", "00000", "01010", "00000", "00000"}, true, true, false, false},
        {{"00000", "00100", "00000", "00100", "00000"}, true, true, false, false},
        {{"00100", "00100", "00000", "00000", "00000"}, true, false, true, false},
        {{"00000", "00000", "00011", "00000", "00000"}, true, false, true, false},
        {{"00000", "01100", "01000", "00000", "00000"}, true, false, false, true},
        {{"00000", "00000", "00010", "00110", "00000"}, true, false, false, true},
        {{"00000", "01010", "00000", "01010", "00000"}, false, false, false, false},
    };
    for (const Case& one : cases)
    {
        std::string cells;
        // Four zeros widen a row of five to the board's nine; without them the rows would run into
        // each other.
        for (const char* row : one.rows)
            cells += std::string(row) + "0000";
        const BitBoard board = Board(cells);
        SCOPED_TRACE(board.ToBinString());
        EXPECT_EQ(board.HasNeighborSet(2, 2), one.any);
        EXPECT_EQ(board.HasNeighbors101(2, 2), one.middle);
        EXPECT_EQ(board.HasNeighborsVorH(board.GetIndex(2, 2)), one.middle);
        EXPECT_EQ(board.HasNeighbors110(2, 2), one.end);
        EXPECT_EQ(board.HasNeighbors2x2(2, 2), one.square);
    }
}

TEST(BitBoard, ListsAndDrawsItsCells)
{
    // The blanks don't count, so the ones are cells 0 and 2, and 81 - 2 = 79 cells remain empty.
    const BitBoard board = Board("X 0 1");
    FixedArray512<int> cells;
    board.GetOneIndices(cells);
    EXPECT_EQ(cells.ToArray(), (std::vector{0, 2}));
    board.GetZeroIndices(cells);
    EXPECT_EQ(cells.Length(), 79);

    const int marked[] = {1};
    // The mark replaces the digit of cell 1, at the end of the first row.
    EXPECT_EQ(BitBoard::ToBinString(2, 2, Bits({0, 3}), marked, '#'),
              "  | 0 1\n--+----------------------\n0 | 1 #\n1 | 0 1\n");

    BitBoard red(1, 2, 1), ball(12, 2, 1);
    red.Set(0);
    ball.Set(1);
    EXPECT_EQ(BitBoard::ToString(std::array{red, ball}, {.walls = std::array{ball}}),
              "\n  |   0      1   \n--+----------------\n  |              \n0 |   1   ( ~C~  \n  |           "
              "   \n  |\n");
}

TEST(BitFlags, AsksForAllOrForAny)
{
    BitFlags flags(0b101);
    // Has asks for all bits of the mask, which is trivially true for an empty one; Contains asks
    // for at least one, which an empty mask can't give. For 0b011 just bit 0 is there, so the
    // answers differ again.
    EXPECT_TRUE(flags.Has(0));
    EXPECT_FALSE(flags.Contains(0));
    EXPECT_TRUE(flags.Has(0b001));
    EXPECT_FALSE(flags.Has(0b011));
    EXPECT_TRUE(flags.Contains(0b011));
    EXPECT_EQ(flags.Add(0b010), 0b111u);
    // Bit 3 isn't set, and removing it does no harm: 0b111 becomes 0b110.
    flags.Remove(0b1001);
    EXPECT_EQ(flags.Value(), 0b110u);
    EXPECT_EQ(BitFlags(1ull << 63 | 1).ToBinString().substr(0, 10), "10000000 0");
}

TEST(Rectangle, TellsTouchingFromOverlapping)
{
    // The right and lower edges don't belong to a rectangle: cell covers x from 0 up to but not
    // including 2. So beside merely touches it, and their intersection is a strip of width 0 at x
    // = 2, which differs from the Empty that away gives.
    const Rectangle cell{0, 0, 2, 2}, beside{2, 0, 2, 2}, away{3, 0, 2, 2};
    EXPECT_TRUE(cell.Contains(1, 1));
    EXPECT_FALSE(cell.Contains(2, 0));
    EXPECT_FALSE(cell.IntersectsWith(beside));
    EXPECT_TRUE(cell.IntersectsWithInclusive(beside));
    EXPECT_EQ(Rectangle::Intersect(cell, beside), (Rectangle{2, 0, 0, 2}));
    EXPECT_EQ(Rectangle::Intersect(cell, away), Rectangle::Empty);
    EXPECT_TRUE(Rectangle::Inflate(cell, 1, 1).Contains(cell));
    // Starts inside but reaches x = 3, past the edge at 2.
    EXPECT_FALSE(cell.Contains(Rectangle{1, 1, 2, 1}));
}
}
}
