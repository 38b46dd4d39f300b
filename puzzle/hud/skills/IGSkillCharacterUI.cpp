/*
 * On opening, puts its canvas one sorting step above FX_COLLECT_MISSION_OBJECT_UI, so the pictures
 * cover that layer.
 */
#include "puzzle/hud/skills/IGSkillCharacterUI.h"

#include "platform/draw/Canvas.h"
#include "platform/scene/template/Fields.h"
#include "puzzle/view/ESortingOrder.h"

namespace game
{
FIELDS(IGSkillCharacterUI, _canvas)

void IGSkillCharacterUI::PrevOpen()
{
    _canvas->sorting.order = ESortingOrder::FX_COLLECT_MISSION_OBJECT_UI + 1;
}
}
