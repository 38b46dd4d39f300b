#pragma once

#include "puzzle/match/LayerSet.h"
#include "puzzle/match/MatchMethod.h"
#include "puzzle/match/MatchableMethod.h"
#include "puzzle/match/MatchedTileData.h"

#include <span>
#include <vector>

namespace game
{
// The sides along which blocks can be swapped.
struct SwapWays
{
    SwapWays() = default; // All ways are open.
    explicit SwapWays(const LayerSet& window);

    BitField128 Matching = MatchArea::ALL; // Cells whose block can be part of a match.
    std::array<BitField128, MatchArea::SIDES> Open{MatchArea::ALL, MatchArea::ALL, MatchArea::ALL,
                                                   MatchArea::ALL};
};

// Knows all patterns and finds them: matches in MatchSearch.cpp, moves in MoveSearch.cpp.
class IGMatchMaster
{
public:
    // What is a match, the first to be tried first.
    static const std::array<MatchMethod, 33> MATCH_METHODS;
    // Patterns that lack one block, in the same order.
    static const std::array<MatchableMethod, 26> MATCHABLE_METHOD;
    // The patterns for squares and lines of three. If none of them fits, there is no move at all.
    static const std::span<const MatchableMethod> SIMPLE_MATCHABLE_METHOD;

    // Appends the matches of one colour. A cell belongs to one match at most, the larger one.
    // Blocks of `other` don't rest yet: what they are about to make larger waits for them.
    static void GetMatchedBlocks(BitField128 idle, const BitField128& other,
                                 std::vector<MatchedTileData>& found,
                                 std::span<const MatchMethod> methods = MATCH_METHODS);

    // Appends the moves that match blocks of this layer, pattern by pattern. With `justOne` it
    // stops at the first. Answers whether there was any.
    static bool GetMatchableBlocks(const BitBoard& layer, const SwapWays& ways,
                                   std::span<const MatchableMethod> methods,
                                   std::vector<MatchableTileData>& found, bool justOne = false);
    // The first of them; its `From` is -1 when there is none.
    static MatchableTileData GetMatchableBlock(const BitBoard& layer, const SwapWays& ways,
                                               std::span<const MatchableMethod> methods);

    // ---- Given by the interface, not used by the game
    // Is one of the blocks that wait for the move in this layer?
    static bool HasFlagInFixedIndices(const BitBoard& layer, const MatchableTileData& move);

    // Drawings for the log.
    static std::string ToString(const BitBoard& layer);
    static std::string ToString(std::span<const BitBoard> layers,
                                const BitBoard::Drawing& drawing); // Draws no walls.
};
}
