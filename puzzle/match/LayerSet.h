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

    BitField128 ImmovableBlocks = {}; // Blocks under an obstacle.
    BitField128 IgnoreMatching = {};  // Blocks that are no part of any match.
    BitField128 IgnoreShuffle = {};   // Blocks that a shuffle leaves as they are.
    BitField128 NotUsedTiles = {};    // Cells without a block, or with one that can't be swapped.
    std::array<BitField128, MatchArea::SIDES> Walls = {};

    bool operator==(const LayerSet&) const = default;

    static constexpr bool IsColour(const BitBoard& layer) { return layer.Type <= LAST_COLOUR; }
};
}
