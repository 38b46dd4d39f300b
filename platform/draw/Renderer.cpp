#include "platform/draw/Renderer.h"

#include "platform/draw/DrawList.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Painter.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/text/TextRenderer.h"

namespace platform
{
void Renderer::OnDraw(DrawList& list)
{
    list.Add(*this);
}

void Renderer::CopyState(const Renderer& source)
{
    _color = source._color;
    _blend = source._blend;
    _sorting = source._sorting;
}

void SpriteRenderer::CopyState(const SpriteRenderer& source)
{
    Renderer::CopyState(source);
    _sprite = source._sprite;
    _size = source._size;
}

void SpriteRenderer::Draw(Painter& painter)
{
    const Vec2 size = _size.value_or(_sprite.Size());
    const Vec2 pivot = _sprite.Pivot();
    const Rect frame{-size.x * pivot.x, -size.y * pivot.y, size.x, size.y};
    if (_size && _sprite.Border() != Border{})
        painter.DrawSliced(_sprite, frame);
    else
        painter.DrawSprite(_sprite, frame);
}

void MeshRenderer::Draw(Painter& painter)
{
    painter.DrawMesh(texture, mesh.vertices, mesh.indices);
}

void TextRenderer::Draw(Painter& painter)
{
    painter.DrawText(text, Rect::Around({}, text.Box()));
}
}
