#pragma once

#include "framework/core/time/ServerTime.h"
#include "platform/data/JsonNode.h"
#include "realtime/frame/MsgValue.h"
#include "realtime/records/guild/IWSChatModel.h"

#include <cstdint>
#include <optional>
#include <string>

namespace game
{
// What a member says in the chat.
struct WSChatData : IWSChatModel
{
    WSChatData(std::string userId, std::string userName, std::string text, int64_t time);
    // From what is heard live, and from an entry of the history.
    static std::optional<WSChatData> Create(const MsgMap& payload);
    static std::optional<WSChatData> Create(const platform::JsonNode& entry);

    std::shared_ptr<ChatMessageModel> ParseToChatMessage() const override;
    // Under which everybody keeps a line of its sender, he himself too.
    static std::string KeyOf(const ChatMessageModel& said);

    std::string user_id;
    std::string name;
    std::string body; // A ChatMessageModel as JSON text.
    int64_t tm = 0;   // In milliseconds since 1970.
    ServerTime dt;
};
}
