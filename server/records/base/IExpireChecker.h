#pragma once

#include "platform/data/DateTime.h"

namespace game::ServerDatas
{
// A record that goes stale on the client. The times are the device's local ones; DateTime::MIN is none.
class IExpireChecker
{
public:
    virtual ~IExpireChecker() = default;

    virtual std::string_view ExpType() const = 0;
    virtual platform::DateTime ExpUpdated() const = 0;
    virtual void SetExpUpdated(platform::DateTime time) = 0;
    virtual platform::DateTime ExpExpired() const = 0;
    virtual void SetExpExpired(platform::DateTime time) = 0;
    virtual bool IsExpired() const = 0;     // also while it was never stamped
    virtual void UpdateExpireChecker() = 0; // it is fresh from now on
};
}
