/*
 * Moves its object to a given height, by a tween or at once. PlayScroll stops the earlier motion
 * first, so that it doesn't pull on y as well.
 */
#include "framework/ui/lists/ScrollController.h"

#include "platform/motion/Tween.h"
#include "platform/scene/template/Fields.h"

namespace game
{
using platform::Ease;
using platform::Tween;

FIELDS(ScrollController, scrollSpeed)

void ScrollController::PlayScroll(float inDestPosY, bool isAnimatied, bool isBounce,
                                  std::function<void()> callback)
{
    StopScroll();
    const float way = std::abs(inDestPosY - currentPosY());
    // A way of 300 at speed 600 takes 0.5 s. With 0 seconds the object is placed directly, and the
    // callback still runs.
    const float seconds = isAnimatied && scrollSpeed > 0 ? way / scrollSpeed : 0;
    if (seconds > 0)
    {
        Tween::To(GetObject(), "y", {inDestPosY}, seconds)
            .SetEase(isBounce ? Ease::OUT_BACK : Ease::LINEAR)
            .OnComplete(std::move(callback));
        return;
    }
    const platform::Vec3 place = GetObject().Position();
    GetObject().SetPosition({place.x, inDestPosY, place.z});
    if (callback)
        callback();
}

void ScrollController::StopScroll()
{
    Tween::Kill(GetObject(), true);
}
}
