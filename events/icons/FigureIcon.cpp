/*
 * Starts the figure's looping idle clip, then draws the inherited countdown.
 */
#include "events/icons/FigureIcon.h"

#include "platform/motion/Skeleton.h"
#include "platform/scene/template/Fields.h"

namespace game
{
FIELDS(FigureIcon, ANI_Skeleton)

void FigureIcon::SetUI()
{
    ANI_Skeleton->Play("idle1", true);
    CountDown();
}
}
