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
    virtual platform::Vec3 MotionPoint() { return {}; } // where rewards start from, and fly to, in the world
    virtual void Pulse() {}                             // as a reward comes out of it
    virtual void ShowCurrentStage() {}                  // anew, since the player's stage is another one
    virtual void ReturnToOwnStage() {}                  // after those of the top league
    virtual void Press() {}                             // as a tap does
};
}
