#pragma once

#include "framework/core/time/ServerTime.h"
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
// A member of the guild has opened a friendly game.
struct WSCreateGameData : IWSChatModel
{
    static constexpr std::string_view MESSAGE_TYPE = "CREATE_GAME";

    // From what is heard live, and from an entry of the history.
    static std::optional<WSCreateGameData> Create(const MsgMap& payload);
    static std::optional<WSCreateGameData> Create(const platform::JsonNode& entry);

    std::shared_ptr<ChatMessageModel> ParseToChatMessage() const override;
    platform::JsonNode ToJSON() const;
    std::string ToMessage() const; // The record as JSON text, with a line feed.
    bool IsMyGame() const;

    SETTER(SetOwner, owner)
    SETTER(SetGameId, game_id)
    WSCreateGameData& SetTm(int64_t seconds);

    std::string game_id; // Also the topic by which the game is joined.
    std::string m_type{MESSAGE_TYPE};
    std::string owner;
    int64_t tm = 0; // In seconds since 1970.
    ServerTime dt;  // The same time as tm.
};
}
