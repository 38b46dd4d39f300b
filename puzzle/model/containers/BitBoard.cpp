/*
 * Lists the cells of bit boards and turns boards into text and back. The lists come from one
 * helper that is told which bit value to collect. The drawings go through the cells in index
 * order, row by row, with helpers that give each cell a fixed width so that columns line up.
 */
#include "puzzle/model/containers/BitBoard.h"

namespace game
{
namespace
{
bool Holds(std::span<const int> indices, int index)
{
    return std::ranges::find(indices, index) != indices.end();
}

std::string LastDigit(int number)
{
    // One character per number keeps the grid aligned: column 10 is headed 0.
    return std::to_string(number % 10);
}

void ListCells(const BitBoard& board, bool set, FixedArray512<int>& list)
{
    // Whatever the list held before is dropped.
    list.Clear();
    for (int index = 0; index < board.Length(); ++index)
        if (board.Value.Has(index) == set)
            list.Add(index);
}

char TypeSymbol(int type)
{
    // Types from 10 on become letters, 10 as A and 12 as C, so each fits in one character. Type 0
    // and negative types show as a plus.
    if (type >= 10)
        return static_cast<char>('A' + type - 10);
    return type > 0 ? static_cast<char>('0' + type) : '+';
}

// The five characters of a cell between its walls.
std::string CellSymbol(std::span<const BitBoard> layers, int index, const BitBoard::Drawing& drawing)
{
    const bool marked = Holds(drawing.marked, index);
    for (const BitBoard& layer : layers)
    {
        if (!layer.IsSet(index))
        {
            // A marked cell is settled at the first layer: if that layer lacks it, the mark is
            // shown in brackets and later layers are not asked.
            if (marked)
                return std::string(" [") + drawing.mark + "] ";
            continue;
        }
        const char symbol = marked ? drawing.mark : TypeSymbol(layer.Type);
        if (Holds(drawing.selected, index))
            return std::string(" [") + symbol + "] ";
        // Tildes set types from 10 on apart. Each form is five characters wide, as the grid
        // requires.
        return layer.Type >= 10 ? std::string(" ~") + symbol + "~ " : std::string("  ") + symbol + "  ";
    }
    return "  .  ";
}
}

void BitBoard::GetOneIndices(FixedArray512<int>& list) const
{
    ListCells(*this, true, list);
}

void BitBoard::GetZeroIndices(FixedArray512<int>& list) const
{
    ListCells(*this, false, list);
}

std::string BitBoard::ToBinString(std::span<const int> indices, char mark) const
{
    return ToBinString(Width, Height, Value, indices, mark);
}

std::string BitBoard::ToBinString(int width, int height, const BitField128& field,
                                  std::span<const int> indices, char mark)
{
    std::string text = "  |";
    for (int column = 0; column < width; ++column)
        text += " " + LastDigit(column);
    // The 22 dashes fit the widest board: 11 columns of two characters.
    text += "\n--+----------------------";
    for (int index = 0; index < width * height; ++index)
    {
        if (index % width == 0)
            text += "\n" + LastDigit(index / width) + " |";
        text += ' ';
        // The mark hides whether the bit below it is set.
        text += Holds(indices, index) ? mark : field.Has(index) ? '1' : '0';
    }
    return text + "\n";
}

BitField128 BitBoard::FromBinString(std::string_view text)
{
    BitField128 field;
    int position = 0;
    for (char letter : text)
    {
        if (letter == '1' || letter == 'X')
            field |= Bit(position);
        // Only these three letters use up a position, so spaces and line breaks may lay out the
        // rows: "01 X0" sets bits 1 and 2.
        if (letter == '0' || letter == '1' || letter == 'X')
            ++position;
    }
    return field;
}

std::string BitBoard::ToString(std::span<const BitBoard> layers, const Drawing& drawing)
{
    if (layers.empty())
        return "";
    // The first layer sets the size of the drawing for all layers.
    const BitBoard& board = layers[0];
    // A list with fewer than four walls is fine: a side that is not given is drawn blank.
    const auto wall = [&](int side, int index, char symbol)
    { return side < std::ssize(drawing.walls) && drawing.walls[side].IsSet(index) ? symbol : ' '; };

    std::string text = "\n  |", line = "\n--+";
    for (int column = 0; column < board.Width; ++column)
    {
        text += "   " + LastDigit(column) + "   ";
        line += "-------";
    }
    text += line + "--\n  |";
    for (int row = 0; row < board.Height; ++row)
    {
        // Each row of cells takes three lines of text, built side by side in one pass. A cell is
        // seven characters wide in each: a wall, five for the content and a wall, or a centred
        // dash above and below.
        std::string top, middle, bottom;
        for (int index = row * board.Width; index < (row + 1) * board.Width; ++index)
        {
            top += std::string("   ") + wall(3, index, '-') + "   ";
            middle += wall(0, index, '(') + CellSymbol(layers, index, drawing) + wall(2, index, ')');
            bottom += std::string("   ") + wall(1, index, '-') + "   ";
        }
        text += top + "\n" + LastDigit(row) + " |" + middle + "\n  |" + bottom + "\n  |";
    }
    return text + "\n";
}
}
