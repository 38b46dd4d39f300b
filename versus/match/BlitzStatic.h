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
    float RoyalCounterRate() const; // in percent: a bomb that he clears strikes back
    int RoyalBombBonusTime() const; // at his present place
    float RoyalProfileSize(int playersLeft, EProfileSizeState state) const; // a factor

    // Of the table `ai_profile`; the number counts from 0, and begins again after the last row.
    struct BotProfile
    {
        std::string name; // empty if the table has no rows
        std::string imageUrl;
    };
    BotProfile GetRoyalBotProfile(int64_t number) const;

private:
    BlitzStatic();

    List _royalAttackPoint;
    float _royalCounterRate = 0;
    std::array<List, 6> _blitzProfileSize; // above 25 players, 25, 20, 15, 10 and 5 or fewer
};
}
