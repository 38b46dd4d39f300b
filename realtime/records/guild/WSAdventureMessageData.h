#pragma once

#include "realtime/records/guild/WSHeartSystemData.h"

namespace game
{
// A request for hearts that is gone once it is done or expired.
// Given by the interface, not used by the game.
struct WSAdventureMessageData : WSHeartSystemData
{
    // From what is heard live, and from an entry of the history.
    static std::optional<WSAdventureMessageData> Create(const MsgMap& payload);
    static std::optional<WSAdventureMessageData> Create(const platform::JsonNode& entry);

    std::shared_ptr<ChatMessageModel> ParseToChatMessage() const override;
};
}
