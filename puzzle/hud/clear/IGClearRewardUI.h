#pragma once

#include "puzzle/hud/IGBaseUI.h"

namespace game
{
// Shows what a clear has earned.
class IGClearRewardUI : public IGBaseUI
{
public:
    void Play(Callback complete) { complete(); }
};
}
