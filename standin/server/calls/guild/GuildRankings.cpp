// Guilds by how far all their members have come, and members by their week.
#include "server/records/guild/FamilyWeekly.h"
#include "server/statics/guild/FamilyRankingReward.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/guild/GuildRecords.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::FamilyRankingReward;

constexpr int GUILD_RANKING_LENGTH = 100;

// Ranks the caller's guild among all the guilds that the ledger gives, but lists only the first
// GUILD_RANKING_LENGTH of them. So a guild in place 250 still learns its rank, though it isn't in
// the set.
void RankGuilds(Call& call)
{
    const int64_t own = call.Me().guild;
    const auto leaders = call.books.ledger.LeadingGuilds(INT32_MAX);
    const auto place = std::ranges::find(leaders, own, &Ledger::Standing::id);
    // Rank and stage are left out, not set to zero, when the caller has no guild or the ledger
    // doesn't rank it. Places count from 1: the first of the leaders is at distance 0 and gets
    // rank 1.
    JsonNode record = Record({{"total_count", leaders.size()}});
    if (own != 0 && place != leaders.end())
        record.Set("rank", place - leaders.begin() + 1).Set("stage", place->stage);
    call.Answer("user_family_ranking_info", std::move(record));
    // The empty set goes first, so that the answer has one even when there is no guild to put in
    // it.
    call.Answer("family_ranking_info_set", JsonNode::Object());
    for (const auto& [guild, stage, none] : leaders | std::views::take(GUILD_RANKING_LENGTH))
        call.AnswerInSet("family_ranking_info_set", std::to_string(guild),
                         Record({{"family_info_id", guild}, {"stage", stage}}));
}

// Lists this week, and last week, which brings rewards.
void ListWeeks(Call& call, std::vector<Player> members)
{
    using enum game::ServerDatas::FamilyWeekly::EWeekliyRankType;
    JsonNode list = JsonNode::Array();
    const int64_t week = call.now.WeekOf(call.now.time);
    for (Player& member : members)
    {
        // Called for what it does to the member's weeks before they are looked up; its result
        // isn't needed here.
        call.books.guilds.WeekOf(member);
        for (const auto& [type, number, isStars] : {std::tuple{this_contrib, week, false},
                                                    {last_contrib, week - 1, false},
                                                    {this_star, week, true},
                                                    {last_star, week - 1, true}})
        {
            // Weeks are keyed by their number as text. With week 120 now, the four rows look up
            // "120", "119", "120" and "119". A member without an entry for a week gets no row for
            // it, rather than one with zero points.
            const auto entry = member.membership.weeks.find(std::to_string(number));
            if (entry == member.membership.weeks.end())
                continue;
            const Player::Membership::Week& done = entry->second;
            list.Add(Record({{"user_id", member.id},
                             {"type", static_cast<int>(type)},
                             {"point", isStars ? done.stars : done.points},
                             {"rewarded", std::ranges::count(done.rewarded, static_cast<int>(type)) > 0}}));
        }
    }
    call.Answer("family_weekly_list", std::move(list));
}

// GuildMembers saves the caller before it reads, so when RewardWeek ends with this, the list
// already has the reward marked as taken.
void ShowWeeksOfGuild(Call& call)
{
    ListWeeks(call, GuildMembers(call, call.Number("family_info_id", 0, INT64_MAX)));
}

// Goes from guild to guild, so who is in none doesn't appear.
void ShowAllWeeks(Call& call)
{
    std::vector<Player> members;
    for (const Guild& guild : call.books.ledger.Guilds())
        std::ranges::move(call.books.ledger.MembersOf(guild.id), std::back_inserter(members));
    ListWeeks(call, std::move(members));
}

// The place in the books counts, whatever the game has reckoned.
void RewardWeek(Call& call)
{
    using enum game::ServerDatas::FamilyWeekly::EWeekliyRankType;
    // Called for its refusals alone; the guild itself isn't needed.
    OwnGuild(call);
    Player& me = call.Me();
    const int type = static_cast<int>(call.Number("type"));
    const bool byStars = type == static_cast<int>(last_star);
    // Only the two types of last week bring a reward, since the places of this week can still
    // change.
    Require(byStars || type == static_cast<int>(last_contrib), "that week isn't over");
    const int64_t place = call.books.guilds.PlaceOf(me, byStars);
    const auto rewards = call.tables.Rows<FamilyRankingReward>("family_ranking_reward");
    const auto reward = std::ranges::find_if(rewards, [&](const FamilyRankingReward& row)
                                             { return row.type == type && row.rank_num == place; });
    Require(reward != rewards.end(), "that place brings nothing");
    // A reference into the caller's own record, so that the type added below stays there. The
    // entry is that of last week, the same one from which ListWeeks reads "rewarded" for these
    // types.
    std::vector<int>& rewarded =
        me.membership.weeks.at(std::to_string(call.now.WeekOf(call.now.time) - 1)).rewarded;
    // Points and stars are marked apart by their type, so one week can bring a reward for each,
    // but neither of them twice.
    Require(std::ranges::count(rewarded, type) == 0, "he has it already", Refusal::ALREADY_RECEIVED);
    rewarded.push_back(type);
    call.Reward(reward->item_ids);
    ShowWeeksOfGuild(call);
}

const Handlers GUILD_RANKINGS{
    {FAMILYINFO_GET_ALL_WEEKLY, ShowAllWeeks},
    {FAMILYMANAGEMENT_REWARD_RANKING, RewardWeek},
    {FAMILYINFO_GET_ALL_RANKING, ShowWeeksOfGuild},
    {RANKING_GET_ALL_FAMILY_STAGE_RANKING, RankGuilds},
};
}
}
