#pragma once

#include "platform/time/Random.h"
#include "puzzle/model/stage/ViewData.h"

#include <vector>

namespace game
{
// Gives colours to the blocks of a new board, so that nothing matches at once and the player has
// several moves.
class ColourFill
{
public:
    ColourFill(ViewData& view, const std::vector<uint8_t>& colours) : _view(view), _colours(colours) {}

    // The same seed gives the same board.
    void Fill(const std::vector<int>& cells, uint64_t seed);

private:
    bool TryFill(const std::vector<int>& cells, platform::Generator& random);
    int CountMoves();
    bool IsMove(int from, int to);
    bool Matches(int index) const;
    bool IsSame(int index, uint8_t colour) const;
    int CountSame(int index, int step) const;

    ViewData& _view;
    const std::vector<uint8_t>& _colours;
};
}
