#pragma once

#include "puzzle/match/MatchableMethod.h"
#include "puzzle/model/state/IGDataCoordinate.h"

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace platform
{
class JsonNode;
}

namespace game
{
// How the automatic player judges moves, read from a text that testers edit:
//
//     { matchablePatterns: { patterns: ["MatchableMethod.M4_S1"] },
//       specials: [ { type: 1, value: 4 } ],  combines: [ { type: 101, value: 20 } ],
//       maxPlayCount: { value: 50 },  winningStreak: ["2: rocket", "3001: ball"],
//       wisdoms: [ { id: 1, score: 9, from_index: 0, from_pos_x: [0], from_pos_y: [2], to_pos: [0, 1] } ] }
class IGAPConfigParser
{
public:
    // A move to look for around a special block. Cells are counted from it.
    struct Wisdom
    {
        int id = 0;
        int score = 0;
        int from_index = 0;         // The place in `from_pos` of the block to move.
        std::vector<Cell> from_pos; // Cells that all have one colour.
        Cell to_pos;
        Cell spec_block_pos; // Another special block that the move brings in; the move's own cell for none.
        std::vector<Cell> same_pos; // Cells that all have one colour.
    };

    std::vector<const MatchableMethod*> MatchablePatterns;
    int MaxPlayCount = 0;
    std::map<int, int> CombinePatterns;      // The score of a combination of special blocks.
    std::map<int, int> SingePatterns;        // The weight of a special block.
    std::vector<std::string> WinningStreaks; // What the first, second and third clear in a row bring.
    std::vector<Wisdom> WisdomsPatterns;     // Best first.

    // An empty text sets nothing. Throws where the text can't be read, lacks its patterns or names a
    // type twice.
    void Parse(std::string_view text);

private:
    void ReadPatterns(const platform::JsonNode& patterns);
    static std::map<int, int> ReadValues(const platform::JsonNode& list);
    static Wisdom ReadWisdom(const platform::JsonNode& node);
};
}
