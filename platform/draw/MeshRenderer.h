#pragma once

#include "platform/draw/Mesh.h"
#include "platform/draw/Renderer.h"
#include "platform/draw/pictures/Texture.h"

namespace platform
{
// Triangles with vertex colours; without a texture, plain colour.
class MeshRenderer final : public Renderer
{
public:
    MeshRenderer() { SetOrder(0); }

    Mesh mesh;
    Texture texture;

    void Draw(Painter& painter) override;
    void ForEachPicture(const PictureCall& call) const override { call(texture); }
};
}
