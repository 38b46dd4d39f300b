#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// Counts the turns that are left.
class IGTurnUI : public IGBaseUI
{
public:
        static constexpr int NONE = 0;
        static constexpr int ADD_CONTINUE_5_TURN_COUNT = 4;
        static constexpr int ADD_PASSIVE_ITEM_TURN_COUNT = 8;
};
}
