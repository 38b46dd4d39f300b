#pragma once

#include "platform/device/Port.h"

#include <functional>

namespace game
{
// Tells the events how a game went.
class ResultPort : public platform::Port<ResultPort>
{
public:
    using Done = std::function<void(bool success)>;

    // These two are called once the server has confirmed a clear. The first notes it on the device, for the
    // streak hears of it only as the player arrives in the lobby.
    virtual void KeepClear() {}
    virtual void CollectStars(int stageNumber, int stars, Done done) { done(true); }
};
}
