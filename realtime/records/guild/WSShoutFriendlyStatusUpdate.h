#pragma once

#include "realtime/frame/MsgValue.h"
#include "realtime/records/Setter.h"
#include "realtime/records/guild/IWSChatModel.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace game
{
// How a friendly game stands that was opened from the guild's chat.
struct WSShoutFriendlyStatusUpdate : IWSChatModel
{
    static constexpr std::string_view TYPE_NAME = "FRIENDLY_MATCH_STATUS";

    static std::optional<WSShoutFriendlyStatusUpdate> Create(const MsgMap& payload);

    std::shared_ptr<ChatMessageModel> ParseToChatMessage() const override;

    SETTER(SetUserCount, user_count)
    SETTER(SetTm, tm)
    SETTER(SetStatus, status)
    SETTER(SetGameId, game_id)
    SETTER(SetSenderId, owner)

    std::string m_type{TYPE_NAME};
    int32_t user_count = 0;
    int64_t tm = 0;     // In milliseconds since 1970.
    std::string status; // "WAITING" or "STARTING"
    std::string game_id;
    std::string owner; // Who opened the game.
};
}
