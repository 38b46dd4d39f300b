/*
 * Reads who in a room is loading the game. Create accepts the two loading types through RoomShout
 * and then collects the ids from `loading_users`; without that list the record is still returned,
 * with nobody in it.
 */
#include "realtime/records/versus/WSBlitzLoadingData.h"

#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/versus/RoomShout.h"

#include <algorithm>

namespace game
{
WSBlitzLoadingData::WSBlitzLoadingData(std::string_view type, std::string roomName, std::string text,
                                       int64_t time)
    : m_type(type), name(std::move(roomName)), body(std::move(text)), tm(time)
{
}

std::optional<WSBlitzLoadingData> WSBlitzLoadingData::Create(const MsgMap& payload)
{
    std::optional<RoomShout> shout =
        RoomShout::Read(payload, {LOADING_TYPE_START, LOADING_TYPE_USER_LOADING});
    if (!shout)
        return std::nullopt;

    WSBlitzLoadingData loading(shout->type, std::move(shout->name), std::move(shout->body), shout->time);
    const MsgList* users = PacketMessageExtension::GetArray(payload, "loading_users");
    if (!users)
        return loading;
    // The id is searched for before it is moved into the list, so "a", "b", "a" gives "a", "b" in
    // the order of their first mention.
    for (const MsgValue& user : *users)
        if (std::string id = user.Text();
            std::ranges::find(loading.loading_users, id) == loading.loading_users.end())
            loading.loading_users.push_back(std::move(id));
    return loading;
}
}
