#pragma once

#include "platform/scene/Behaviour.h"

namespace platform
{
// Nothing below its object shows, or takes touches, outside of the object's rectangle.
class Mask final : public Behaviour
{
public:
    float radius = 0; // The radius of its corners.

    void OnDraw(DrawList& list) override;
};
}
