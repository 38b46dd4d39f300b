#pragma once

#include "platform/data/NamedEnum.h"
#include "platform/device/Port.h"

#include <functional>

namespace game
{
NAMED_ENUM(EPushDependencies, int, Available, Missing, Outdated);

// The phone's service for pushed messages.
class PushServicePort : public platform::Port<PushServicePort>
{
public:
    // Called on the main thread.
    struct Listener
    {
        std::function<void(const std::string& token)> onToken;
        std::function<void(const std::string& sender)> onMessage;
    };

    virtual void Listen(Listener listener) = 0; // Replaces an earlier one.
    // May call back on any thread.
    virtual void CheckAndFixDependencies(std::function<void(EPushDependencies)> done) = 0;
    virtual void Subscribe(const std::string& topic) = 0;
    virtual void Unsubscribe(const std::string& topic) = 0;
};
}
