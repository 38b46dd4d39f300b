#pragma once

#include "platform/scene/Global.h"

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

    void Disconnect() {}
};
}
