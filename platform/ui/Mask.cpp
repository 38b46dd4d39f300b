/*
 * Hands the object's rectangle and corner radius to the draw list as a mask.
 */
#include "platform/ui/Mask.h"

#include "platform/draw/DrawList.h"
#include "platform/scene/template/Fields.h"
#include "platform/ui/UiRect.h"

namespace platform
{
FIELDS(Mask, radius)

void Mask::OnDraw(DrawList& list)
{
    list.Mask(UiRect::On(GetObject()).Area(), radius);
}
}
