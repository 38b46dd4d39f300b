/*
 * Adds a check for expiry to the readers and the chat line of WSHeartSystemData. Both Create
 * functions let the base read its record, and Unexpired drops it or moves it into the derived
 * type.
 */
#include "realtime/records/guild/WSAdventureMessageData.h"

namespace game
{
namespace
{
std::optional<WSAdventureMessageData> Unexpired(std::optional<WSHeartSystemData> request)
{
    if (!request || request->IsExpired())
        return std::nullopt;
    WSAdventureMessageData message;
    // The base's Create answers a base record, so only that part is assigned.
    static_cast<WSHeartSystemData&>(message) = std::move(*request);
    return message;
}
}

std::optional<WSAdventureMessageData> WSAdventureMessageData::Create(const MsgMap& payload)
{
    return Unexpired(WSHeartSystemData::Create(payload));
}

std::optional<WSAdventureMessageData> WSAdventureMessageData::Create(const platform::JsonNode& entry)
{
    return Unexpired(WSHeartSystemData::Create(entry));
}

std::shared_ptr<ChatMessageModel> WSAdventureMessageData::ParseToChatMessage() const
{
    // Expiry is asked again, as a request may run out after Create accepted it. Create lets
    // completed requests through; they are held back here.
    return completed || IsExpired() ? nullptr : WSHeartSystemData::ParseToChatMessage();
}
}
