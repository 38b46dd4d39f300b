/*
 * Applies a placement to a service's screen: the position is always set, the rest only where
 * given.
 */
#include "services/ScreenPlacement.h"

#include "framework/core/behaviours/SceneExtension.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "platform/draw/Canvas.h"
#include "platform/ui/UiRect.h"

namespace game
{
using QelExtensionMethod::IsNullOrEmpty;

void ScreenPlacement::Apply(platform::Canvas& canvas, platform::Object& contents) const
{
    platform::UiRect::On(contents).SetAnchoredPosition(AnchoredPosition);
    if (Camera)
        canvas.Follow(Camera.Get());
    // Layers go by whole object trees, so the canvas's children are moved with it.
    if (!IsNullOrEmpty(LayerName))
        QelExtensionMethod::ChangeLayersRecursively(canvas.GetObject(), LayerName);
    if (!IsNullOrEmpty(SortingLayerName))
        canvas.sorting.layer = platform::SortingLayers::Number(SortingLayerName);
    // Tests whether an order was given, not its value: 0 is applied too.
    if (SortingOrder)
        canvas.sorting.order = *SortingOrder;
}
}
