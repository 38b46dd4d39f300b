// Patterns by name, and boards, matches and moves as texts for whoever looks for a fault.
#include "platform/data/Format.h"
#include "puzzle/match/IGMatchMaster.h"

#include <algorithm>

namespace game
{
using platform::Format;

namespace
{
// Takes either pattern table. The name must match exactly, and the first hit counts.
int IdOf(const auto& patterns, std::string_view name)
{
    const auto found =
        std::ranges::find_if(patterns, [name](const auto& pattern) { return pattern.Name == name; });
    return found == patterns.end() ? -1 : found->Id;
}

// The view points at the name kept in the table, so it outlives the call.
std::string_view NameOf(const auto& patterns, int id)
{
    const auto found = std::ranges::find_if(patterns, [id](const auto& pattern) { return pattern.Id == id; });
    return found == patterns.end() ? "" : found->Name;
}

// The separator goes before each text but the first, which is known by `text` still being empty;
// `textOf` must therefore not give an empty text. Cells of -1 are written too: 4, -1, 6 with a
// comma become "4,-1,6".
std::string Join(const AreaCells& cells, std::string_view separator, auto textOf)
{
    std::string text;
    for (const int cell : cells)
        text += (text.empty() ? "" : std::string(separator)) + textOf(cell);
    return text;
}
}

// Ids and names belong to their own table. M5_L1 is 511 here but 501 among the matchable methods,
// where 511 is M5_T1.
int MatchMethod::TypeToPatternId(std::string_view name)
{
    return IdOf(IGMatchMaster::MATCH_METHODS, name);
}

std::string_view MatchMethod::PatternIdToType(int id)
{
    return NameOf(IGMatchMaster::MATCH_METHODS, id);
}

int MatchableMethod::TypeToPatternId(std::string_view name)
{
    return IdOf(IGMatchMaster::MATCHABLE_METHOD, name);
}

// An id of a finished match must not be looked up here: 501 gives M5_L1, while the match table has
// M5_H under that number.
std::string_view MatchableMethod::PatternIdToType(int id)
{
    return NameOf(IGMatchMaster::MATCHABLE_METHOD, id);
}

// An id that is in no pattern leaves the name empty, but the number in the brackets still shows
// it.
std::string MatchedTileData::ToString() const
{
    const auto number = [](int cell) { return std::to_string(cell); };
    return Format(
        "MatchedTileData({0}({1}), centerObjectIndex = {2}, matchedIndices = {3}, additionalIndices = {4})",
        MatchMethod::PatternIdToType(Id), Id, CenterObjectIndex, Join(MatchedIndices, ",", number),
        Join(AdditionalIndices, ",", number));
}

std::string MatchableTileData::ToPositionString(int index)
{
    return Format("{0}({1}, {2}))", index, index % MatchArea::WIDTH, index / MatchArea::HEIGHT);
}

std::string MatchableTileData::ToString() const
{
    // Works on a copy, so the record keeps its two lists apart. In the text the additional cells
    // come first and the waiting blocks after them.
    AreaCells cells = AdditionalIndices;
    for (const int cell : FixedIndices)
        cells.Add(cell);
    return Format("from = {0}, to = {1}, additionalIndices = {2}", ToPositionString(From),
                  ToPositionString(To), Join(cells, ", ", ToPositionString));
}

std::string IGMatchMaster::ToString(const BitBoard& layer)
{
    // A layer without a type has no number to show, so its cells are drawn as "+" and "-".
    const bool hasType = layer.Type != -1;
    const std::string set = hasType ? std::to_string(layer.Type) : "+";
    const std::string clear = hasType ? "0" : "-";

    std::string text = "  |";
    for (int column = 0; column < MatchArea::WIDTH; ++column)
        text += Format("  {0} ", column);
    // Each column takes four characters with a one-digit mark: two blanks, the mark and a blank.
    text += "\n--+" + std::string(4 * MatchArea::WIDTH + 2, '-');
    for (int row = 0; row < MatchArea::HEIGHT; ++row)
    {
        text += Format("\n{0} |", row);
        for (int column = 0; column < MatchArea::WIDTH; ++column)
            text += "  " + (layer.IsSet(column + row * MatchArea::WIDTH) ? set : clear) + " ";
    }
    return text + "\n";
}

std::string IGMatchMaster::ToString(std::span<const BitBoard> layers, const BitBoard::Drawing& drawing)
{
    return BitBoard::ToString(layers, {drawing.selected, drawing.marked, drawing.mark});
}
}
