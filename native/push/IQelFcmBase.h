#pragma once

#include "platform/data/NamedEnum.h"

#include <functional>
#include <string>

namespace game
{
NAMED_ENUM(EFirebaseAvaiable, int, NONE, AVAIABLE, NOT_AVAIABLE);

// Pushed messages, as start-up drives them.
class IQelFcmBase
{
public:
    static constexpr double PATIENCE = 3; // Seconds for which a start waits for the service.

    virtual ~IQelFcmBase() = default;

    virtual void Initialize() = 0;
    // Asks whether the push service can run on this device. Calls back on the main thread, on a later frame.
    virtual void CheckFirebase(std::function<void(EFirebaseAvaiable)> doneCallback) = 0;
    // Both do nothing where it can't. Nobody hears how they end.
    virtual void SubscribeAllUser() = 0;
    virtual void UnsubscribeAllUser() = 0;
    virtual std::string GetFcmToken() const = 0; // Empty until the service has given one.
};
}
