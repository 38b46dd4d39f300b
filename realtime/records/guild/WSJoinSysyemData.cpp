/*
 * Reads a request to join the guild, live or from the history, and shows it as a chat line while
 * it is undecided. Both Create methods fill the record first and then test it as a whole,
 * accepting a single m_type. ParseToChatMessage may return null for a valid record, so its callers
 * have to test the line.
 */
#include "realtime/records/guild/WSJoinSysyemData.h"

#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/guild/HistoryEntry.h"
#include "realtime/records/guild/SystemLine.h"

namespace game
{
using namespace PacketMessageExtension;

WSJoinSysyemData::WSJoinSysyemData(int32_t messageId, std::string type)
    : m_type(std::move(type)), m_id(messageId)
{
}

std::optional<WSJoinSysyemData> WSJoinSysyemData::Create(const MsgMap& payload)
{
    WSJoinSysyemData data(GetInt(payload, "m_id", -1), GetString(payload, "m_type"));
    // The -1 marks a missing number, and the test below refuses it. A nickname isn't required
    // here.
    data.SetSenderId(GetInt(payload, "sender_id", -1))
        .SetFamId(GetLong(payload, "fam_id", -1))
        .SetCreated(GetLong(payload, "created", -1))
        .SetExp(GetLong(payload, "exp", -1))
        .SetNickname(GetString(payload, "nickname"))
        .SetCompleted(GetBool(payload, "completed"));

    const bool isWhole =
        data.sender_id >= 0 && data.fam_id >= 0 && data.m_id >= 0 && data.created >= 0 && data.exp >= 0;
    return isWhole && data.m_type == TYPE_REQ_JOIN_APPLY_MESSAGE ? std::optional(data) : std::nullopt;
}

std::optional<WSJoinSysyemData> WSJoinSysyemData::Create(const platform::JsonNode& node)
{
    HistoryEntry entry(node);
    WSJoinSysyemData data(entry.Number<int32_t>("m_id"), entry.Text("m_type"));
    data.SetSenderId(entry.Number<int32_t>("sender_id"))
        .SetFamId(entry.Number<int64_t>("fam_id"))
        .SetCreated(entry.Number<int64_t>("created"))
        .SetExp(entry.Number<int64_t>("exp"))
        .SetNickname(entry.Text("nickname"))
        .SetCompleted(entry.Truth("completed"));

    // The bounds are narrower than for live news: an m_id, created or exp of 0 is refused here but
    // accepted there.
    const bool isWhole = entry.IsWhole() && data.sender_id >= 0 && data.fam_id >= 0 && data.m_id > 0 &&
                         data.created != 0 && data.exp != 0;
    return isWhole && data.m_type == TYPE_REQ_JOIN_APPLY_MESSAGE ? std::optional(data) : std::nullopt;
}

std::shared_ptr<ChatMessageModel> WSJoinSysyemData::ParseToChatMessage() const
{
    // A decided request has no line at all, where WSSystemData would give one marked as completed.
    // The content is just the number of the message, so an m_id of 7 gives "7".
    return completed ? nullptr : SystemLine::Of(*this, std::to_string(m_id));
}

std::string WSJoinSysyemData::ToString(const std::vector<std::string>& names) const
{
    return SystemLine::FieldTexts(*this, names, {"created", "exp"});
}
}
