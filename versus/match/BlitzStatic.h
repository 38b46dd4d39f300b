#pragma once

#include "platform/data/NamedEnum.h"
#include "versus/match/rules/MatchValues.h"

#include <cstdint>
#include <string>
#include <utility>

namespace game
{
// What earns attack points.
enum class EAttackPointType : uint8_t
{
    AttackTop,
    AttackCounter,
    AttackBottom,
    Attack,
    BlockMatch,
};

// The numbers of a match as this player has them: with his talents, and with his boost where boosts apply.
class BlitzStatic final : public MatchValues
{
public:
    // How big an opponent's portrait is, by how well he stands.
    enum class EProfileSizeState : uint8_t
    {
        TOP3,
        NORMAL,
        STRUGGLE,
        DANGER,
    };

    static const BlitzStatic& Instance();

    float RoyalAttackPoint(EAttackPointType type) const;
    float RoyalCounterRate() const; // How often a bomb that he clears strikes back, in percent.
    int RoyalBombBonusTime() const; // For the player's present place.
    float RoyalProfileSize(int playersLeft, EProfileSizeState state) const; // A factor.

    // Of the table `ai_profile`; the number counts from 0, and begins again after the last row.
    struct BotProfile
    {
        std::string name; // Empty if the table has no rows.
        std::string imageUrl;
    };
    BotProfile GetRoyalBotProfile(int64_t number) const;

private:
    BlitzStatic();

    List _royalAttackPoint;
    float _royalCounterRate = 0;
    // For more than 25 players, and then for 25, 20, 15, 10, and 5 or fewer.
    std::array<List, 6> _blitzProfileSize;
};
}
