#pragma once

#include "framework/core/json/JsonMapping.h"
#include "platform/data/JsonNode.h"
#include "realtime/frame/MsgValue.h"
#include "realtime/records/Setter.h"
#include "realtime/records/guild/IWSChatModel.h"
#include "server/statics/guild/ChatMsg.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace game
{
// A member asks the guild for hearts.
struct WSHeartSystemData : IWSChatModel
{
    // From what is heard live, and from an entry of the history. None while the table has no row for such
    // requests.
    static std::optional<WSHeartSystemData> Create(const MsgMap& payload);
    static std::optional<WSHeartSystemData> Create(const platform::JsonNode& entry);

    std::shared_ptr<ChatMessageModel> ParseToChatMessage() const override;
    bool IsExpired() const;

    SETTER(SetMessageId, m_id)
    SETTER(SetMessageType, m_type)
    SETTER(SetMessageKey, message_key)
    SETTER(SetSenderId, sender_id)
    SETTER(SetNickname, nickname)
    SETTER(SetFamilyId, fam_id)
    SETTER(SetCompleted, completed)
    SETTER(SetCreated, created)
    SETTER(SetLimitResponseCount, limit_res_cnt)
    SETTER(SetResponses, responses)
    SETTER(SetStaticData, StaticData)

    int32_t m_id = -1; // EChatMsgID::HEART_SEND_MESSAGE
    std::string m_type;
    std::string message_key;
    int32_t sender_id = -1;
    std::string nickname;
    int64_t fam_id = -1;
    bool completed = false;
    int64_t created = 0;       // In milliseconds since 1970.
    int32_t limit_res_cnt = 0; // How many hearts it takes.
    int32_t responses = 0;     // How many hearts were sent.
    ServerStatics::RowPtr<ServerStatics::ChatMsg> StaticData;

    JSON_FIELDS(m_id, m_type, message_key, sender_id, nickname, fam_id, completed, created, limit_res_cnt,
                responses)

    // ---- Given by the interface, not used by the game
    // Without names: all but StaticData.
    std::string ToString(const std::vector<std::string>& names = {}) const;
};
}
