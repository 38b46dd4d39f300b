/*
 * Reads how a game opened from the guild's chat stands now, and makes a line of it that carries
 * the status and the number of users. Only the m_type decides whether there is a record, so
 * missing texts don't prevent one.
 */
#include "realtime/records/guild/WSShoutFriendlyStatusUpdate.h"

#include "framework/core/json/Obj2String.h"
#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"

namespace game
{
using namespace PacketMessageExtension;
using QelExtensionMethod::IsNullOrEmpty;

std::optional<WSShoutFriendlyStatusUpdate> WSShoutFriendlyStatusUpdate::Create(const MsgMap& payload)
{
    if (GetString(payload, "m_type") != TYPE_NAME)
        return std::nullopt;

    // Both arms of the choice become a std::string, so the caller gets its own copy and nothing
    // refers to the local value.
    const auto text = [&](const char* key)
    {
        const std::string value = GetString(payload, key);
        return IsNullOrEmpty(value) ? "" : value;
    };
    WSShoutFriendlyStatusUpdate update;
    update.SetUserCount(GetInt(payload, "user_count")).SetTm(GetLong(payload, "tm"));
    return update.SetStatus(text("status")).SetGameId(text("game_id")).SetSenderId(text("owner"));
}

std::shared_ptr<ChatMessageModel> WSShoutFriendlyStatusUpdate::ParseToChatMessage() const
{
    platform::JsonNode content = platform::JsonNode::Object();
    content.Set("status", status);
    content.Set("user_count", std::to_string(user_count));

    const auto line = std::make_shared<ChatMessageModel>(EChatMsgID::FRIENDLY_STATUS_UPDATE_MESSAGE);
    // The game's id as key ties this line to the one WSCreateGameData made for the same game. The
    // sender's name stays empty, and tm is passed on unchanged, since it is in milliseconds here
    // and not in seconds.
    line->SetCreated(tm).SetKey(game_id).SetSenderInfo(owner, "").SetContent(
        QelExtensionMethod::Obj2String(content));
    return line;
}
}
