// The chest that a guild fills with the stars of its members. Each month brings a new one.
#include "server/statics/events/EEventID.h"
#include "server/statics/events/EventReward.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/guild/GuildRecords.h"

#include <numeric>

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::ServerStatics::EventReward;

// The season that the game names is only what it has heard last.
Guild GuildWithChest(Call& call)
{
    Guild guild = OwnGuild(call);
    const int64_t season = ParseNumber<int64_t>(call.now.Local(call.now.time).ToText("yyyyMM")).value_or(0);
    if (guild.chest.season != season)
        guild.chest = {.season = season};
    guild.chest.parts.try_emplace(std::to_string(call.Me().id),
                                  Guild::ChestPart{.counted = call.Me().Stars()});
    return guild;
}

int64_t StarsIn(const Guild::Chest& chest)
{
    const auto add = [](int64_t sum, const auto& part) { return sum + part.second.stars; };
    return std::accumulate(chest.parts.begin(), chest.parts.end(), int64_t{0}, add);
}

void KeepAndShowChest(Call& call, const Guild& guild)
{
    call.books.ledger.Save(guild);
    call.Answer("family_treasure_sum",
                Record({{"season", guild.chest.season}, {"star_sum", StarsIn(guild.chest)}}));
    for (const auto& [member, part] : guild.chest.parts)
    {
        call.AnswerInSet("family_treasure_set", member,
                         Record({{"star", part.stars}, {"last_reward_grade", part.rewardedGrade}}));
        ShowProfileOf(call, ParseNumber<int64_t>(member).value_or(0)); // He may have left the guild since.
    }
}

void ShowGuildChest(Call& call)
{
    KeepAndShowChest(call, GuildWithChest(call));
}

// A member can add no more than he has earned since he last did.
void AddStarsToChest(Call& call)
{
    Guild guild = GuildWithChest(call);
    Guild::ChestPart& part = guild.chest.parts.at(std::to_string(call.Me().id));
    const int64_t stars = call.Number("inc_star", 1, std::max<int64_t>(call.Me().Stars() - part.counted, 0));
    part.stars += stars;
    part.counted += stars;
    KeepAndShowChest(call, guild);
}

// Who has put something in gets the rewards of one grade after the other.
void TakeFromChest(Call& call)
{
    Guild guild = GuildWithChest(call);
    Guild::ChestPart& part = guild.chest.parts.at(std::to_string(call.Me().id));
    const int64_t grade = call.Number("grade", 1);
    Require(part.stars > 0, "he has put nothing into it", Refusal::NOT_HIS_RIGHT);
    Require(grade > part.rewardedGrade, "he has it already", Refusal::ALREADY_RECEIVED);
    int64_t needed = 0;
    std::string goods;
    for (const auto& step : call.tables.Rows<EventReward>("event_reward"))
    {
        if (step.event_id != game::EEventID::FAM_CHEST || step.grade > grade)
            continue;
        needed += step.item_num;
        if (step.grade == grade)
            goods = step.reward_items1;
    }
    Require(!goods.empty() && grade == part.rewardedGrade + 1, "that isn't the next grade");
    Require(StarsIn(guild.chest) >= needed, "the chest isn't so full yet");
    part.rewardedGrade = grade;
    call.Reward(goods);
    KeepAndShowChest(call, guild);
}

const Handlers GUILD_CHEST{
    {FAMILYTREASUREBOX_ALL, ShowGuildChest},
    {FAMILYTREASUREBOX_INC, AddStarsToChest},
    {FAMILYTREASUREBOX_REWARD, TakeFromChest},
};
}
}
