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

    // The stars of a clear, once the server has confirmed that.
    virtual void CollectStars(int stageNumber, int stars, Done done) { done(true); }
};
}
