#pragma once

#include "Drawing.h"

namespace art
{
struct Area
{
    int x = 0, y = 0, width = 0, height = 0;

    int Right() const { return x + width; }
    int Bottom() const { return y + height; }
};

// A part of a page with a file of its own.
struct Tile
{
    Area drawn; // Its place on the page.
    Area held;  // The same with the pixels around it, so that no seam is seen where the page is scaled.
};

// Cuts a large opaque area out of a page, for that takes less room on the graphics device: the first tile,
// with those around it behind. None where that isn't worth it.
std::vector<Tile> CutOutOpaque(const Picture& page);

bool IsOpaque(const Picture& page);
Picture Part(const Picture& page, const Area& area);
}
