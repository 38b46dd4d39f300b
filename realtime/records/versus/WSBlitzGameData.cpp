/*
 * Turns a room's message into the state of a running game and looks up players in it. Create
 * passes the three types it takes to RoomShout::Read and gives up if that yields nothing. It then
 * sends each entry through UserData::Create and AddUser, which fill the list that GetUserData
 * searches. GetMyData is the same search with the player's own id.
 */
#include "realtime/records/versus/WSBlitzGameData.h"

#include "account/profile/PlayersOwn.h"
#include "realtime/frame/PacketMessageExtension.h"
#include "realtime/records/versus/RoomShout.h"

#include <algorithm>

namespace game
{
using namespace PacketMessageExtension;

WSBlitzGameData::WSBlitzGameData(std::string_view type, int64_t serverTick, int64_t time,
                                 std::string roomName, std::string text)
    : m_type(type), tick(serverTick), tm(time), name(std::move(roomName)), body(std::move(text))
{
}

std::optional<WSBlitzGameData> WSBlitzGameData::Create(const MsgMap& payload)
{
    std::optional<RoomShout> shout =
        RoomShout::Read(payload, {TYPE_MESSAGE_START, TYPE_MESSAGE_RUNNING, TYPE_MESSAGE_FINISHING});
    if (!shout)
        return std::nullopt;

    WSBlitzGameData game(shout->type, GetLong(payload, "tick"), shout->time, std::move(shout->name),
                         std::move(shout->body));
    for (const char* key : {"users", "ranked"}) // Who is in both is taken from the first.
    {
        const MsgList* users = GetArray(payload, key);
        if (!users)
            continue;
        for (const MsgValue& said : *users)
        {
            // An entry that isn't a map, or that UserData::Create turns down, is skipped on its
            // own; the rest of the message still counts.
            const UserDataPtr user = said.AsMap() ? UserData::Create(*said.AsMap()) : nullptr;
            if (!user)
                continue;
            user->SetServerTM(game.tm);
            game.AddUser(user);
        }
    }
    return game;
}

void WSBlitzGameData::AddUser(UserDataPtr user)
{
    // The id has to be looked up before the move, which leaves `user` empty.
    if (!GetUserData(user->id))
        user_list.push_back(std::move(user));
}

WSBlitzGameData::UserDataPtr WSBlitzGameData::GetUserData(std::string_view id) const
{
    const auto found =
        std::ranges::find(user_list, id, [](const auto& user) { return std::string_view(user->id); });
    return found == user_list.end() ? nullptr : *found;
}

WSBlitzGameData::UserDataPtr WSBlitzGameData::GetMyData() const
{
    return GetUserData(PlayersOwnId());
}
}
