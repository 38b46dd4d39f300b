#pragma once

#include "platform/device/Port.h"

#include <string>

namespace game
{
// The games against others that members open for each other in the chat.
class FriendlyMatchPort : public platform::Port<FriendlyMatchPort>
{
public:
    virtual bool IsOnline() const { return false; } // A match of any kind uses the connection.
    // Both take the player into its waiting room.
    virtual void EnterOwn(const std::string& gameId, const std::string& ownerId) {}
    virtual void Join(const std::string& gameId, const std::string& ownerId) {}
};
}
