#pragma once

#include "puzzle/effects/IGRemovalEffect.h"

namespace game
{
// A can bursts open. Its cell is free only when its clip is over.
class IGCanBlockEffect : public IGRemovalEffect
{
    platform::Routine Co_Remove() override;
};
}
