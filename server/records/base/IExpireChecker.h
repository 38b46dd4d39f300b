#pragma once

#include "framework/core/time/ServerTime.h"

namespace game::ServerDatas
{
// A record that goes stale on the client. ServerTime() is no time.
class IExpireChecker
{
public:
    virtual ~IExpireChecker() = default;

    virtual std::string_view ExpType() const = 0;
    virtual ServerTime ExpUpdated() const = 0;
    virtual void SetExpUpdated(ServerTime time) = 0;
    virtual ServerTime ExpExpired() const = 0;
    virtual void SetExpExpired(ServerTime time) = 0;
    virtual bool IsExpired() const = 0;     // Also true if it was never stamped.
    virtual void UpdateExpireChecker() = 0; // Makes it fresh from now on.
};
}
