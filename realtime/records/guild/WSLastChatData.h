#pragma once

#include "platform/data/JsonNode.h"
#include "realtime/chat/ChatMessageModel.h"
#include "realtime/frame/MsgValue.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace game
{
// The history of a guild's chat.
struct WSLastChatData
{
    static std::optional<WSLastChatData> Create(const MsgMap& payload);

    // In the order of the list. What shows no line, or is completed, is left out.
    std::vector<std::shared_ptr<ChatMessageModel>> Lines() const;

    std::vector<std::string> list; // Each is a record as JSON text, in the server's order.

    // ---- Given by the interface, not used by the game
    static std::optional<WSLastChatData> CreateFromJson(const platform::JsonNode& node);
    platform::JsonNode ToJSON() const;
    std::string ToMessage() const; // The record as JSON text, with a line feed.
    bool Validate() const { return true; }
};
}
