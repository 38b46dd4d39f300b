// What the server remembers for the game, without reading it, and what it tells the game in the same way.
#include "server/records/player/EUserFlag.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;

void Set(Call& call)
{
    call.Me().flags[call.RequiredText("key")] = call.Text("value");
    ShowFlags(call);
}

void Remove(Call& call)
{
    for (const std::string& key : call.List("key_list"))
        call.Me().flags.erase(key);
    ShowFlags(call);
}

// These are the server's own. Without a value they take back what the game has heard before.
std::map<std::string, std::string, std::less<>> FlagsOfGuilds(const Call& call, const Player& me)
{
    const bool waits = call.now.time < me.joinsFrom;
    return {{std::string(game::EUserFlag::FAMILY_STAND_BY), ListOf(std::views::keys(me.guildsAsked))},
            {std::string(game::EUserFlag::FAMILY_LEAVE),
             waits ? std::to_string(me.joinsFrom / Moment::SECOND) : ""},
            {std::string(game::EUserFlag::LAST_HEART_SEND),
             me.heartsAsked == 0 ? "" : std::to_string(me.heartsAsked)}};
}

const Handlers FLAGS{{USERFLAG, ShowFlags}, {USERFLAG_UPDATE, Set}, {USERFLAG_DEL, Remove}};
}

void ShowFlags(Call& call)
{
    JsonNode list = JsonNode::Array();
    const auto own = FlagsOfGuilds(call, call.Me());
    for (const auto& [key, value] : call.Me().flags)
        if (!own.contains(key))
            list.Add(Record({{"key", key}, {"value", value}}));
    for (const auto& [key, value] : own)
        list.Add(Record({{"key", key}, {"value", value}}));
    call.Answer("user_flag_list", std::move(list));
}
}
