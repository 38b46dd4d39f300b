#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/JsonNode.h"
#include "realtime/frame/MsgValue.h"
#include "realtime/records/Setter.h"
#include "realtime/records/guild/IWSChatModel.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// Somebody asks to be let into the guild.
struct WSJoinSysyemData : IWSChatModel
{
    static constexpr std::string_view TYPE_REQ_JOIN_APPLY_MESSAGE = "CHAT_MESSAGE_APPLY";

    WSJoinSysyemData(int32_t messageId, std::string type);
    // From what is heard live, and from an entry of the history.
    static std::optional<WSJoinSysyemData> Create(const MsgMap& payload);
    static std::optional<WSJoinSysyemData> Create(const platform::JsonNode& entry);

    std::shared_ptr<ChatMessageModel> ParseToChatMessage() const override;

    SETTER(SetMessageId, m_id)
    SETTER(SetMessageType, m_type)
    SETTER(SetMessageKey, message_key)
    SETTER(SetSenderId, sender_id)
    SETTER(SetNickname, nickname)
    SETTER(SetFamId, fam_id)
    SETTER(SetCompleted, completed)
    SETTER(SetCreated, created)
    SETTER(SetExp, exp)

    std::string m_type;
    int32_t sender_id = -1; // Who asks.
    int64_t fam_id = -1;
    int32_t m_id = -1;
    int64_t created = 0; // In milliseconds since 1970.
    int64_t exp = 0;
    std::string nickname;
    bool completed = false;  // A leader has decided.
    std::string message_key; // Never sent: the chat makes the key.

    JSON_FIELDS(m_type, sender_id, fam_id, m_id, created, exp, nickname, completed, message_key)

    // ---- Given by the interface, not used by the game
    // Without names: all but created and exp.
    std::string ToString(const std::vector<std::string>& names = {}) const;
};
}
