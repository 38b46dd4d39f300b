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
        GetQuickMatchRoom,  // For a web request.
        PostQuickMatchRoom, // For a web request.
        FriendMatch,
        Chatting,
    };

    // Builds for the store connect by encrypted protocols only.
    RealTimeAddress(std::string quickGameUrl, std::string familyGameUrl, EDeploy deploy);

    bool IsValid() const; // Both hosts are known.
    std::string Item(EType type) const;

private:
    std::string _socketProtocol;
    std::string _webProtocol;
    std::string _quickGameUrl; // A host, with its port if need be.
    std::string _familyGameUrl;
};
}
