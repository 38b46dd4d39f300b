/*
 * Decodes a chest's texts into typed values and answers the rules for opening chests from the
 * table systems. Time and count are kept after the first call, while the price is looked up on
 * each call.
 */
#include "server/records/versus/RoyalChest.h"

#include "framework/core/text/QelExtensionMethod.h"
#include "platform/scene/Global.h"
#include "server/statics/service/Systems.h"

using namespace platform;

namespace game::ServerDatas
{
using ServerStatics::Systems;

namespace
{
constexpr int DEFAULT_COUNT = 3;

ServerTime ReadTime(const std::string& text, ServerTime fallback)
{
    const auto seconds = ParseNumber<int64_t>(text);
    return seconds ? ServerTime::FromUnixSeconds(static_cast<double>(*seconds)) : fallback;
}
}

void RoyalChest::DecodeFromJson(const JsonNode& inNode)
{
    Record::DecodeFromJson(inNode);
    // Each fallback is the value held so far, so a text that can't be read leaves the earlier
    // reading in place.
    _values = {.count = ParseNumber<int>(_count).value_or(_values.count),
               .rewarded = ReadTime(_rewarded, _values.rewarded),
               .initialized = ReadTime(_initialized, _values.initialized),
               .ready = ParseBool(_ready).value_or(_values.ready)};
}

int RoyalChest::Static::RoyalChestTime(EType inChestType)
{
    // Divided by 60 to give minutes: the default makes 180 / 60 = 3. A remainder is dropped, and
    // the type makes no difference.
    static SessionGlobal<int> minutes([] { return Systems::GetValue("royal_chest_init_time", 180) / 60; });
    return *minutes;
}

int RoyalChest::Static::RoyalChestTimeCost(int inRemainMinutes)
{
    // A started hour counts in full: 61 minutes make 1 + 1 = 2 hours and cost 6 at the default
    // price, 60 minutes cost 3, and 0 cost nothing.
    const int startedHours = inRemainMinutes / 60 + (inRemainMinutes % 60 > 0 ? 1 : 0);
    return Systems::GetValue("royal_chest_time_cost", 3) * startedHours;
}

int RoyalChest::Static::RoyalChestCount(EType inChestType)
{
    static SessionGlobal<std::vector<std::string>> counts(
        [] { return Systems::GetOrDefault("royal_chest_count", "3:3:3").arrayValue(':'); });
    // The cast turns a negative type into a huge index, so it gets DEFAULT_COUNT just like one
    // past the end of the list.
    const auto index = static_cast<size_t>(inChestType);
    return index < counts->size() ? QelExtensionMethod::ToInt((*counts)[index]) : DEFAULT_COUNT;
}
}
