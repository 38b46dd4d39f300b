#pragma once

#include "standin/server/calls/Records.h"

// What the calls of guilds share: who may make them, and the records that they answer with.
namespace standin
{
// ---- The caller's guild. These refuse who has none, names another one, or has no right to what he asks.
Guild OwnGuild(Call& call, const char* parameter = "family_info_id"); // The parameter may be absent.
Guild LedGuild(Call& call);                                           // Only for its master and sub-masters.
void RequireMaster(Call& call);
// Some calls don't say who makes them. It is the member who has last played on the caller's device.
bool IsFromMember(Call& call, int64_t guild);
void RequireMember(Call& call, int64_t guild);

// ---- Answers
platform::JsonNode GuildRecord(Call& call, const Guild& guild);
void ShowGuild(Call& call);        // The caller's guild, if he has one.
void ShowGuildMembers(Call& call); // The members of the caller's guild.
void ShowMembersOf(Call& call, int64_t guild);
void ListGuilds(Call& call, const std::vector<Guild>& guilds);
// Shows the latest that can still be answered. What is over goes along: the game's set forgets nothing by
// itself.
void ShowGuildMessages(Call& call, int64_t count);
void ShowAnswered(Call& call); // The messages that the caller has answered.
// A message that this call has changed.
void ShowChangedMessage(Call& call, int64_t guild, const std::string& key);

std::vector<Player> GuildMembers(Call& call, int64_t guild); // As this call has left them.
}
