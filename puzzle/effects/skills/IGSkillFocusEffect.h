#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Skill.h"

namespace game
{
// Marks the cell that a skill is aimed at, and all that it would hit. It stays until it is removed.
class IGSkillFocusEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestSkillFocusEffect request);
    // Replaces the marks so far. Releases the request's list.
    void SetEffect(RequestSkillFocusEffect request);
};
}
