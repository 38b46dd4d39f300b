#pragma once

#include "standin/server/calls/Records.h"

// What the calls of guilds share: who may make them, and the records that they answer with.
namespace standin
{
// ---- The caller's guild. These refuse who has none, names another one, or has no right to what he asks.
Guild OwnGuild(Call& call, const char* parameter = "family_info_id"); // may be absent
Guild LedGuild(Call& call);                                           // by its master or a sub-master
void RequireMaster(Call& call);
// Some calls don't say who makes them. It is the member who has last played on the caller's device.
bool IsFromMember(Call& call, int64_t guild);
void RequireMember(Call& call, int64_t guild);

// ---- Answers
platform::JsonNode GuildRecord(Call& call, const Guild& guild);
void ShowGuild(Call& call);        // the caller's, if he has one
void ShowGuildMembers(Call& call); // of that one
void ShowMembersOf(Call& call, int64_t guild);
void ListGuilds(Call& call, const std::vector<Guild>& guilds);
// The latest that can still be answered. What is over goes along: the game's set forgets nothing by itself.
void ShowGuildMessages(Call& call, int64_t count);
void ShowAnswered(Call& call);                                              // by the caller
void ShowChangedMessage(Call& call, int64_t guild, const std::string& key); // by this call

std::vector<Player> GuildMembers(Call& call, int64_t guild); // as this call has left them
}
