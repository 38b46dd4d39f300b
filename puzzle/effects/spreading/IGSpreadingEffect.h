#pragma once

#include "puzzle/effects/obstacles/IGObstacleEffect.h"

namespace game
{
// A hit on an obstacle that answers by sending a sub-type to a block elsewhere.
class IGSpreadingEffect : public IGObstacleEffect
{
protected:
    struct Aim
    {
        int cell = -1;
        uint8_t subType = 0;
        int carriers = 0; // How many blocks have the sub-type already.
    };

    // A cell that no other flight is bound for. Whoever gets one lands on it or releases it.
    std::optional<Aim> Reserve(uint8_t subType);
    void Release(const Aim& aim);
    // Flies from where the piece stands, for as long as the clip lasts. It goes back to its pool then.
    static platform::Routine Co_Fly(EffectPiece piece, std::string_view clip, Aim aim);
    platform::Routine Co_Land(Aim aim);
};
}
