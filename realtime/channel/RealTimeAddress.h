#pragma once

#include "framework/core/settings/BuildEnums.h"

#include <string>

namespace game
{
// Where the realtime servers are.
class RealTimeAddress
{
public:
    enum class EType
    {
        QuickMatch,
        GetQuickMatchRoom,
        PostQuickMatchRoom, // for a web request, all others but the one before it for the socket
        FriendMatch,
        Chatting,
    };

    // Builds for the store connect by encrypted protocols only.
    RealTimeAddress(std::string quickGameUrl, std::string familyGameUrl, EDeploy deploy);

    bool IsValid() const; // both hosts are known
    std::string Item(EType type) const;

private:
    std::string _socketProtocol;
    std::string _webProtocol;
    std::string _quickGameUrl; // a host, with its port if need be
    std::string _familyGameUrl;
};
}
