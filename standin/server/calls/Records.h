#pragma once

#include "framework/core/text/QelExtensionMethod.h"
#include "services/ads/AD_PLACEMENT.h"
#include "standin/server/calls/Call.h"

#include <ranges>

namespace game::ServerStatics
{
struct Stage;
}

// The records of the caller that several families answer with. Each is written by the family that keeps it.
namespace standin
{
inline platform::JsonNode Record(std::initializer_list<std::pair<const char*, platform::JsonNode>> fields)
{
    platform::JsonNode record = platform::JsonNode::Object();
    for (const auto& [name, value] : fields)
        record.Set(name, value);
    return record;
}

// Ids, numbers or other texts as the game's records list them: "7,12,13".
template <class Range>
std::string ListOf(const Range& items)
{
    std::vector<std::string> texts;
    for (const auto& item : items)
        if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(item)>>)
            texts.push_back(std::to_string(item));
        else
            texts.emplace_back(item);
    return game::QelExtensionMethod::Join(texts, ",");
}

void ShowSettings(Call& call);
void ShowProfile(Call& call);
// Of another player who has left something behind. If he has deleted his account, it has only a name.
void ShowProfileOf(Call& call, int64_t playerId, const std::string& formerName = {});
void Rename(Call& call); // Also shows the profile.
void ShowFlags(Call& call);
void ShowProgress(Call& call);
void ShowFailures(Call& call);
void LoseStake(Call& call); // Takes the heart for a stage that was lost.
void ShowGoods(Call& call);
void ShowChest(Call& call);
void ShowMailCount(Call& call);

// When the caller has watched ads of that kind.
std::vector<int64_t> AdsWatched(Call& call, game::AD_PLACEMENT placement);

void ShowAttendance(Call& call);
// The first answer of a new day brings new boxes.
void BringNewDay(Call& call);
// While their event is on, each clear earns recommend points.
void EarnPoints(Call& call);

// An item that holds coins for the guild, and is used up by sharing it there.
bool IsPocket(const Call& call, const std::string& item);
void SharePocket(Call& call, const std::string& item);

// How many stars the attributes of a clear name.
int StarsTold(const platform::JsonNode& attributes);
// The heart that he has staked comes back and, the first time, coins come along.
void RewardClear(Call& call, const game::ServerStatics::Stage& stage, bool isFirst);

// A match fills the chest of the league that is open.
void FillLeagueChest(Call& call);
}
