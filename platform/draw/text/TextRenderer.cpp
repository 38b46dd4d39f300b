/*
 * Hands the text to the painter with a rectangle around the origin.
 */
#include "platform/draw/text/TextRenderer.h"

#include "platform/draw/Painter.h"

namespace platform
{
void TextRenderer::Draw(Painter& painter)
{
    painter.DrawText(text, Rect::Around({}, text.Box()));
}
}
