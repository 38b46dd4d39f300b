#pragma once

#include "puzzle/effects/IGRemovalEffect.h"

namespace game
{
// What a skill removes shows nothing of its own: it is gone at once, or has a layer less.
class IGSkillRemoveEffect : public IGRemovalEffect
{
private:
    platform::Routine Co_Remove() override;
};
}
