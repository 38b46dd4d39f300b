#pragma once

#include <cstdint>

namespace game
{
// One talent at one level. Talents help in all games against others.
struct RoyalTalent
{
    enum class ETalentType : uint8_t
    {
        IncreaseTime = 1,
        IncreaseCounterRate,
        IncreaseBombDamage,
        AdditionalAttackPoint,
        AdditionalContributePoint,
        AdditionalRemainFiveBonusTime,
        AdditionalKillBonusTime,
        AttackImmuneRate,
        SummonSpecialBlockRate,
    };

    ETalentType type = ETalentType::IncreaseTime;
    int level = 0; // up to 10
    float value = 0;
};
}
