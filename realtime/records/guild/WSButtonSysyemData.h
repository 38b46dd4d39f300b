#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/JsonNode.h"
#include "realtime/frame/MsgValue.h"
#include "realtime/records/guild/IWSChatModel.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace game
{
// The game tells the guild something about a member, and the others can answer with a button.
struct WSButtonSysyemData : IWSChatModel
{
    static constexpr std::string_view TYPE_REQ_HEART_MESSAGE = "req_heart";

    // From what is heard live, and from an entry of the history.
    static std::optional<WSButtonSysyemData> Create(const MsgMap& payload);
    static std::optional<WSButtonSysyemData> Create(const platform::JsonNode& entry);

    std::shared_ptr<ChatMessageModel> ParseToChatMessage() const override;

    int32_t sender_id = -1;
    int64_t fam_id = -1;
    int32_t m_id = -1; // An EChatMsgID.
    std::string m_type;
    int64_t created = 0; // In milliseconds since 1970.
    int64_t exp = 0;
    std::string message_key;
    std::string aud;
    std::string iss;
    std::string responses;     // The answers so far.
    int32_t limit_res_cnt = 0; // How many answers it takes.
    std::string value;
    bool completed = false; // It needs no more answers.
    std::string nickname;

    JSON_FIELDS(sender_id, fam_id, m_id, m_type, created, exp, message_key, aud, iss, responses,
                limit_res_cnt, value, completed, nickname)

    // ---- Given by the interface, not used by the game
    // Without names: all but created, exp, aud and iss.
    std::string ToString(const std::vector<std::string>& names = {}) const;
};
}
