#pragma once

#include "framework/core/behaviours/QelUI.h"
#include "platform/ui/UiRect.h"

#include <functional>
#include <string_view>

namespace platform
{
class Canvas;
class Particles;
}

namespace game
{
class BezierEffector;
class Effector;

// A star that flies along a bow, as from a cleared stage to the chest. Once hidden, it is gone.
class RewardBezierEffect final : public QelUI
{
public:
    using Action = std::function<void()>;

    // Flies between places in the world. The trigger is called when it arrives, the other when it is gone. An
    // earlier trigger stays until there is another.
    void ShowStarUseMotion(const platform::Vec3& startPosition, const platform::Vec3& endPosition,
                           bool isLeft, Action triggerCallback, Action callback);
    // Lets it burst where it is.
    void ForceDestroy(Action callback);

    void SetOrder(int order);
    void SetLayerName(std::string_view layerName);

    void OnDisabled() override;

    // ---- Given by the interface, not used by the game
    platform::UiRect& RT() const { return platform::UiRect::On(GetObject()); }

private:
    void Fly();
    void Arrive();

    platform::Ref<platform::Canvas> canvas;
    platform::Ref<platform::Canvas> _iconCanvas;
    platform::Ref<BezierEffector> _bezierEffectorL;
    platform::Ref<BezierEffector> _bezierEffectorR;
    platform::Ref<Effector> _effector; // The star.
    platform::Ref<Effector> _explodeEffect;
    platform::Ref<platform::Particles> _paticle; // The star's trail.

    Action _triggerCallback;
    Action _completedCallback;
    platform::Ref<BezierEffector> _bezierEffector; // The bow of this flight.
};
}
