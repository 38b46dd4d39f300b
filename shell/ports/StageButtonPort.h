#pragma once

#include "platform/device/Port.h"
#include "platform/scene/Vec.h"

namespace platform
{
class Object;
}

namespace game
{
// The home page's way into the next stage. Without a lobby there is none.
class StageButtonPort : public platform::Port<StageButtonPort>
{
public:
    virtual platform::Object* Button() { return nullptr; }
    // Where rewards start from or fly to, in the world.
    virtual platform::Vec3 MotionPoint() { return {}; }
    virtual void Pulse() {}            // Plays as a reward comes out of it.
    virtual void ShowCurrentStage() {} // Called when the player's stage is another one.
    virtual void ReturnToOwnStage() {} // Called when he leaves the top league's stages.
    virtual void Press() {}            // Does what a tap does.
};
}
