#pragma once

#include "puzzle/effects/IGRemovalEffect.h"

namespace game
{
// A cell is painted. It counts at once, and joins its neighbours at the trigger.
class IGPaintBoardEffect final : public IGRemovalEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
