/*
 * Draws a sprite around its pivot, sliced only if it has both a size of its own and borders.
 */
#include "platform/draw/SpriteRenderer.h"

#include "platform/draw/Painter.h"

namespace platform
{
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
    // A pivot of (0.5, 0) and a size of 100 by 40 give x from -50 to 50 and y from 0 to 40.
    const Rect frame{-size.x * pivot.x, -size.y * pivot.y, size.x, size.y};
    if (_size && _sprite.Border() != Border{})
        painter.DrawSliced(_sprite, frame);
    else
        painter.DrawSprite(_sprite, frame);
}
}
