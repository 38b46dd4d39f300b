#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// An item is used on a cell: it comes from beside the board, and asks the rules for what it removes.
class IGItemEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(int index, int itemId);

private:
    platform::Routine Co_Missile(int index);
    platform::Routine Co_Row(int index);
    platform::Routine Co_Column(int index);
};
}
