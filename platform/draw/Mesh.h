#pragma once

#include "platform/draw/Color.h"
#include "platform/draw/Rect.h"

#include <vector>

namespace platform
{
class Sprite;

struct Vertex
{
    Vec2 position;
    Vec2 uv; // A share of the texture's width and height, y down from its upper left corner.
    Color color;
};

// Triangles: three indices each.
struct Mesh
{
    std::vector<Vertex> vertices;
    std::vector<int> indices;

    // Corners in the order lower left, lower right, upper right, upper left.
    void AddQuad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d);
    // The sprite with its pivot at `place`'s origin.
    void AddSprite(const Sprite& sprite, const Affine& place, const Color& color = {});
};
}
