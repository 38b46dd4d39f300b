#pragma once

#include "puzzle/effects/containers/IGContainerEffect.h"

namespace game
{
// A popcorn machine pops, and passes the hit on to all that touch it.
class IGChainPopupBoxEffect final : public IGContainerEffect
{
private:
    platform::Routine Co_Remove() override;
    void PassOn(int cell) const;
};
}
