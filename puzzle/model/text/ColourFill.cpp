/*
 * Colours the given cells by trial. Fill lets TryFill deal a whole board, cell after cell, and
 * keeps the first one on which CountMoves finds enough swaps. Both rest on Matches, which looks at
 * the view itself, so colours are written there before they are tested. When the tries run out,
 * Fill throws and the view keeps the last attempt.
 */
#include "puzzle/model/text/ColourFill.h"

#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/text/Thing.h"

namespace game
{
namespace
{
constexpr int MAX_TRIES = 2000;
constexpr int ENOUGH_MOVES = 3;
}

void ColourFill::Fill(const std::vector<int>& cells, uint64_t seed)
{
    if (cells.empty())
        return;
    // One generator serves all tries: each try goes on from where the last one stopped and so
    // differs from it, while the seed still fixes the outcome.
    platform::Generator random(seed);
    for (int i = 0; i < MAX_TRIES; ++i)
    {
        if (TryFill(cells, random) && CountMoves() >= ENOUGH_MOVES)
            return;
    }
    throw StageTextError("no colours were found that leave the player a few moves and match nothing yet");
}

bool ColourFill::TryFill(const std::vector<int>& cells, platform::Generator& random)
{
    // Colours left from the try before must not count as neighbours.
    for (const int index : cells)
        _view.SetBlockTypeValue(index, 0);
    std::vector<uint8_t> colours = _colours;
    for (const int index : cells)
    {
        random.Shuffle(colours);
        // The search stops at the first colour that matches nothing, and that colour is already in
        // the view. There is no way back to earlier cells: if no colour fits, the whole try fails.
        const bool found = std::ranges::any_of(colours,
                                               [&](uint8_t colour)
                                               {
                                                   _view.SetBlockTypeValue(index, colour);
                                                   return !Matches(index);
                                               });
        if (!found)
            return false;
    }
    return true;
}

int ColourFill::CountMoves()
{
    int moves = 0;
    // Leaving out the last row keeps the cell below on the board.
    for (int index = 0; index < _view.TileCount() - _view.Col; ++index)
        moves += IsMove(index, index + 1) + IsMove(index, index + _view.Col);
    return moves;
}

// Would this swap make a match? Obstacles and walls keep blocks where they are.
bool ColourFill::IsMove(int from, int to)
{
    for (const int index : {from, to})
    {
        if (_view.GetBlockType(index) != EBlockObjectType::NORMAL || _view.GetObstacleType(index) != 0 ||
            _view.GetBoundaryType(index) != 0)
            return false;
    }
    const uint8_t first = _view.GetBlockTypeValue(from);
    const uint8_t second = _view.GetBlockTypeValue(to);
    // The swap is made in the view, tested and undone, so the view is unchanged afterwards.
    _view.SetBlockTypeValue(from, second);
    _view.SetBlockTypeValue(to, first);
    const bool matches = Matches(from) || Matches(to);
    _view.SetBlockTypeValue(from, first);
    _view.SetBlockTypeValue(to, second);
    return matches;
}

// Three in a line or four in a square.
bool ColourFill::Matches(int index) const
{
    const int down = _view.Col;
    // The cell itself isn't counted: one alike on the left and one on the right make 2, a line of
    // three.
    if (CountSame(index, -1) + CountSame(index, 1) >= 2 ||
        CountSame(index, -down) + CountSame(index, down) >= 2)
        return true;
    const uint8_t colour = _view.GetBlockTypeValue(index);
    for (const int column : {-1, 1})
    {
        for (const int row : {-down, down})
        {
            if (IsSame(index + column, colour) && IsSame(index + row, colour) &&
                IsSame(index + column + row, colour))
                return true;
        }
    }
    return false;
}

int ColourFill::CountSame(int index, int step) const
{
    const uint8_t colour = _view.GetBlockTypeValue(index);
    int count = 0;
    while (IsSame(index + step * (count + 1), colour))
        ++count;
    return count;
}

// A block whose colour is drawn when the game starts may turn out to be of any.
bool ColourFill::IsSame(int index, uint8_t colour) const
{
    const uint8_t type = _view.GetBlockType(index);
    return type == EBlockObjectType::RANDOM ||
           (type == EBlockObjectType::NORMAL && _view.GetBlockTypeValue(index) == colour);
}
}
