#pragma once

#include "puzzle/match/MatchArea.h"
#include "puzzle/model/containers/BitBoard.h"

#include <array>
#include <vector>

namespace game
{
// One window of the board as the search for moves and the shuffle see it.
struct LayerSet
{
    // A layer holds the cells of one kind of block, and its Type says which. The colours in play come
    // first; their numbers go up to this one.
    static constexpr int LAST_COLOUR = 9;
    std::vector<BitBoard> Blocks = {};

    BitField128 ImmovableBlocks = {}; // under an obstacle
    BitField128 IgnoreMatching = {};  // no part of any match
    BitField128 IgnoreShuffle = {};   // a shuffle leaves them as they are
    BitField128 NotUsedTiles = {};    // no block, or none that can be swapped
    std::array<BitField128, MatchArea::SIDES> Walls = {};

    bool operator==(const LayerSet&) const = default;

    static constexpr bool IsColour(const BitBoard& layer) { return layer.Type <= LAST_COLOUR; }
};
}
