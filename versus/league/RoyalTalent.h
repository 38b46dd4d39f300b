#pragma once

#include "platform/data/NamedEnum.h"

#include <cstdint>
#include <string>

namespace game
{
// One talent at one level. Talents help in all games against others.
struct RoyalTalent
{
    // Boosts count the last two the other way round: never cast one to the other.
    NAMED_MEMBER_ENUM(ETalentType, uint8_t, IncreaseTime = 1, IncreaseCounterRate, IncreaseBombDamage,
                      AdditionalAttackPoint, AdditionalContributePoint, AdditionalRemainFiveBonusTime,
                      AdditionalKillBonusTime, AttackImmuneRate, SummonSpecialBlockRate);

    static constexpr int MAX_LEVEL = 10; // The last in the table.

    static float ValueAt(ETalentType type, int level);
    // So many levels more would make it full.
    bool IsMaxLevelWith(int inWillUpdateLevel) const;

    int id = 0;
    // Keys of texts. The description is formatted with the value.
    std::string name;
    std::string desc;
    ETalentType type = ETalentType::IncreaseTime;
    int level = 0;
    float value = 0; // Seconds, points or percent, as its type has it.
};
}
