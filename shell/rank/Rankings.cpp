/*
 * Turns the model's ranking sets into sorted lists, and gathers the ids of the users and guilds
 * that appear in them. Sorted does the common work, and each ranking gives it a key to compare by.
 * The id lists suit RankedPlayers::Load, which fetches what the rows need to show.
 */
#include "shell/rank/Rankings.h"

#include "server/model/ServerModel.h"
#include "server/records/rankings/FamilyRankingInfo.h"
#include "server/records/rankings/FriendRankingInfo.h"
#include "server/records/rankings/RankingInfo.h"
#include "server/records/rankings/RoyalRankingInfo.h"

#include <algorithm>

namespace game::Rankings
{
using namespace QelExtensionMethod;
using namespace ServerDatas;

namespace
{
template <class Entry, class Key>
List<Entry> Sorted(const QelDictionary<Entry>& set, Key keyOf)
{
    List<Entry> list;
    for (const auto& [id, entry] : set)
    {
        if (!entry)
            continue;
        // The id is the key of the set, so it is written into the record here; RankTab::MyLineIn
        // later finds the player by it.
        if constexpr (std::derived_from<Entry, OfUser>)
            entry->SetUserId(id);
        list.push_back(entry);
    }
    // The sort has to be stable, or players with equal keys could change places.
    std::ranges::stable_sort(list, std::greater(), [&](const auto& entry) { return keyOf(*entry); });
    return list;
}

void AddOnce(std::vector<std::string>& ids, const std::string& id)
{
    if (!IsNullOrEmpty(id) && std::ranges::find(ids, id) == ids.end())
        ids.push_back(id);
}

// Visits a player once for each ranking he is in, so visitors must deal with repeats. An entry
// without a record still gives its user id, with an empty guild id that AddOnce drops.
template <class Visit>
void ForEachPlayer(Visit visit)
{
    const auto visitAll = [&](const auto& set)
    {
        for (const auto& [id, entry] : set)
            visit(id, entry ? entry->family_info_id() : std::string());
    };
    visitAll(ServerModel::Instance().ranking_info_set());
    visitAll(ServerModel::Instance().friend_ranking_info_set());
    visitAll(ServerModel::Instance().royal_ranking_info_set());
}
}

List<RankingInfo> OfStages()
{
    return Sorted(ServerModel::Instance().ranking_info_set(),
                  [](const RankingInfo& entry)
                  {
                      const std::string& league = entry.top_league_stage();
                      // Tuples compare from left to right: league 3 with stage 10 comes before no
                      // league with stage 500, as the first field already decides. Within the
                      // league its stage counts, and the usual stage only breaks ties.
                      return std::tuple(!IsNullOrEmpty(league), ToFloat(league), ToFloat(entry.stage()));
                  });
}

List<FamilyRankingInfo> OfGuilds()
{
    return Sorted(ServerModel::Instance().family_ranking_info_set(),
                  [](const FamilyRankingInfo& entry) { return ToInt(entry.stage()); });
}

List<FriendRankingInfo> OfFriends()
{
    return Sorted(ServerModel::Instance().friend_ranking_info_set(),
                  [](const FriendRankingInfo& entry) { return ToInt(entry.stage()); });
}

List<RoyalRankingInfo> OfVersus()
{
    return Sorted(ServerModel::Instance().royal_ranking_info_set(),
                  [](const RoyalRankingInfo& entry) { return ToInt(entry.score()); });
}

std::vector<std::string> UserIds()
{
    std::vector<std::string> ids;
    ForEachPlayer([&](const std::string& userId, const std::string&) { AddOnce(ids, userId); });
    return ids;
}

std::vector<std::string> GuildIds()
{
    std::vector<std::string> ids;
    // Guilds from their own ranking go in first, then those of the players, which needn't be on
    // it.
    for (const auto& [id, entry] : ServerModel::Instance().family_ranking_info_set())
        AddOnce(ids, id);
    ForEachPlayer([&](const std::string&, const std::string& guildId) { AddOnce(ids, guildId); });
    return ids;
}

int64_t WholePart(const std::string& stage)
{
    // "123.45" gives 123. Without a point, find returns npos and substr keeps the whole text.
    return ToLong(stage.substr(0, stage.find('.')));
}
}
