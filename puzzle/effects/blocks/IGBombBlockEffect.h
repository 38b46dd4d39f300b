#pragma once

#include "puzzle/effects/IGRemovalEffect.h"

namespace game
{
// An opponent's bomb is defused, or goes off and strikes the player's portrait.
class IGBombBlockEffect : public IGRemovalEffect
{
public:
    // A bomb whose fuse has burnt names its own cell as the cause of its removal.
    static bool HasGoneOff(const RemoveInfo& info) { return info.CombineIndex > 0; }

private:
    platform::Routine Co_Remove() override;
};
}
