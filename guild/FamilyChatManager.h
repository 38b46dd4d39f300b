#pragma once

#include "platform/scene/Global.h"
#include "platform/time/Routine.h"

#include <string>

namespace game
{
// The chat of the player's guild. It is never connected.
class FamilyChatManager
{
public:
    static FamilyChatManager& Instance()
    {
        static platform::Global<FamilyChatManager> instance;
        return *instance;
    }

    platform::Routine Connect() { co_return; }
    void Disconnect() {}
    void SendCreateFriendlyRoyal() {}                      // asks the guild's members for a game
    void AddChatMessageToQueue(const std::string& text) {} // said as soon as the chat is connected
};
}
