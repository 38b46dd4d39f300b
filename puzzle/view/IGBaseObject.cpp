/*
 * Gives the renderers of a pooled object a common sorting order but keeps their order among
 * themselves: OnCreated notes an offset for each, which SetSortingOrder adds to the given order.
 */
#include "puzzle/view/IGBaseObject.h"

#include "platform/motion/Particles.h"
#include "platform/scene/Layers.h"

namespace game
{
namespace
{
// What a template asks for counts from the order of the whole.
int OrderOffset(const platform::Renderer& renderer)
{
    // Other renderers keep the template's order as their offset: 2 there and SetSortingOrder(10)
    // give 12, while an "UNDER_" particle gets 9.
    if (!dynamic_cast<const platform::Particles*>(&renderer))
        return renderer.Order();
    const std::string& name = renderer.GetObject().Name();
    if (name.find("UNDER_") != std::string::npos)
        return -1;
    return name.find("SAME_") != std::string::npos ? 0 : 1;
}
}

void IGBaseObject::OnCreated()
{
    for (platform::Renderer* renderer : GetObject().GetAllInChildren<platform::Renderer>(true))
        _renderers.push_back({renderer, OrderOffset(*renderer)});
}

void IGBaseObject::SetSortingOrder(int order)
{
    for (const Drawn& drawn : _renderers)
        drawn.renderer->SetOrder(order + drawn.orderOffset);
}

void IGBaseObject::SetSortingOrder(std::string_view rendererName, int order)
{
    // Here the order is taken bare, without the offset.
    for (const Drawn& drawn : _renderers)
    {
        if (drawn.renderer->GetObject().Name() == rendererName)
            drawn.renderer->SetOrder(order);
    }
}

void IGBaseObject::SetLayer(std::string_view layerName)
{
    GetObject().SetLayer(platform::Layers::Number(layerName));
}
}
