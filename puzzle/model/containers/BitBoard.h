#pragma once

#include "puzzle/model/containers/BitField128.h"
#include "puzzle/model/containers/InlineFixedArray.h"

namespace game
{
// One layer of a small square board, a bit a cell: for the match finder the cells of one colour.
// All boards are square: the cell (column, row) is bit column + row * Height. Cells outside the board read
// as not set.
struct BitBoard
{
    static constexpr int LIMIT_WIDTH = 11;
    static constexpr int LIMIT_HEIGHT = 11;

    BitField128 Value;
    int Type = -1;
    int Width = -1;
    int Height = -1;

    static const BitBoard Null;

    constexpr BitBoard() = default;
    constexpr BitBoard(int type, int width, int height) : Type(type), Width(width), Height(height) {}

    constexpr bool IsCreated() const { return Width != -1 && Height != -1; }
    constexpr int Length() const { return Width * Height; }
    constexpr int GetBitCount() const { return Value.GetBitCount(Length()); }
    constexpr bool IsEmpty() const { return (Value & Cells()).IsZero(); }
    constexpr bool IsFull() const { return GetBitCount() == Length(); }

    // These change the board and also return it.
    constexpr BitBoard& Clear() { return Reset({}); }
    constexpr BitBoard& Reverse() { return Reset(~Value); }
    constexpr BitBoard& Merge(const BitField128& field) { return Reset(Value | field); }
    constexpr BitBoard& Remove(const BitField128& field) { return Reset(Value & ~field); }
    constexpr BitBoard& RotateLeft(int n) { return Reset(Value << n | Value >> (128 - n)); }
    constexpr BitBoard& RotateRight(int n) { return Reset(Value >> n | Value << (128 - n)); }
    constexpr BitBoard& Reset(const BitField128& field)
    {
        Value = field;
        return *this;
    }

    // -1 for a cell outside the board.
    constexpr int GetIndex(int column, int row) const
    {
        const bool inside = column >= 0 && column < Width && row >= 0 && row < Height;
        return inside ? column + row * Height : -1;
    }
    constexpr void GetPosition(int index, int& column, int& row) const
    {
        column = index % Width;
        row = index / Height;
    }
    constexpr bool IsInRange(int index) const { return index >= 0 && index < Length(); }

    // The forms with a column and a row answer the cell's index.
    constexpr int Set(int column, int row)
    {
        const int index = GetIndex(column, row);
        Set(index);
        return index;
    }
    constexpr int Unset(int column, int row)
    {
        const int index = GetIndex(column, row);
        Unset(index);
        return index;
    }
    constexpr void Set(int index) { Value |= Bit(index); }
    constexpr void Unset(int index) { Value &= ~Bit(index); }

    constexpr bool IsSet(int index) const { return IsInRange(index) && Value.Has(index); }
    constexpr bool IsSet(int column, int row) const { return IsSet(GetIndex(column, row)); }

    constexpr bool HasNeighborSet(int index) const
    {
        int column = 0, row = 0;
        GetPosition(index, column, row);
        return HasNeighborSet(column, row);
    }
    constexpr bool HasNeighborSet(int c, int r) const
    {
        return IsSet(c, r - 1) || IsSet(c, r + 1) || IsSet(c - 1, r) || IsSet(c + 1, r);
    }
    constexpr bool HasNeighborsV(int c, int r) const { return IsSet(c, r - 1) && IsSet(c, r + 1); }
    constexpr bool HasNeighborsH(int c, int r) const { return IsSet(c - 1, r) && IsSet(c + 1, r); }
    constexpr bool HasNeighborsVorH(int index) const
    {
        int column = 0, row = 0;
        GetPosition(index, column, row);
        return HasNeighbors101(column, row);
    }
    // Would the cell complete a line as its middle, a line as its end, or a square?
    constexpr bool HasNeighbors101(int c, int r) const { return HasNeighborsV(c, r) || HasNeighborsH(c, r); }
    constexpr bool HasNeighbors110(int c, int r) const
    {
        return (IsSet(c, r - 1) && IsSet(c, r - 2)) || (IsSet(c, r + 1) && IsSet(c, r + 2)) ||
               (IsSet(c - 1, r) && IsSet(c - 2, r)) || (IsSet(c + 1, r) && IsSet(c + 2, r));
    }
    constexpr bool HasNeighbors2x2(int c, int r) const
    {
        const auto square = [&](int dx, int dy)
        { return IsSet(c + dx, r) && IsSet(c, r + dy) && IsSet(c + dx, r + dy); };
        return square(-1, -1) || square(-1, 1) || square(1, 1) || square(1, -1);
    }

    // The set or clear cells, lowest index first.
    void GetOneIndices(FixedArray512<int>& list) const;
    void GetZeroIndices(FixedArray512<int>& list) const;

    constexpr bool operator==(const BitBoard&) const = default;

    // Drawings of boards for the log and for tests; `indices` are marked with `mark`.
    std::string ToBinString(std::span<const int> indices = {}, char mark = '*') const;
    static std::string ToBinString(int width, int height, const BitField128& field,
                                   std::span<const int> indices = {}, char mark = '*');
    // The reverse: "X" and "1" are set cells, "0" clear ones, anything else is skipped.
    static BitField128 FromBinString(std::string_view text);

    // Several layers in one drawing; a cell shows the type of the first layer that has it.
    struct Drawing
    {
        std::span<const int> selected = {}; // Put in brackets.
        std::span<const int> marked = {};   // These show `mark` in place of the type.
        char mark = '*';
        std::span<const BitBoard> walls = {}; // Walls on the left, bottom, right and top side of the cells.
    };
    static std::string ToString(std::span<const BitBoard> layers, const Drawing& drawing);

private:
    constexpr BitField128 Cells() const { return BitField128::FirstBits(Length()); }
    static constexpr BitField128 Bit(int index)
    {
        return index < 0 ? BitField128() : BitField128::One << index;
    }
};

inline constexpr BitBoard BitBoard::Null{};
static_assert(sizeof(BitBoard) == 28 && FixedArray512<BitBoard>::CAPACITY == 18);
}
