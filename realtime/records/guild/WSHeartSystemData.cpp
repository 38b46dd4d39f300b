/*
 * Reads a request for hearts, live or from the history, and makes a chat line that tells how many
 * hearts it takes and how many were sent. Each Create fills a record, attaches the table row for
 * such requests and only then tests it, with IsHeartRequest holding the conditions common to both.
 * ParseToChatMessage works out whether the line is completed from the record's own flag and from
 * IsExpired, which needs the row for the lifetime.
 */
#include "realtime/records/guild/WSHeartSystemData.h"

#include "framework/core/json/Obj2String.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "framework/core/time/ServerTime.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/guild/HistoryEntry.h"
#include "realtime/records/guild/SystemLine.h"

namespace game
{
using namespace PacketMessageExtension;
using platform::JsonNode;
using ServerStatics::ChatMsg;

namespace
{
// What both forms ask for.
bool IsHeartRequest(const WSHeartSystemData& request)
{
    // Live ids fall back to -1 when they are missing, so the tests for >= 0 also catch absent
    // fields.
    return request.m_id == EChatMsgID::HEART_SEND_MESSAGE && request.StaticData && request.sender_id >= 0 &&
           request.fam_id >= 0;
}
}

std::optional<WSHeartSystemData> WSHeartSystemData::Create(const MsgMap& payload)
{
    WSHeartSystemData data;
    data.m_id = GetInt(payload, "m_id", -1);
    data.m_type = GetString(payload, "m_type");
    data.message_key = GetString(payload, "message_key");
    data.sender_id = GetInt(payload, "sender_id", -1);
    // The sender's id must be read before this, since its number serves as the name when none is
    // sent: sender 42 is then called "42".
    data.nickname = GetString(payload, "nickname", std::to_string(data.sender_id));
    data.fam_id = GetLong(payload, "fam_id", -1);
    // A request that doesn't say whether it is completed counts as completed, so it isn't offered
    // as open by mistake.
    data.completed = GetBool(payload, "completed", true);
    data.created = GetLong(payload, "created", -1);
    data.limit_res_cnt = GetInt(payload, "limit_res_cnt");
    data.responses = GetInt(payload, "responses");
    data.StaticData = ChatMsg::GetData(EChatMsgID::HEART_SEND_MESSAGE);

    const bool isWhole = !QelExtensionMethod::IsNullOrEmpty(data.message_key) && data.created >= 0;
    return isWhole && IsHeartRequest(data) ? std::optional(data) : std::nullopt;
}

std::optional<WSHeartSystemData> WSHeartSystemData::Create(const JsonNode& node)
{
    HistoryEntry entry(node);
    WSHeartSystemData data;
    data.m_id = entry.Number<int32_t>("m_id");
    // The type, nickname, completed and responses are read from the node itself and not through
    // the HistoryEntry, whose IsWhole is asked once the reads are done.
    data.m_type = node["m_type"].Text();
    data.message_key = entry.Text("message_key");
    data.sender_id = entry.Number<int32_t>("sender_id");
    data.nickname = node.Has("nickname") ? node["nickname"].Text() : std::to_string(data.sender_id);
    data.fam_id = entry.Number<int64_t>("fam_id");
    // Text that can't be read as a truth value counts as completed, and WSLastChatData::Lines then
    // leaves the line out.
    data.completed = platform::ParseBool(node["completed"].Text()).value_or(true);
    data.created = entry.Number<int64_t>("created");
    data.limit_res_cnt = entry.Number<int32_t>("limit_res_cnt");
    data.responses = node["responses"].Int();
    data.StaticData = ChatMsg::GetData(EChatMsgID::HEART_SEND_MESSAGE);

    // A time of 0 is refused here, while the live form accepts it.
    const bool isWhole = entry.IsWhole() && data.created > 0;
    return isWhole && IsHeartRequest(data) ? std::optional(data) : std::nullopt;
}

std::shared_ptr<ChatMessageModel> WSHeartSystemData::ParseToChatMessage() const
{
    JsonNode content = JsonNode::Object();
    content.Set("limit_res_cnt", std::to_string(limit_res_cnt));
    content.Set("responses", std::to_string(responses));
    const auto line = SystemLine::Of(*this, QelExtensionMethod::Obj2String(content));
    // This is settled when the line is made. A request that expires later needs a new line, or its
    // flag set again, to show it.
    line->SetCompleted(completed || IsExpired());
    return line;
}

bool WSHeartSystemData::IsExpired() const
{
    const auto now = static_cast<int64_t>(ServerTime::Now().UnixMilliseconds());
    // A record built with the setters may lack a time or a row, and then counts as expired. The
    // row is tested before its lifetime is read. The end itself is already too late: created at
    // 1000 with a lifetime of 500, the request is expired at 1500.
    return created < 0 || !StaticData || now - created >= StaticData->Lifetime();
}

std::string WSHeartSystemData::ToString(const std::vector<std::string>& names) const
{
    return SystemLine::FieldTexts(*this, names);
}
}
