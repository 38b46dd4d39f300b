#pragma once

#include "platform/data/JsonNode.h"
#include "platform/device/Port.h"

#include <functional>
#include <string_view>

namespace game
{
// Tells the game server, the events and the analytics how a game went.
class ResultPort : public platform::Port<ResultPort>
{
public:
    using Done = std::function<void(bool success)>;

    // A server call by its name, with its parameters as an object.
    virtual void Send(std::string_view call, const platform::JsonNode& parameters, Done done)
    {
        if (done)
            done(true);
    }
    // Several in one request: an array of objects with "call" and "parameters".
    virtual void SendBatch(const platform::JsonNode& calls, Done done) { done(true); }
    // The stars of a clear, for the event that collects them.
    virtual void CollectStars(int stageNumber, int stars, Done done) { done(true); }

    virtual void TrackFinished() {}
    virtual void TrackFailure(int stageNumber) {}
    virtual void TrackCancelled(int stageNumber) {}
};
}
