/*
 * Hands the component's own texture and triangles to the painter as they are.
 */
#include "platform/draw/MeshRenderer.h"

#include "platform/draw/Painter.h"

namespace platform
{
void MeshRenderer::Draw(Painter& painter)
{
    painter.DrawMesh(texture, mesh.vertices, mesh.indices);
}
}
