#pragma once

#include "platform/device/Port.h"

#include <functional>

namespace game
{
// Tells the events and the analytics how a game went.
class ResultPort : public platform::Port<ResultPort>
{
public:
    using Done = std::function<void(bool success)>;

    // The stars of a clear, for the event that collects them.
    virtual void CollectStars(int stageNumber, int stars, Done done) { done(true); }

    virtual void TrackFinished() {}
    virtual void TrackFailure(int stageNumber) {}
    virtual void TrackCancelled(int stageNumber) {}
};
}
