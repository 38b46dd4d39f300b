/*
 * Picks the sprite number and the flip for one candle cell from which of its eight neighbours are
 * in the same group. PaintTileShapePainter finds the neighbours, Neighbours packs them into a bit
 * mask, and the mask is looked up in PIECES. Nothing is kept between calls, and rotation and flipY
 * stay at their defaults.
 */
#include "puzzle/view/background/CandleTileShapePainter.h"

#include "puzzle/view/background/PaintTileShapePainter.h"

#include <algorithm>

namespace game
{
namespace
{
// The neighbours, a bit each: the sides, then the corners.
constexpr int T = 1, B = 2, L = 4, R = 8;
constexpr int TL = 16, TR = 32, BL = 64, BR = 128;
constexpr int ALL = T | B | L | R;

struct Piece
{
    int neighbours;
    int type;
    bool flipX = false;
};
// Marks a row that reuses the sprite of its mirror image: type 5 is drawn for T | R and, flipped,
// serves T | L.
constexpr bool FLIP = true;

// clang-format off
constexpr Piece PIECES[] = {
    {0, 999},
    {T, 3}, {B, 2}, {L, 1}, {R, 1, FLIP},
    {T | B, 7}, {L | R, 6},

    {T | R, 5},       {T | R | TR, 51},
    {T | L, 5, FLIP}, {T | L | TL, 51, FLIP},
    {B | R, 4},       {B | R | BR, 41},
    {B | L, 4, FLIP}, {B | L | BL, 41, FLIP},

    {T | B | L, 81},       {T | B | L | BL, 82},       {T | B | L | TL, 83},        {T | B | L | TL | BL, 8},
    {T | B | R, 81, FLIP}, {T | B | R | BR, 82, FLIP}, {T | B | R | TR, 83, FLIP},  {T | B | R | TR | BR, 8, FLIP},
    {B | L | R, 91},       {B | L | R | BR, 92},       {B | L | R | BL, 92, FLIP},  {B | L | R | BL | BR, 9},
    {T | L | R, 101},      {T | L | R | TR, 102},      {T | L | R | TL, 102, FLIP}, {T | L | R | TL | TR, 10},

    {ALL, 11},
    {ALL | TR, 117},           {ALL | TL, 117, FLIP},
    {ALL | BR, 116},           {ALL | BL, 116, FLIP},
    {ALL | TL | TR, 114},      {ALL | BL | BR, 113},
    {ALL | TR | BR, 115},      {ALL | TL | BL, 115, FLIP},
    {ALL | TL | BR, 118},      {ALL | TR | BL, 118},
    {ALL | TR | BL | BR, 111}, {ALL | TL | BL | BR, 111, FLIP},
    {ALL | TL | TR | BR, 112}, {ALL | TL | TR | BL, 112, FLIP},
    {ALL | TL | TR | BL | BR, 118},
};
// clang-format on

// A corner counts only between two sides that do.
int Neighbours(const StaticWayShapeResult& way)
{
    const int sides = way.top * T | way.bottom * B | way.left * L | way.right * R;
    return sides | (way.top && way.left && way.leftTop) * TL | (way.top && way.right && way.rightTop) * TR |
           (way.bottom && way.left && way.leftBottom) * BL |
           (way.bottom && way.right && way.rightBottom) * BR;
}
}

StaticTileShapeResult CandleTileShapePainter::DrawStaticWay(int index, std::span<const int> way)
{
    // Neighbours can yield 47 masks and PIECES has a row for each, so find's result is used
    // without a check; dropping a row would break that. Top, left and leftTop give 1 + 4 + 16 =
    // 21, which is type 51 flipped. With top and leftTop alone the corner is dropped, so the mask
    // is 1 and the type 3.
    const int neighbours = Neighbours(PaintTileShapePainter::DrawStaticWay(index, way));
    const Piece& piece = *std::ranges::find(PIECES, neighbours, &Piece::neighbours);
    return {.type = piece.type, .flipX = piece.flipX};
}
}
