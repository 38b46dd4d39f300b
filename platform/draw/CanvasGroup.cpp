/*
 * Tints what a group holds and decides whether an object takes input.
 */
#include "platform/draw/CanvasGroup.h"

#include "platform/draw/DrawList.h"

namespace platform
{
bool CanvasGroup::AllowsInput(const Object& object)
{
    // The nearest enabled group is asked first, so its refusal counts even if it ignores those
    // above.
    for (const Object* next = &object; next; next = next->Parent())
    {
        const auto* group = next->Get<CanvasGroup>();
        if (!group || !group->IsEnabled())
            continue;
        if (!group->takesInput)
            return false;
        if (group->ignoresGroupsAbove)
            return true;
    }
    return true;
}

void CanvasGroup::OnDraw(DrawList& list)
{
    if (ignoresGroupsAbove)
        list.ResetTint();
    list.Tint(color);
}
}
