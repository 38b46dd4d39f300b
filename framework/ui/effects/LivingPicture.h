#pragma once

#include "platform/scene/Behaviour.h"

namespace game
{
// Brings a popup's picture to life. The sprites of the same atlas that are named like it, with a number
// and a clip of `Living.clips`, as "pause_1_breathes", lie over it in that order and move about their
// pivots. They are drawn in the frame of the whole picture, so nobody has to place them.
class LivingPicture final : public platform::Behaviour
{
public:
    void OnCreated() override;
};
}
