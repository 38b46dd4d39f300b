/*
 * Picks the clips for one draw from the level before the hit: REMOVE at level 3 plays that level's
 * hit clip, then the idle clip of level 2.
 */
#include "puzzle/view/looks/obstacles/LevelClips.h"

#include "puzzle/view/ETileDrawType.h"
#include "puzzle/view/IGBaseAnimationObject.h"

namespace game
{
bool LevelClips::Play(IGBaseAnimationObject& look, uint8_t drawType, int level) const
{
    if (level < 1 || level > std::ssize(levels))
        return false;
    const Level& clips = levels[level - 1];
    if (drawType == ETileDrawType::IDLE)
        look.PlayAnimation(clips.idle);
    else if (drawType == ETileDrawType::TOUCH)
        look.PlayAnimation({clips.touch, clips.idle});
    else if (drawType == ETileDrawType::REMOVE && level == 1)
        look.PlayAnimation(clips.hit);
    else if (drawType == ETileDrawType::REMOVE)
        look.PlayAnimation({clips.hit, levels[level - 2].idle});
    // True for other draw types too, though they play nothing.
    return true;
}
}
