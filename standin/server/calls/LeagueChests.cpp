// The chests of the versus league: one after the other opens, is filled by matches, and is emptied.
#include "framework/core/text/StringHelper.h"
#include "framework/ui/rewards/RewardData.h"
#include "server/records/versus/RoyalChest.h"
#include "standin/server/calls/Handlers.h"
#include "standin/server/calls/Prizes.h"
#include "standin/server/calls/Records.h"

using namespace platform;

namespace standin
{
namespace
{
using enum game::EServerMethod;
using game::RewardData;
using ChestType = game::ServerDatas::RoyalChest::EType;
using Chest = Player::LeagueChest;

int64_t MatchesToFill(const Call& call, ChestType type)
{
    constexpr int64_t USUAL = 3; // The game counts on it, too, where the table tells none.
    const std::string text = call.tables.Text("royal_chest_count");
    const auto counts = game::StringHelper::Split(text, ':');
    const auto index = static_cast<size_t>(type);
    return index < counts.size() ? ParseNumber<int64_t>(counts[index]).value_or(USUAL) : USUAL;
}

void StartNext(Call& call)
{
    for (const ChestType type : EnumValues<ChestType>())
    {
        Chest& chest = call.Me().leagueChests[std::string(EnumName(type))];
        if (chest.started != 0)
            continue;
        chest.started = call.now.time;
        chest.opens = call.now.time + call.tables.Number("royal_chest_init_time") * Moment::SECOND;
        return;
    }
}

std::string Today(const Call& call)
{
    return Moment::Local(call.now.time).ToText("yyyyMMdd");
}

void BringNewSet(Call& call)
{
    if (call.Me().leagueChestDay == Today(call))
        return;
    call.Me().leagueChestDay = Today(call);
    call.Me().leagueChests.clear();
    StartNext(call);
}

void ShowLeagueChests(Call& call)
{
    BringNewSet(call);
    for (const ChestType type : EnumValues<ChestType>())
    {
        const std::string name(EnumName(type));
        const Chest& chest = call.Me().leagueChests[name];
        call.AnswerInSet("royal_chest_set", name,
                         Record({{"count", chest.matches},
                                 {"rewarded", chest.emptied / Moment::SECOND},
                                 {"initialized", chest.started / Moment::SECOND},
                                 {"ready", chest.started != 0 && call.now.time >= chest.opens},
                                 {"created", call.Me().leagueChestDay}}));
    }
}

ChestType TypeAsked(const Call& call)
{
    const auto type = EnumValue<ChestType>(call.RequiredText("type"));
    Require(type.has_value(), "there is no such chest");
    return *type;
}

bool HasSeenAdSince(Call& call, int64_t time)
{
    return std::ranges::any_of(AdsWatched(call, game::AD_PLACEMENT::RORAL_BOX_UNLOCK),
                               [&](int64_t seen) { return seen >= time; });
}

// The game reckons with whole minutes, and pays for each hour that has begun.
int64_t PriceOf(const Call& call, int64_t wait)
{
    const int64_t minutes = wait / Moment::MINUTE;
    return (minutes + 59) / 60 * call.tables.Number("royal_chest_time_cost");
}

void SkipWait(Call& call)
{
    BringNewSet(call);
    Chest& chest = call.Me().leagueChests[std::string(EnumName(TypeAsked(call)))];
    Require(chest.started != 0 && call.now.time < chest.opens, "that chest isn't opening",
            Refusal::ALREADY_RECEIVED);
    const int64_t price =
        HasSeenAdSince(call, chest.started) ? 0 : PriceOf(call, chest.opens - call.now.time);
    if (price > 0)
        call.SpendCoins(price);
    Require(RewardData(call.Text("cost")).reward_count >= price, "it costs more than he has agreed to");
    chest.opens = call.now.time;
    ShowLeagueChests(call);
    ShowGoods(call);
}

bool IsFull(const Call& call, const std::string& name, const Chest& chest)
{
    return chest.matches >= MatchesToFill(call, EnumValue<ChestType>(name).value());
}

std::string TakeGoods(const Call& call, const std::string& name, Chest& chest)
{
    chest.emptied = call.now.time;
    return call.tables.Text("royal_chest_reward:" + name);
}

void Empty(Call& call)
{
    Require(call.Me().leagueChestDay == Today(call), "it was yesterday's", Refusal::ALREADY_RECEIVED);
    const std::string name(EnumName(TypeAsked(call)));
    Chest& chest = call.Me().leagueChests[name];
    Require(chest.emptied == 0, "he has emptied it", Refusal::ALREADY_RECEIVED);
    Require(IsFull(call, name, chest), "it isn't full");
    call.Reward(TakeGoods(call, name, chest));
    StartNext(call);
    ShowLeagueChests(call);
}

// A chest opens only when the one before it has been emptied, so no more than one of a day is left full.
std::string MissedChest(Call& call)
{
    if (call.Me().leagueChestDay != Today(call))
        for (auto& [name, chest] : call.Me().leagueChests)
            if (chest.emptied == 0 && IsFull(call, name, chest))
                return TakeGoods(call, name, chest);
    return {};
}

const Prizes FULL_CHEST{MissedChest};

const Handlers LEAGUE_CHESTS{
    {ROYAL_CHEST, ShowLeagueChests}, {ROYAL_INIT_CHEST, SkipWait}, {ROYAL_REWARD_CHEST, Empty}};
}

void FillLeagueChest(Call& call)
{
    BringNewSet(call);
    for (auto& [name, chest] : call.Me().leagueChests)
    {
        const ChestType type = EnumValue<ChestType>(name).value();
        if (chest.started != 0 && call.now.time >= chest.opens && chest.matches < MatchesToFill(call, type))
            ++chest.matches;
    }
}
}
