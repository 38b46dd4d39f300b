#pragma once

#include "server/records/base/RecordPtr.h"

#include <cstdint>
#include <string>
#include <vector>

namespace game::ServerDatas
{
struct FamilyRankingInfo;
struct FriendRankingInfo;
struct RankingInfo;
struct RoyalRankingInfo;
}

// The rankings that the model holds.
namespace game::Rankings
{
template <class Entry>
using List = std::vector<ServerDatas::RecordPtr<Entry>>;

// ---- The best first; equals stay in the server's order
List<ServerDatas::RankingInfo> OfStages(); // Those who play in the top league come first.
List<ServerDatas::FamilyRankingInfo> OfGuilds();
List<ServerDatas::FriendRankingInfo> OfFriends();
List<ServerDatas::RoyalRankingInfo> OfVersus();

// ---- Who is on any of them, each once
std::vector<std::string> UserIds();
std::vector<std::string> GuildIds();

// The server may break ties by decimals behind a stage.
int64_t WholePart(const std::string& stage);
}
