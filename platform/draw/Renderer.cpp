/*
 * Enters renderers in the draw list and copies their colour, blend mode and sorting.
 */
#include "platform/draw/Renderer.h"

#include "platform/draw/DrawList.h"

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
}
