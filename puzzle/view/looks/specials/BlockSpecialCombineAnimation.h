#pragma once

#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
// Two mirror balls that join. Its clips move one root for each.
class BlockSpecialCombineAnimation : public IGBaseAnimationObject
{
public:
    platform::Ref<platform::Object> Root1;
    platform::Ref<platform::Object> Root2;
};
}
