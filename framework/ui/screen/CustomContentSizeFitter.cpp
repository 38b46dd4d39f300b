/*
 * Sets its object's size once, on the first frame, to the summed widths of the active targets plus
 * the group's spacing; later changes are not followed.
 */
#include "framework/ui/screen/CustomContentSizeFitter.h"

#include "platform/scene/template/Fields.h"
#include "platform/ui/LayoutGroup.h"

namespace game
{
FIELDS(CustomContentSizeFitter, TargetRectTransforms)

// The last target gives the height.
void CustomContentSizeFitter::OnFrame()
{
    if (std::exchange(_isFitted, true))
        return;
    const auto* group = GetComponent<platform::HorizontalGroup>();
    platform::Vec2 size{group ? *group->spacing : 0, 0};
    for (const auto& target : TargetRectTransforms)
    {
        // With a spacing of 10, targets 100 and 50 wide give 160.
        if (target && target->GetObject().IsActive())
            size = {size.x + target->SizeDelta().x, target->Height()};
    }
    platform::UiRect::On(GetObject()).SetSizeDelta(size);
}
}
