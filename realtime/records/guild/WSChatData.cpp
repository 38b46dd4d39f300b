#include "realtime/records/guild/WSChatData.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/guild/HistoryEntry.h"

namespace game
{
using namespace PacketMessageExtension;
using QelExtensionMethod::IsNullOrEmpty;

WSChatData::WSChatData(std::string userId, std::string userName, std::string text, int64_t time)
    : user_id(std::move(userId)),
      name(std::move(userName)),
      body(std::move(text)),
      tm(time),
      dt(ServerTime::FromUnixMilliseconds(static_cast<double>(time)))
{
}

std::optional<WSChatData> WSChatData::Create(const MsgMap& payload)
{
    const WSChatData said(GetString(payload, "user_id"), GetString(payload, "name"),
                          GetString(payload, "body"), GetLong(payload, "tm"));
    const bool isWhole =
        !IsNullOrEmpty(said.user_id) && !IsNullOrEmpty(said.name) && !IsNullOrEmpty(said.body);
    return isWhole ? std::optional(said) : std::nullopt;
}

std::optional<WSChatData> WSChatData::Create(const platform::JsonNode& node)
{
    HistoryEntry entry(node);
    const WSChatData said(entry.Text("user_id"), entry.Text("name"), entry.Text("body"),
                          entry.Number<int64_t>("tm"));
    const bool isWhole = entry.IsWhole() && !IsNullOrEmpty(said.user_id) && !IsNullOrEmpty(said.body);
    return isWhole ? std::optional(said) : std::nullopt;
}

std::shared_ptr<ChatMessageModel> WSChatData::ParseToChatMessage() const
{
    const auto line = ChatMessageModel::Parse(body);
    if (!line || (line->m_id() != EChatMsgID::GEN_MESSAGE && line->m_id() != EChatMsgID::EMOJI_MESAAGE))
        return nullptr;
    // The body is whatever its writer made it. Without this he could write as somebody else, or over
    // another one's line.
    line->SetSenderInfo(user_id, name);
    line->SetKey(KeyOf(*line));
    if (tm != 0)
        line->SetCreated(tm);
    return line;
}

// The writer's time only tells his lines apart, and the kind tells them from what the game says of him in the
// same moment.
std::string WSChatData::KeyOf(const ChatMessageModel& said)
{
    return platform::Format("{0}|{1}|{2}", said.senderId(), said.created(), said.m_id());
}
}
