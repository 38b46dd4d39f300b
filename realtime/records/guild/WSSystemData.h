#pragma once

#include "platform/data/JsonNode.h"
#include "realtime/frame/MsgValue.h"
#include "realtime/records/Setter.h"
#include "realtime/records/guild/IWSChatModel.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace game
{
// A member has joined or left the guild.
struct WSSystemData : IWSChatModel
{
    static constexpr std::string_view CHAT_MESSAGE_FAM_IN = "CHAT_MESSAGE_FAM_IN";
    static constexpr std::string_view CHAT_MESSAGE_FAM_OUT = "CHAT_MESSAGE_FAM_OUT";

    // From what is heard live, and from an entry of the history.
    static std::optional<WSSystemData> Create(const MsgMap& payload);
    static std::optional<WSSystemData> Create(const platform::JsonNode& entry);

    std::shared_ptr<ChatMessageModel> ParseToChatMessage() const override;

    SETTER(SetMessageId, m_id)
    SETTER(SetMessageType, m_type)
    SETTER(SetMessageKey, message_key)
    SETTER(SetSenderId, sender_id)
    SETTER(SetNickname, nickname)
    SETTER(SetFamId, fam_id)
    SETTER(SetCompleted, completed)
    SETTER(SetCreated, created)
    SETTER(SetLimitResponseCount, limit_res_cnt)
    SETTER(SetResponses, responses)
    SETTER(SetValue, value)
    SETTER(SetSpent, spent)
    SETTER(SetIss, iss)
    SETTER(SetAud, aud)
    WSSystemData& SetExpired(int64_t time);

    int32_t sender_id = -1; // Who has joined or left.
    std::string nickname;
    int64_t fam_id = -1;
    std::string message_key;
    int32_t m_id = -1; // EChatMsgID::FAM_OUT_MESSAGE or FAM_IN_MESSAGE
    std::string m_type;
    std::string value;
    std::string spent;
    std::string responses;
    int32_t limit_res_cnt = 0;
    int64_t created = 0; // In milliseconds since 1970.
    int64_t expire_at = 0;
    int64_t exp = 0; // The same time as expire_at.
    bool completed = false;
    std::string aud;
    std::string iss;
};
}
