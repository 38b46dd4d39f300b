/*
 * Passes clicks on its object to a single delegate, together with a tag; without a delegate they
 * are dropped.
 */
#include "framework/ui/controls/PointerClickChecker.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(PointerClickChecker, Tag)

void PointerClickChecker::OnFirstFrame()
{
    // Done on the first frame, which leaves code time to set a tag after creation.
    if (QelExtensionMethod::IsNullOrEmpty(Tag))
        Tag = GetObject().Name();
}

void PointerClickChecker::OnPointerClick(const platform::PointerEvent&)
{
    const auto handler = OnPointerClickDelegate; // A copy, for the call may reset this.
    if (handler)
        handler(Tag);
}
}
