#pragma once

#include "platform/scene/Behaviour.h"

namespace platform
{
class Camera;
}

namespace game
{
// A camera of the game: it shows the one layer that the scene names for it.
class IGCamera : public platform::Behaviour
{
public:
    virtual platform::Camera* Camera() const = 0;
    // Sets depth and layer, and fits the picture to 720 x 1280.
    virtual void Apply() = 0;
};
}
