#pragma once

#include "platform/device/Port.h"

#include <string>

namespace platform
{
// How the device is connected: "WIFI", "MOBILE" or "NOT_CONNECTED".
class NetworkState : public Port<NetworkState>
{
public:
    static constexpr const char* WIFI = "WIFI";
    static constexpr const char* MOBILE = "MOBILE";
    static constexpr const char* NOT_CONNECTED = "NOT_CONNECTED";

    virtual std::string Status() const = 0;
    bool IsOnline() const { return Status() != NOT_CONNECTED; }
};

// One that stays as it is set: for tests, and where all services run on this machine.
class FixedNetworkState final : public NetworkState
{
public:
    std::string status = WIFI;
    std::string Status() const override { return status; }
};
}
