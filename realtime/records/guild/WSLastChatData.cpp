/*
 * Keeps the history of a guild's chat as a list of JSON texts and turns them into chat lines on
 * request. The Create methods only collect the texts, so a broken entry is noticed no earlier than
 * in Lines. There each text is parsed, offered to the kinds of record in a fixed order, and
 * dropped if it yields no line or a completed one.
 */
#include "realtime/records/guild/WSLastChatData.h"

#include "framework/core/json/Obj2String.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/guild/WSButtonSysyemData.h"
#include "realtime/records/guild/WSChatData.h"
#include "realtime/records/guild/WSCreateGameData.h"
#include "realtime/records/guild/WSHeartSystemData.h"
#include "realtime/records/guild/WSJoinSysyemData.h"
#include "realtime/records/guild/WSSystemData.h"

namespace game
{
using platform::JsonNode;

namespace
{
// The line of the first kind of record that accepts the entry.
template <class Record, class... Others>
std::shared_ptr<ChatMessageModel> LineOfEntry(const JsonNode& entry)
{
    // The first kind that accepts the entry decides. If its line is null, as for a decided
    // WSJoinSysyemData, the other kinds aren't tried.
    if (const auto record = Record::Create(entry))
        return record->ParseToChatMessage();
    // Each call takes one kind off the front. The test must be made at compile time, because a
    // call with no kinds left would not compile.
    if constexpr (sizeof...(Others) > 0)
        return LineOfEntry<Others...>(entry);
    return nullptr;
}
}

std::optional<WSLastChatData> WSLastChatData::Create(const MsgMap& payload)
{
    // Without a list there is no history, but an empty list gives an empty one. Elements that
    // aren't text are skipped.
    const MsgList* entries = PacketMessageExtension::GetArray(payload, "list");
    if (!entries)
        return std::nullopt;
    WSLastChatData history;
    for (const MsgValue& entry : *entries)
        if (const std::string* text = entry.AsText())
            history.list.push_back(*text);
    return history;
}

std::optional<WSLastChatData> WSLastChatData::CreateFromJson(const JsonNode& node)
{
    if (!node.Has("list"))
        return std::nullopt;
    WSLastChatData history;
    for (const JsonNode& entry : node["list"].Items())
        history.list.push_back(entry.Text());
    return history;
}

std::vector<std::shared_ptr<ChatMessageModel>> WSLastChatData::Lines() const
{
    std::vector<std::shared_ptr<ChatMessageModel>> lines;
    for (const std::string& text : list)
    {
        const auto entry = JsonNode::TryParse(text, JsonNode::EmptyTexts::KEEP);
        if (!entry || WSCreateGameData::Create(*entry)) // Games of the past can't be joined.
            continue;
        // The order matters for an entry that more than one kind would accept: with a user_id and
        // a body that WSChatData takes, it is read as something said.
        auto line =
            LineOfEntry<WSChatData, WSHeartSystemData, WSSystemData, WSJoinSysyemData, WSButtonSysyemData>(
                *entry);
        if (line && !line->completed())
            lines.push_back(std::move(line));
    }
    return lines;
}

JsonNode WSLastChatData::ToJSON() const
{
    JsonNode node = JsonNode::Object();
    node.Set("list", ToNode(list));
    return node;
}

std::string WSLastChatData::ToMessage() const
{
    return QelExtensionMethod::Obj2String(ToJSON());
}
}
