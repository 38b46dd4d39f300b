/*
 * Answers NetworkState on a desktop by asking the system for its network interfaces at each call.
 * One that runs, has an IP address and isn't the loopback is enough for WIFI, whatever kind of
 * link it is.
 */
#include "platform/device/NetworkState.h"

#include <ifaddrs.h>
#include <net/if.h>

namespace platform
{
namespace
{
class DesktopNetworkState final : public NetworkState
{
public:
    std::string Status() const override
    {
        ifaddrs* all = nullptr;
        if (getifaddrs(&all) != 0)
            return NOT_CONNECTED;
        bool isOnline = false;
        for (const ifaddrs* one = all; one; one = one->ifa_next)
            isOnline = isOnline || LeadsOutside(*one);
        freeifaddrs(all);
        return isOnline ? WIFI : NOT_CONNECTED;
    }

private:
    static bool LeadsOutside(const ifaddrs& interface)
    {
        // An interface may come without an address, so the pointer is tested before its family.
        const bool hasAddress = interface.ifa_addr && (interface.ifa_addr->sa_family == AF_INET ||
                                                       interface.ifa_addr->sa_family == AF_INET6);
        return hasAddress && interface.ifa_flags & IFF_RUNNING && !(interface.ifa_flags & IFF_LOOPBACK);
    }
};
}

ANSWERS(NetworkState, DesktopNetworkState)
}
