#pragma once

#include "puzzle/effects/IGBaseEffect.h"
#include "puzzle/model/records/Removal.h"

namespace game
{
// One cell's share of the line around a match or a hint.
class IGMatchEdgeEffect : public IGBaseEffect
{
public:
    platform::Routine Co_PlayEffect(RequestMatchEdgeEffect request);

private:
    // One piece along these sides. Gives the length of its clip.
    float Outline(const RequestMatchEdgeEffect& request, uint32_t sides);
};
}
