#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
// The look of a bomb, which counts down by itself.
class BlockBombTypeAnimation : public IGBaseAnimationObject
{
public:
    // Has the countdown run out?
    virtual bool IsBombExplosion() const = 0;
};
}
