// What the server remembers for the game, without reading it.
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

const Handlers FLAGS{{USERFLAG, ShowFlags}, {USERFLAG_UPDATE, Set}, {USERFLAG_DEL, Remove}};
}

void ShowFlags(Call& call)
{
    JsonNode list = JsonNode::Array();
    for (const auto& [key, value] : call.Me().flags)
        list.Add(Record({{"key", key}, {"value", value}}));
    call.Answer("user_flag_list", std::move(list));
}
}
