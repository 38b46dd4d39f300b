#pragma once

#include "puzzle/model/containers/InlineFixedArray.h"

namespace game
{
// Cells of the match area.
using AreaCells = InlineFixedArray<int, 12 * static_cast<int>(sizeof(int))>;

// One match, in cells of the match area.
struct MatchedTileData
{
    int Id = 0; // The pattern's id.
    int CenterObjectIndex = -1;
    AreaCells MatchedIndices = {};
    AreaCells AdditionalIndices = {}; // Is -1 for the cells from which nothing joined.

    bool operator==(const MatchedTileData& other) const
    {
        return Id == other.Id && CenterObjectIndex == other.CenterObjectIndex;
    }

    // ---- Given by the interface, not used by the game
    std::string ToString() const;
};

// One move that makes a match.
struct MatchableTileData
{
    int Type = -1; // The type of the layer that it was found in.
    int From = -1;
    int To = -1;
    int PatternId = -1;
    AreaCells FixedIndices = {};      // The blocks that wait for it.
    AreaCells AdditionalIndices = {}; // Is -1 for the cells from which nothing would join.

    bool operator==(const MatchableTileData& other) const
    {
        return From == other.From && To == other.To && PatternId == other.PatternId;
    }

    // ---- Given by the interface, not used by the game
    std::string ToString() const;
    static std::string ToPositionString(int index);
};
}
