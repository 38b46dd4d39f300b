/*
 * Hands itself to the draw list while its camera is active; with `endsHidden`, being disabled
 * drops the camera, so the lift does not return.
 */
#include "platform/draw/Lifted.h"

#include "platform/draw/DrawList.h"
#include "platform/scene/template/Fields.h"

namespace platform
{
FIELDS(Lifted, camera, sortingLayer, takesTouch, endsHidden)

void Lifted::OnDisabled()
{
    if (endsHidden)
        camera = nullptr;
}

void Lifted::OnDraw(DrawList& list)
{
    if (camera && camera->IsActive())
        list.Lift(*this);
}
}
