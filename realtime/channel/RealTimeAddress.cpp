#include "realtime/channel/RealTimeAddress.h"

#include "framework/core/text/QelExtensionMethod.h"

namespace game
{
using QelExtensionMethod::IsNullOrEmpty;

RealTimeAddress::RealTimeAddress(std::string quickGameUrl, std::string familyGameUrl, EDeploy deploy)
    : _socketProtocol(deploy == EDeploy::SERVICE ? "wss" : "ws"),
      _webProtocol(deploy == EDeploy::SERVICE ? "https" : "http"),
      _quickGameUrl(std::move(quickGameUrl)),
      _familyGameUrl(std::move(familyGameUrl))
{
}

bool RealTimeAddress::IsValid() const
{
    return !IsNullOrEmpty(_quickGameUrl) && !IsNullOrEmpty(_familyGameUrl);
}

std::string RealTimeAddress::Item(EType type) const
{
    switch (type)
    {
    case EType::QuickMatch:
        return _socketProtocol + "://" + _quickGameUrl + "/msg/socket";
    case EType::GetQuickMatchRoom:
        // The {0} stays in the result, as the place for the token.
        return _webProtocol + "://" + _quickGameUrl + "/api/v1/game/quickjoin?token={0}";
    case EType::PostQuickMatchRoom:
        return _webProtocol + "://" + _quickGameUrl + "/api/v1/game/quickjoin";
    case EType::FriendMatch:
    case EType::Chatting:
        return _socketProtocol + "://" + _familyGameUrl + "/msg/socket";
    }
    // Reached only by a value outside the enum.
    return {};
}
}
