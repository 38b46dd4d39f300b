/*
 * Turns the board into sprite records: usable cells get a ground tile, the others get rim pieces
 * chosen by which of their eight neighbours are usable. ReadyToStartGame removes the old pieces,
 * walks the cells, borrows a sprite for each piece and then has the SpriteDrawManager rebuild its
 * meshes, without which no change would show. _currEdgeTileList remembers the borrowed sprites so
 * that ClearController can return them. InitializeController has to run first, since it looks up
 * the manager.
 */
#include "puzzle/view/background/IGBGTileMaker.h"

#include "puzzle/engine/IGEngine.h"
#include "puzzle/model/state/IGDataCoordinate.h"

namespace game
{
namespace
{
using Coordinate = IGData::Coordinate;
using Maker = IGBGTileMaker;
constexpr uint32_t TOP = EDirection::TOP;
constexpr uint32_t BOTTOM = EDirection::BOTTOM;
constexpr uint32_t LEFT = EDirection::LEFT;
constexpr uint32_t RIGHT = EDirection::RIGHT;

struct RimPiece
{
    uint32_t filled;
    std::string_view type;
    int quarterTurns; // clockwise
};

// Every row that names exactly the filled sides.
constexpr RimPiece SIDES[] = {
    {TOP | BOTTOM | LEFT | RIGHT, Maker::S_ROUND, 0},
    {BOTTOM | LEFT | RIGHT, Maker::S_THREE_LINE, 0},
    {TOP | BOTTOM | LEFT, Maker::S_THREE_LINE, 1},
    {TOP | LEFT | RIGHT, Maker::S_THREE_LINE, 2},
    {TOP | BOTTOM | RIGHT, Maker::S_THREE_LINE, 3},
    {BOTTOM | LEFT, Maker::S_TWO_LINE, 0},
    {TOP | LEFT, Maker::S_TWO_LINE, 1},
    {TOP | RIGHT, Maker::S_TWO_LINE, 2},
    {BOTTOM | RIGHT, Maker::S_TWO_LINE, 3},
    {TOP | BOTTOM, Maker::S_LINE, 2},
    {TOP | BOTTOM, Maker::S_LINE, 0},
    {LEFT | RIGHT, Maker::S_LINE, 1},
    {LEFT | RIGHT, Maker::S_LINE, 3},
    {BOTTOM, Maker::S_LINE, 0},
    {LEFT, Maker::S_LINE, 1},
    {TOP, Maker::S_LINE, 2},
    {RIGHT, Maker::S_LINE, 3},
};
// Each fits if the diagonal is filled and neither side beside it is.
constexpr RimPiece CORNERS[] = {
    {TOP | LEFT, Maker::S_CORNER, 1},
    {TOP | RIGHT, Maker::S_CORNER, 2},
    {BOTTOM | LEFT, Maker::S_CORNER, 0},
    {BOTTOM | RIGHT, Maker::S_CORNER, 3},
};
}

void IGBGTileMaker::InitializeController(IMatch3GameController* parent)
{
    IGRuleController::InitializeController(parent);
    _sprites = Engine().GetObject().GetInChildren<SpriteDrawManager>(true);
}

void IGBGTileMaker::ReadyToStartGame(const ControllerData&)
{
    ClearController();
    if (const Board* board = CreatedBoard(); board && _sprites)
    {
        Draw(*board);
        _sprites->Draw();
    }
    SetActiveController(true);
}

void IGBGTileMaker::ClearController()
{
    // _sprites needs no check here: entries come only from Add, which is reached only when there
    // is a manager.
    for (const TileData& piece : _currEdgeTileList)
        _sprites->ReturnToPool(piece.sprite);
    // The pointers must go, because the manager may hand the returned sprites out again. Assigning
    // a new vector also frees the memory, which clear() would keep.
    _currEdgeTileList = decltype(_currEdgeTileList)();
    if (_sprites)
        _sprites->Draw();
}

void IGBGTileMaker::Draw(const Board& board)
{
    for (int index = 0; index < board.TileCount(); ++index)
    {
        if (board.IsUsableTileWithEdge(index))
            Add(index, index % 2 == 1 ? T_INNER_ODD : T_INNER_EVEN);
        else
            Calc8Direction(board, index);
    }
}

void IGBGTileMaker::Calc8Direction(const Board& board, int index)
{
    const auto isFilled = [&](uint32_t direction)
    { return board.IsUsableTileWithEdge(Coordinate::GetWorldIndexByDirection(index, direction)); };
    uint32_t filled = 0;
    for (const uint32_t side : {TOP, BOTTOM, LEFT, RIGHT})
        filled |= isFilled(side) ? side : 0;

    // The loop goes on after a match because opposite sides have two rows: with top and bottom
    // filled, one line is laid with 2 turns and another with 0. With no side filled no row
    // matches, and only corners can follow.
    for (const RimPiece& piece : SIDES)
    {
        if (piece.filled == filled)
            Add(index, piece.type, piece.quarterTurns);
    }
    // The flags of a corner serve twice, as a mask of the two sides beside it and as the diagonal
    // direction. If just the top and the lower right cell are filled, the cell gets a line turned
    // by 180 degrees and a corner turned by 270.
    for (const RimPiece& piece : CORNERS)
    {
        if (!(piece.filled & filled) && isFilled(piece.filled))
            Add(index, piece.type, piece.quarterTurns);
    }
}

void IGBGTileMaker::Add(int index, std::string_view type, int quarterTurns)
{
    // GetSprite hands out a record reset to its defaults, so only the position and the rotation
    // are set here.
    SpriteDrawManager::Sprite& sprite = _sprites->GetSprite(type, 1);
    sprite.pos = Coordinate::WorldIndexToPosition(index);
    sprite.rotation = 90.0f * static_cast<float>(quarterTurns);
    _currEdgeTileList.push_back({index, type, &sprite});
}
}
