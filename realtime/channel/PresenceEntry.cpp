/*
 * Turns what a presence message says of one user into a member and his references. The first of
 * the metas describes him, while all of them supply references.
 */
#include "realtime/channel/PresenceEntry.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "realtime/frame/PacketMessageExtension.h"

#include <stdexcept>

namespace game
{
std::optional<PresenceEntry> PresenceEntry::Read(const std::string& userId, const MsgValue& value,
                                                 int64_t time, WSPresenceUserData::EType type)
{
    using namespace PacketMessageExtension;
    const MsgMap* said = value.AsMap();
    const MsgList* metas = said ? GetArray(*said, "metas") : nullptr;
    // A value that is no map and an empty list both end here with an exception; a first entry that
    // is no map merely gives none.
    if (!metas || metas->empty())
        throw std::runtime_error("Nothing is said of the member " + userId);
    const MsgMap* meta = metas->front().AsMap();
    if (!meta)
        return std::nullopt;

    PresenceEntry entry;
    WSPresenceUserData& member = entry.member;
    member.user_id = userId;
    member.user_name = GetString(*meta, "user_name", userId);
    member.user_img = GetString(*meta, "user_img");
    member.chat_id = GetString(*meta, "chat_id");
    // The game_id stands in when no chat_id was sent.
    if (QelExtensionMethod::IsNullOrEmpty(member.chat_id))
        member.chat_id = GetString(*meta, "game_id");
    member.user_grade = GetInt(*meta, "user_grade", 1);
    member.online_at = time != 0 ? time : GetLong(*meta, "online_at");
    member.presence_type = type;
    for (const MsgValue& each : *metas)
        entry.references.push_back(each.AsMap() ? GetString(*each.AsMap(), "phx_ref") : "");
    return entry;
}
}
