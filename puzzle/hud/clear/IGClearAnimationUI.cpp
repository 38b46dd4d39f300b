/*
 * Lifts the celebration to the front sorting order once the base class has set it up.
 */
#include "puzzle/hud/clear/IGClearAnimationUI.h"

#include "platform/scene/template/Fields.h"
#include "puzzle/view/ESortingOrder.h"

namespace game
{
FIELDS(IGClearAnimationUI)

void IGClearAnimationUI::OnCreated()
{
    IGBaseUI::OnCreated();
    SetSortingOrder(ESortingOrder::FRONT);
}
}
