#pragma once

#include "puzzle/engine/ports/Port.h"

namespace game
{
// Games against others. What the state of a running stage asks about them is in IGDataPort.
class VersusPort : public Port<VersusPort>
{
public:
    // A match was made: it charges the player's attack.
    virtual void AddMatchAttackPoint() {}
};
}
