#pragma once

#include "platform/device/Port.h"

namespace game
{
// What the player's talent and boost add to each damage that he deals, in seconds.
class ContributionPort : public platform::Port<ContributionPort>
{
public:
    struct Talent
    {
        int level = 0;
        float value = 0;
    };
    virtual Talent AdditionalContributePoint() const { return {}; }
    virtual bool IsRoyalBoostEnable() const { return false; } // Boosts apply to this game.
    virtual float BoostValue() const { return 0; }
};
}
