#pragma once

#include "platform/draw/Color.h"
#include "platform/scene/Behaviour.h"

namespace platform
{
// Tints, fades and switches all that lies below its object, and the object itself.
class CanvasGroup final : public Behaviour
{
public:
    Color color; // Its alpha fades the tree.
    bool takesInput = true;
    bool ignoresGroupsAbove = false;

    float Alpha() const { return color.a; }
    void SetAlpha(float alpha) { color.a = alpha; }
    // Whether all groups from the object upwards let touches through to it.
    static bool AllowsInput(const Object& object);

    void OnDraw(DrawList& list) override;
};
}
