#pragma once

#include "puzzle/match/LayerSet.h"

#include <vector>

namespace game
{
// Deals a window's colours anew. It knows layers only; the caller paints the blocks.
class IGShuffleHelper
{
public:
    // Afterwards no dealt block is part of a match, and there is a move: this answers false when none
    // could be brought about. Layers of other kinds than colours stay as they are.
    static bool Shuffle(LayerSet& window);
    // Is there a block that it may change?
    static bool CanShuffle(const LayerSet& window);

    // Gives each of the cells one of the colours, about evenly, and none that would match there.
    // Where all of them would, the cell stays without.
    static void CreateLayers(const BitField128& cells, std::vector<BitBoard>& layers);
};
}
