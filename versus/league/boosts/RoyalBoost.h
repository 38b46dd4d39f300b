#pragma once

#include "platform/data/NamedEnum.h"

#include <cstdint>
#include <string>

namespace game
{
// Helps in one quick match.
struct RoyalBoost
{
    // Talents count the last two of their own the other way round: never cast one to the other.
    NAMED_MEMBER_ENUM(EBoostType, uint8_t, None, IncreaseTime, IncreaseCounterRate, IncreaseBombDamage,
                      AdditionalAttackPoint, AdditionalContributePoint, AdditionalRemainFiveBonusTime,
                      AdditionalKillBonusTime, SummonSpecialBlockRate, AttackImmuneRate,
                      AttackPointRecoverBonus, MultipleAttack);
    enum class EBoostGrade : uint8_t
    {
        None,
        Common,
        Rare,
        Unique,
        Legend,
    };

    int id = 0;
    // Keys of texts. The descriptions are formatted with the value.
    std::string title;
    std::string desc;
    std::string desc_s; // The short one.
    EBoostType type = EBoostType::None;
    EBoostGrade grade = EBoostGrade::None;
    float value = 0;
};
}
