#pragma once

#include "puzzle/effects/IGRemovalEffect.h"

#include <optional>

namespace game
{
// A bouquet has reached its goal. Its bee, if it has one, flies off and stings what the mission needs most.
class IGGotoGoalBlockEffect : public IGRemovalEffect
{
public:
    static constexpr float BEE_FLYING_TIME = 0.3f;
    static constexpr float BEE_BASE_DISTANCE = 7; // In cells. From there on it takes twice the time.

private:
    struct Bee
    {
        EffectPiece body;
        EffectPiece focus;
        int target;
        float wakingTime;
        float flyingTime;
        bool isVertical;
        bool carriesPaint;
    };

    platform::Routine Co_Remove() override;
    std::optional<Bee> WakeBee(); // None without a target.
    platform::Routine Co_Sting(Bee bee);
};
}
