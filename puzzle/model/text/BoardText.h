#pragma once

#include "puzzle/model/stage/ViewData.h"
#include "puzzle/model/text/Thing.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game
{
// An object of a stage text on its cell.
struct PlacedThing
{
    int index;
    const Thing* thing;
};

// Builds one view from its drawing: a letter for each cell with a space between. Walls stand in
// those spaces and in lines of their own between the rows.
//
//     o o|o .        |  -  a wooden wall
//     -   =          !  =  a steel wall
//     o B o o        .     a hole
class BoardText
{
public:
    // What the letters stand for.
    using Key = std::map<char, std::vector<Thing>>;

    BoardText(const Key& key, std::vector<uint8_t> colours) : _key(key), _colours(std::move(colours)) {}

    // `seed` decides the colours of the blocks that may have any.
    std::shared_ptr<ViewData> Build(const std::vector<std::string>& lines, uint64_t seed);
    // Has these blocks coloured anew whenever a game starts with the view. Build has shown that they can be.
    void LeaveColoursOpen();

    const std::vector<PlacedThing>& Things() const { return _things; }

private:
    struct Wall
    {
        int column;
        int row;
        uint32_t side;
        uint8_t type;
    };

    void ReadLines(const std::vector<std::string>& lines);
    void ReadWalls(const std::string& line, int row, uint32_t side);
    void MakeView();
    void PutThings(int index, char letter);
    void PutBlock(int index, const std::vector<Thing>& things);
    void PutWall(const Wall& wall);
    void PutSpawners();
    void Set(int layer, int index, uint8_t type, uint8_t value);
    int Index(int column, int row) const { return column + 1 + (row + 1) * _view->Col; }

    const Key& _key;
    const std::vector<uint8_t> _colours;
    std::vector<std::string> _rows; // A letter for each cell.
    std::vector<Wall> _walls;
    std::vector<PlacedThing> _things;
    std::vector<int> _anyColour; // Cells whose block may have any colour.
    std::shared_ptr<ViewData> _view;
};
}
