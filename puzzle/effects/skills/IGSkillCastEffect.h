#pragma once

#include "puzzle/effects/IGBaseEffect.h"

namespace game
{
// The flash of a skill that is cast.
// Given by the interface, not used by the game.
class IGSkillCastEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect()
    {
        co_await Co_PlayOnce(Dequeue(IGResources::FX_SKILL_CAST), "FX_skill_cast1");
    }
};
}
