/*
 * Reads a guild's button messages from a live payload or from a stored JSON entry, and turns them
 * into chat lines. The live reader marks missing numbers with -1 and refuses by sign, while the
 * stored one lets HistoryEntry note what is missing. Both then test m_id against the accepted
 * kinds. For the chat line, three of the fields are packed as JSON text into its content.
 */
#include "realtime/records/guild/WSButtonSysyemData.h"

#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/guild/HistoryEntry.h"
#include "realtime/records/guild/SystemLine.h"

namespace game
{
using namespace PacketMessageExtension;
using platform::JsonNode;

namespace
{
// Two ranges, the first with one kind left out, and a single kind. This rests on the numeric order
// of EChatMsgID: a constant added inside a range is accepted here at once.
bool IsButtonKind(int32_t kind)
{
    using namespace EChatMsgID;
    return (kind >= FP_RANK_MESSAGE && kind <= ALLCLEAR_MESSAGE && kind != MESSAGE_APPLY_MESSAGE) ||
           kind == THREE_STAR_MESSAGE || (kind >= WINNING_MESSAGE && kind <= HARD_STAGE_MESSAGE);
}

// These are only told live.
bool IsPocketKind(int32_t kind)
{
    return kind >= EChatMsgID::GEN_RANDOM_POCKET_MESSAGE && kind <= EChatMsgID::INSTANT_FIXED_POCKET_MESSAGE;
}
}

std::optional<WSButtonSysyemData> WSButtonSysyemData::Create(const MsgMap& payload)
{
    WSButtonSysyemData data;
    // An absent sender_id becomes -1 and is refused below, while 0 is accepted.
    data.sender_id = GetInt(payload, "sender_id", -1);
    data.fam_id = GetLong(payload, "fam_id", -1);
    data.m_id = GetInt(payload, "m_id", -1);
    data.m_type = GetString(payload, "m_type");
    data.created = GetLong(payload, "created", -1);
    data.exp = GetLong(payload, "exp", -1);
    data.message_key = GetString(payload, "message_key");
    data.aud = GetString(payload, "aud");
    data.iss = GetString(payload, "iss");
    data.responses = GetString(payload, "responses");
    data.limit_res_cnt = GetInt(payload, "limit_res_cnt", -1);
    data.value = GetString(payload, "value", "0");
    data.completed = GetBool(payload, "completed");
    data.nickname = GetString(payload, "nickname");

    // Only these four numbers and the kind decide. A missing limit_res_cnt stays -1 and missing
    // texts take their defaults without the message being refused.
    const bool isWhole = data.sender_id >= 0 && data.fam_id >= 0 && data.created >= 0 && data.exp >= 0;
    return isWhole && (IsButtonKind(data.m_id) || IsPocketKind(data.m_id)) ? std::optional(data)
                                                                           : std::nullopt;
}

std::optional<WSButtonSysyemData> WSButtonSysyemData::Create(const JsonNode& node)
{
    HistoryEntry entry(node);
    WSButtonSysyemData data;
    data.sender_id = entry.Number<int32_t>("sender_id");
    data.fam_id = entry.Number<int64_t>("fam_id");
    data.m_id = entry.Number<int32_t>("m_id");
    data.m_type = entry.Text("m_type");
    data.created = entry.Number<int64_t>("created");
    data.exp = entry.Number<int64_t>("exp");
    data.message_key = entry.Text("message_key");
    data.aud = entry.Text("aud");
    data.iss = entry.Text("iss");
    // Read from the node itself, not through the entry, so that a missing responses doesn't make
    // the message incomplete. The same goes for value and nickname.
    data.responses = node["responses"].Text();
    data.limit_res_cnt = entry.Number<int32_t>("limit_res_cnt");
    data.value = node["value"].Text();
    data.completed = entry.Truth("completed");
    data.nickname = node["nickname"].Text();

    // Differs from the live reader: created must not be 0, and the sign of exp plays no part.
    // Pocket kinds are refused.
    const bool isWhole = entry.IsWhole() && data.sender_id >= 0 && data.fam_id >= 0 && data.created != 0;
    return isWhole && IsButtonKind(data.m_id) ? std::optional(data) : std::nullopt;
}

std::shared_ptr<ChatMessageModel> WSButtonSysyemData::ParseToChatMessage() const
{
    JsonNode content = JsonNode::Object();
    // Written as a text, like the other two members of the content.
    content.Set("limit_res_cnt", std::to_string(limit_res_cnt));
    content.Set("value", value);
    content.Set("responses", responses);
    const auto line = SystemLine::Of(*this, content.ToText());
    // SystemLine::Of doesn't carry over completion, so it is set here.
    line->SetCompleted(completed);
    return line;
}

std::string WSButtonSysyemData::ToString(const std::vector<std::string>& names) const
{
    // The names left out count only if no names are given: asking for "exp" by name still shows
    // it.
    return SystemLine::FieldTexts(*this, names, {"created", "exp", "aud", "iss"});
}
}
