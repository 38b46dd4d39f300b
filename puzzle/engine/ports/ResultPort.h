#pragma once

#include "platform/data/JsonNode.h"
#include "puzzle/engine/ports/Port.h"

#include <functional>

namespace game
{
// Reports how a game ended: to the game server, to events and to analytics.
class ResultPort : public Port<ResultPort>
{
public:
    using Done = std::function<void(bool success)>;

    // The calls go out as one batch.
    virtual void SendClear(const platform::JsonNode& calls, Done done) { done(true); }
    virtual void SendFail(int stageNumber) {}
    virtual void UpdateEvents(int stageNumber, int stars, std::function<void()> done) { done(); }

    virtual void TrackFinished() {}
    virtual void TrackFailure(int stageNumber) {}
    virtual void TrackCancelled(int stageNumber) {}
};
}
