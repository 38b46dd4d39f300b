#pragma once

#include "realtime/records/guild/WSHeartSystemData.h"

namespace game
{
// A request for hearts that is gone once it is done or expired.
struct WSAdventureMessageData : WSHeartSystemData
{
    static std::optional<WSAdventureMessageData> Create(const MsgMap& payload);           // live
    static std::optional<WSAdventureMessageData> Create(const platform::JsonNode& entry); // from the history

    std::shared_ptr<ChatMessageModel> ParseToChatMessage() const override;
};
}
