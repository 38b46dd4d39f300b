/*
 * Reads the notice that a member has joined or left, live or from the history, and makes a chat
 * line of it. Each Create fills a record through the setters and then applies its own tests, while
 * IsComingOrGoing holds those that both share. The history form asks for more than the live one,
 * and leaves the fields it doesn't read at their initial values.
 */
#include "realtime/records/guild/WSSystemData.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/guild/HistoryEntry.h"
#include "realtime/records/guild/SystemLine.h"

namespace game
{
using namespace PacketMessageExtension;
using QelExtensionMethod::IsNullOrEmpty;

namespace
{
// Whether a record, live or stored, tells of a member who has come or gone.
bool IsComingOrGoing(const WSSystemData& notice)
{
    // The number of the message decides the kind. The m_type isn't compared with the CHAT_MESSAGE
    // constants, so a notice with another text in it still passes.
    const bool isKind =
        notice.m_id == EChatMsgID::FAM_OUT_MESSAGE || notice.m_id == EChatMsgID::FAM_IN_MESSAGE;
    return isKind && notice.sender_id >= 0 && notice.fam_id >= 0;
}
}

std::optional<WSSystemData> WSSystemData::Create(const MsgMap& payload)
{
    WSSystemData data;
    data.SetSenderId(GetInt(payload, "sender_id", -1))
        .SetNickname(GetString(payload, "nickname"))
        .SetFamId(GetLong(payload, "fam_id", -1))
        .SetMessageKey(GetString(payload, "message_key"))
        .SetMessageId(GetInt(payload, "m_id", -1))
        .SetMessageType(GetString(payload, "m_type"))
        .SetValue(GetString(payload, "value"))
        .SetSpent(GetString(payload, "spent"))
        .SetResponses(GetString(payload, "responses"))
        .SetLimitResponseCount(GetInt(payload, "limit_res_cnt", -1))
        .SetCreated(GetLong(payload, "created", -1))
        .SetExpired(GetLong(payload, "expire_at", -1))
        .SetCompleted(GetBool(payload, "completed"))
        .SetAud(GetString(payload, "aud"))
        .SetIss(GetString(payload, "iss"));

    // The -1 for a missing time fails here. An empty nickname or message_key is accepted, as is a
    // missing expire_at, which stays at -1.
    const bool isWhole = !data.m_type.empty() && data.created >= 0;
    return isWhole && IsComingOrGoing(data) ? std::optional(data) : std::nullopt;
}

std::optional<WSSystemData> WSSystemData::Create(const platform::JsonNode& node)
{
    HistoryEntry entry(node);
    WSSystemData data;
    // The completed flag isn't read, so it stays false and WSLastChatData::Lines keeps the notice.
    data.SetSenderId(entry.Number<int32_t>("sender_id"))
        .SetNickname(entry.Text("nickname"))
        .SetFamId(entry.Number<int64_t>("fam_id"))
        .SetMessageKey(entry.Text("message_key"))
        .SetMessageId(entry.Number<int32_t>("m_id"))
        .SetMessageType(entry.Text("m_type"))
        .SetCreated(entry.Number<int64_t>("created"))
        .SetExpired(entry.Number<int64_t>("expire_at"))
        .SetAud(entry.Text("aud"))
        .SetIss(entry.Text("iss"));

    // An entry of this kind also has these three, which tell the game nothing.
    const bool isWhole = entry.IsWhole() && node.Has("sender_name") && node.Has("exp") && node.Has("req_id");
    // Names, key and type must have text here, beyond merely being present.
    const bool isNamed =
        !IsNullOrEmpty(data.nickname) && !IsNullOrEmpty(data.message_key) && !IsNullOrEmpty(data.m_type);
    // Either time being 0 drops the entry, though live news may have a created of 0.
    const bool isDated = data.created != 0 && data.expire_at != 0;
    return isWhole && isNamed && isDated && IsComingOrGoing(data) ? std::optional(data) : std::nullopt;
}

std::shared_ptr<ChatMessageModel> WSSystemData::ParseToChatMessage() const
{
    // The content is only the number of the message as text. A completed notice still gets a line,
    // which is marked as such.
    const auto line = SystemLine::Of(*this, std::to_string(m_id));
    line->SetCompleted(completed);
    return line;
}

WSSystemData& WSSystemData::SetExpired(int64_t time)
{
    // Both fields are written together, so expire_at and exp agree as long as the time is set
    // through here.
    expire_at = exp = time;
    return *this;
}
}
