/*
 * Turns sprites into coloured, textured triangles: AddSprite works out four placed corners and
 * passes them to AddQuad, which appends them with their indices.
 */
#include "platform/draw/Mesh.h"

#include "platform/draw/pictures/Sprite.h"

namespace platform
{
void Mesh::AddQuad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d)
{
    // Taken before the insert, so the indices point at the new corners: with 8 vertices present
    // they are 8, 9, 10, 8, 10, 11.
    const int first = static_cast<int>(vertices.size());
    vertices.insert(vertices.end(), {a, b, c, d});
    for (const int corner : {0, 1, 2, 0, 2, 3})
        indices.push_back(first + corner);
}

void Mesh::AddSprite(const Sprite& sprite, const Affine& place, const Color& color)
{
    const SpriteData& data = sprite.Data();
    if (!data.texture)
        return;
    const Rect frame = sprite.Frame();
    const Rect box{frame.x + data.picture.x, frame.y + data.picture.y, data.picture.width,
                   data.picture.height};
    const Vec2 pixels = data.texture.Size();
    const Rect uv{data.area.x / pixels.x, data.area.y / pixels.y, data.area.width / pixels.x,
                  data.area.height / pixels.y};
    // Positions run upwards but uv downwards, so the lower corners (up 0) read the uv area at its
    // full height.
    const auto corner = [&](float right, float up)
    { return Vertex{place * Vec3(box.At({right, up})), uv.At({right, 1 - up}), color}; };
    AddQuad(corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1));
}
}
