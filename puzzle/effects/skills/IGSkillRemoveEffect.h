#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Removal.h"

namespace game
{
// What a skill removes shows nothing of its own.
class IGSkillRemoveEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestRemoveEffect request);
};
}
