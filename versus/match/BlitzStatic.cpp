/*
 * Reads the server's settings once, when the session's instance is built, and falls back to
 * built-in texts where a key is missing. The lists are parsed then and only indexed later. Talents
 * and boosts are added at each call instead, so the stored numbers stay the plain ones.
 */
#include "versus/match/BlitzStatic.h"

#include "account/profile/ProfileHelper.h"
#include "platform/scene/Global.h"
#include "server/statics/Statics.h"
#include "server/statics/service/Systems.h"
#include "server/statics/versus/AiProfile.h"
#include "versus/match/BlitzManager.h"
#include "versus/match/Bonuses.h"

#include <algorithm>

namespace game
{
using ServerStatics::Systems;

namespace
{
std::string SystemsValue(std::string_view key, std::string_view fallback)
{
    return Systems::GetOrDefault(key, fallback).value;
}
}

const BlitzStatic& BlitzStatic::Instance()
{
    // The constructor is private, so the instance is made by a lambda from within the class.
    static platform::SessionGlobal<BlitzStatic> instance([] { return BlitzStatic(); });
    return *instance;
}

BlitzStatic::BlitzStatic() : MatchValues(SystemsValue)
{
    struct Size
    {
        std::string_view key;
        std::string_view fallback;
    };
    // The order matters, as RoyalProfileSize picks a list by its index. Each text holds four
    // percentages, in the order of EProfileSizeState.
    constexpr std::array<Size, 6> SIZES = {{{"profile_size_30", "100:100:80:50"},
                                            {"profile_size_25", "200:130:100:80"},
                                            {"profile_size_20", "230:150:120:100"},
                                            {"profile_size_15", "250:180:150:130"},
                                            {"profile_size_10", "280:200:180:150"},
                                            {"profile_size_5", "300:250:200:150"}}};
    const auto read = [](std::string_view key, size_t count, std::string_view fallback)
    { return Parse(SystemsValue(key, fallback), count, fallback); };
    std::ranges::transform(SIZES, _blitzProfileSize.begin(),
                           [&](const Size& size) { return read(size.key, 4, size.fallback); });
    _royalAttackPoint = read("royal_attack_point", 5, "5:2:1:1:1");
    _royalCounterRate = Systems::GetOrDefault("blitz_counterattack_rate", "50").floatValue();
}

float BlitzStatic::RoyalAttackPoint(EAttackPointType type) const
{
    // The list has one value for each EAttackPointType, in that order. The same bonuses are added
    // to whichever is picked.
    return _royalAttackPoint[static_cast<size_t>(type)] + TalentBonus(ETalentType::AdditionalAttackPoint) +
           BoostBonus(EBoostType::AdditionalAttackPoint);
}

float BlitzStatic::RoyalCounterRate() const
{
    return _royalCounterRate + TalentBonus(ETalentType::IncreaseCounterRate) +
           BoostBonus(EBoostType::IncreaseCounterRate);
}

int BlitzStatic::RoyalBombBonusTime() const
{
    // Without a place the ranking passed on is 0.
    return MatchValues::RoyalBombBonusTime(BlitzManager::Instance().GetMyRanking());
}

float BlitzStatic::RoyalProfileSize(int playersLeft, EProfileSizeState state) const
{
    // Each step of five players moves one list on: 27 left give 0, 22 give 1 and 3 give 5. The
    // clamp keeps more than 30 players at the first list and 0 at the last.
    const int list = std::clamp((30 - playersLeft) / 5, 0, 5);
    return _blitzProfileSize[list][static_cast<size_t>(state)] / 100;
}

BlitzStatic::BotProfile BlitzStatic::GetRoyalBotProfile(int64_t number) const
{
    const auto& profiles = Statics::Instance().ai_profile;
    const auto count = static_cast<int64_t>(profiles.Count());
    // An empty table has to leave here, as the remainder below would divide by zero.
    if (count == 0)
        return {};
    // Row ids are taken to start at 1: with 10 rows, number 12 gives id 3. If that id has no row,
    // the name is empty but a picture is still chosen.
    const int id = static_cast<int>(number % count) + 1;
    const auto profile = profiles.Find(id);
    return {.name = profile ? profile->name : "", .imageUrl = ProfileHelper::GetRandomProfileImageUrl(id)};
}
}
