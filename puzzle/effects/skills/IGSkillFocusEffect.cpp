/*
 * Marks the aimed cell with one clip and the other cells of the request's list with another, then
 * adds a selection mark on the aimed cell.
 */
#include "puzzle/effects/skills/IGSkillFocusEffect.h"

#include "puzzle/effects/IGMono.h"
#include "puzzle/model/store/IGIndexBuffer.h"

namespace game
{
platform::Routine IGSkillFocusEffect::Co_PlayEffect(RequestSkillFocusEffect request)
{
    SetEffect(request);
    co_await Co_Stay();
}

void IGSkillFocusEffect::SetEffect(RequestSkillFocusEffect request)
{
    Clear();
    DequeueAt(IGResources::FX_SKILL_FOCUS, request.Index).Play("FX_skill_focus1");
    for (const int cell : Mono().SharedIndexBuffer().Get(request.IndexBufferId))
    {
        // The aimed cell has its own mark already, and would get a second one if the list holds it
        // too.
        if (cell != request.Index)
            DequeueAt(IGResources::FX_SKILL_FOCUS, cell).Play("FX_skill_focus2");
    }
    DequeueAt(IGResources::FX_ADDITIONAL_TURN_EFFECT, request.Index).Play("FX_block_select1");
    // Must come last, because the loop above still reads the list that this releases.
    request.Dispose(Mono().SharedIndexBuffer());
}
}
