#pragma once

#include "platform/scene/Ref.h"
#include "platform/scene/Vec.h"

#include <optional>
#include <string>

namespace platform
{
class Camera;
class Canvas;
class Object;
}

namespace game
{
// Where a service's own screen is to stand. What isn't given stays as its template has it.
struct ScreenPlacement
{
    platform::Vec2 AnchoredPosition;
    platform::Ref<platform::Camera> Camera;
    std::string LayerName;
    std::string SortingLayerName;
    std::optional<int> SortingOrder;

    // A canvas keeps to the screen, so the position is that of the contents on it.
    void Apply(platform::Canvas& canvas, platform::Object& contents) const;
};
}
