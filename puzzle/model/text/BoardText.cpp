/*
 * Turns a board drawn as text into a ViewData. ReadLines splits the lines into letters and walls,
 * MakeView sizes the view, and the key then tells what each letter puts into its cell. Walls and
 * spawners follow, for they ask which cells are played on; groups and colours come last. The
 * gathered rows, walls and things aren't reset, so one object builds one board.
 */
#include "puzzle/model/text/BoardText.h"

#include "puzzle/model/EConfig.h"
#include "puzzle/model/EDirection.h"
#include "puzzle/model/kinds/EBlockObjectType.h"
#include "puzzle/model/kinds/EBoundaryObjectType.h"
#include "puzzle/model/kinds/EObstacleObjectType.h"
#include "puzzle/model/text/CellGroups.h"
#include "puzzle/model/text/ColourFill.h"

namespace game
{
namespace
{
using Layer = ETileObjectAttr;

constexpr char HOLE = '.';
constexpr int RING = 2; // The cells around a view that nobody plays on.
constexpr int WINDOW_COLS = EConfig::Screen::SCREEN_COL_COUNT;
constexpr int WINDOW_ROWS = EConfig::Screen::SCREEN_ROW_COUNT;

uint8_t ToWallType(char mark)
{
    switch (mark)
    {
    case '|':
    case '-':
        return EBoundaryObjectType::WOOD_WALL;
    case '!':
    case '=':
        return EBoundaryObjectType::STEEL_WALL;
    default:
        throw StageTextError(std::string("\"") + mark + "\" stands where only walls may be");
    }
}

// Such an obstacle leaves no room for a block, unlike one with the INCLUDE_BLOCK ability.
bool TakesThePlaceOfBlocks(const Thing& thing)
{
    return thing.kind->layer == Layer::OBSTACLE &&
           (thing.kind->abilities & TileObjectComponentData::INCLUDE_BLOCK) == 0;
}
}

std::shared_ptr<ViewData> BoardText::Build(const std::vector<std::string>& lines, uint64_t seed)
{
    ReadLines(lines);
    MakeView();
    for (int row = 0; row < static_cast<int>(_rows.size()); ++row)
    {
        for (int column = 0; column < static_cast<int>(_rows[row].size()); ++column)
        {
            // A hole gets nothing, so its tile isn't marked as allowed, which PutWall and
            // PutSpawners look for.
            if (_rows[row][column] != HOLE)
                PutThings(Index(column, row), _rows[row][column]);
        }
    }
    for (const Wall& wall : _walls)
        PutWall(wall);
    PutSpawners();
    AddCellGroups(*_view, _things);
    ColourFill(*_view, _colours).Fill(_anyColour, seed);
    return _view;
}

// Needs a finished Build and changes the very view that it returned: the colours filled in give
// way to RANDOM.
void BoardText::LeaveColoursOpen()
{
    for (const int index : _anyColour)
        Set(Layer::BLOCK, index, EBlockObjectType::RANDOM, 0);
}

void BoardText::ReadLines(const std::vector<std::string>& lines)
{
    for (const std::string& line : lines)
    {
        const int row = static_cast<int>(_rows.size());
        // An empty line counts as one between rows as well. A row of holes doesn't, since its dots
        // aren't among these signs.
        const bool isBetweenRows = line.find_first_not_of(" -=") == line.npos;
        if (isBetweenRows)
        {
            // Cells stand at even places, so "-   -" puts walls below columns 0 and 2, while a
            // sign at place 1 has no cell above it.
            for (size_t i = 1; i < line.size(); i += 2)
            {
                if (line[i] != ' ')
                    throw StageTextError("a wall below row " + std::to_string(row) + " stands under no cell");
            }
            ReadWalls(line, row - 1, EDirection::BOTTOM);
            continue;
        }
        std::string& letters = _rows.emplace_back();
        // In "A|B C" the letters A, B and C stand at 0, 2 and 4, with the signs for walls between
        // them.
        for (size_t i = 0; i < line.size(); i += 2)
            letters += line[i];
        // Without its first letter the line has its gaps at even places, as ReadWalls expects: the
        // bar of "A|B" moves from 1 to 0 and becomes the right wall of column 0.
        ReadWalls(line.substr(1), row, EDirection::RIGHT);
    }
}

void BoardText::ReadWalls(const std::string& line, int row, uint32_t side)
{
    for (size_t i = 0; i < line.size(); i += 2)
    {
        if (line[i] != ' ')
            _walls.push_back({static_cast<int>(i / 2), row, side, ToWallType(line[i])});
    }
}

// A board smaller than the window lies in its middle.
void BoardText::MakeView()
{
    // Rows may differ in length; the cells missing at the end of a short one are like holes.
    size_t widest = 0;
    for (const std::string& row : _rows)
        widest = std::max(widest, row.size());
    const int cols = static_cast<int>(widest);
    const int rows = static_cast<int>(_rows.size());
    if (cols > WINDOW_COLS || rows > WINDOW_ROWS)
        throw StageTextError("a board has at most " + std::to_string(WINDOW_COLS) + " columns and " +
                             std::to_string(WINDOW_ROWS) + " rows");

    _view = std::make_shared<ViewData>();
    _view->Col = WINDOW_COLS + RING;
    _view->Row = WINDOW_ROWS + RING;
    // With 2 columns and 3 rows to spare, the offsets are 2 and -3: the two have opposite signs.
    _view->OffsetCol = WINDOW_COLS - cols;
    _view->OffsetRow = rows - WINDOW_ROWS;
    _view->LeftTopWorldCoord = {1, 1};
    _view->TileData.resize(_view->TileCount());
    _view->SpawnData = std::make_shared<SpawnData>();
    _view->SpawnData->RespawnTypes = _colours;
}

void BoardText::PutThings(int index, char letter)
{
    const auto entry = _key.find(letter);
    if (entry == _key.end())
        throw StageTextError(std::string("the key doesn't tell what \"") + letter + "\" is");

    _view->TileData[index].IsAllowedControl = true;
    for (const Thing& thing : entry->second)
    {
        // Points into _key, which therefore must not change before AddCellGroups has used it.
        _things.push_back({index, &thing});
        const TileObjectMapData::ObjectData& object = thing.object;
        Set(object.Attribute, index, object.Type, object.TypeValue);
        if (object.SubType != 0)
            Set(Layer::BLOCK_SUB, index, object.SubType, object.SubTypeValue);
        if (thing.inside)
        {
            SpawnAssignData& content = _view->SpawnData->AssignData.emplace_back();
            content.Index = index;
            content.ObjectData = thing.inside->object;
        }
    }
    // Comes after the loop, because it checks whether one of the things has set a block.
    PutBlock(index, entry->second);
}

// A cell holds a block of any colour unless it names another or an obstacle takes its place.
void BoardText::PutBlock(int index, const std::vector<Thing>& things)
{
    if (std::ranges::any_of(things, TakesThePlaceOfBlocks))
        return;
    if (_view->GetBlockType(index) == EBlockObjectType::NONE)
        Set(Layer::BLOCK, index, EBlockObjectType::NORMAL, 0);
    // NORMAL with the value 0 means any colour, whether the key said so or the line above did.
    // ColourFill gets these cells later.
    if (_view->GetBlockType(index) == EBlockObjectType::NORMAL && _view->GetBlockTypeValue(index) == 0)
        _anyColour.push_back(index);
}

// A cell has walls of one kind only, so the neighbour may have to carry the wall.
void BoardText::PutWall(const Wall& wall)
{
    const bool isBelow = wall.side == EDirection::BOTTOM;
    const bool isBeside = wall.column >= _view->Col - RING;
    const int index = Index(wall.column, wall.row);
    // The same edge seen from both sides: the right wall of a cell is the left wall of the next.
    // If the cell already has steel walls and this one is wood, the neighbour takes it.
    const std::pair<int, uint32_t> places[] = {
        {index, wall.side},
        {isBelow ? index + _view->Col : index + 1, isBelow ? EDirection::TOP : EDirection::LEFT},
    };
    for (const auto& [cell, side] : places)
    {
        const uint8_t present = _view->GetBoundaryType(cell);
        if (isBeside || !_view->TileData[cell].IsAllowedControl ||
            (present != EBoundaryObjectType::NONE && present != wall.type))
            continue;
        // Sides are bits, so a cell that has a right wall keeps it when one at the bottom is
        // added.
        Set(Layer::BOUNDARY, cell, wall.type, static_cast<uint8_t>(_view->GetBoundaryTypeValue(cell) | side));
        return;
    }
    throw StageTextError("row " + std::to_string(wall.row + 1) + " has no cell for its wall");
}

// Puts one above the highest cell of each column.
void BoardText::PutSpawners()
{
    for (int column = 1; column < _view->Col - 1; ++column)
    {
        // Starts in row 1, below the ring, so there is always a row above for the spawner. If the
        // highest cell is in row 3, it goes to row 2; a column without cells gets none.
        int index = column + _view->Col;
        while (index < _view->TileCount() && !_view->TileData[index].IsAllowedControl)
            index += _view->Col;
        if (index < _view->TileCount())
            Set(Layer::OBSTACLE, index - _view->Col, EObstacleObjectType::SPAWN_BLOCK, 1);
    }
}

void BoardText::Set(int layer, int index, uint8_t type, uint8_t value)
{
    // Makes the layer in both tables on first use, so that type and value always have the same
    // length. Later calls keep the size and what is set.
    for (ViewData::LayerTable* table : {&_view->TileObjectTypeData, &_view->TileObjectValueData})
        (*table)[static_cast<uint8_t>(layer)].resize(_view->TileCount());
    _view->SetTileObjectType(layer, index, type);
    _view->SetTileObjectValue(layer, index, value);
}
}
